import { TestBed } from '@angular/core/testing';
import { type Mention } from '@kavo/model/mentions/mention';
import { TextService } from '@kavo/translations/text.service';
import { MentionsService } from './mentions.service';
import { PlaintextMentionConversionService } from './plaintext-mention-conversion.service';

const ada: Mention = { id: 'aaaaaaaa-0000-4000-8000-000000000001', name: '@Ada Byron' };
const ben: Mention = { id: 'aaaaaaaa-0000-4000-8000-000000000002', name: '@Ben $& Okafor' };
const left: Mention = { id: 'aaaaaaaa-0000-4000-8000-000000000003', name: '@Emil', deleted: true };

/** "{ada}" stands for her token. */
const stored = (text: string) =>
  text
    .replaceAll('{ada}', `@${ada.id}`)
    .replaceAll('{ben}', `@${ben.id}`)
    .replaceAll('{left}', `@${left.id}`);

beforeEach(() =>
  TestBed.configureTestingModule({
    providers: [{ provide: TextService, useValue: { get: () => 'Deleted user' } }],
  }),
);

describe('a text with mentions', () => {
  it.each<[text: string, mentions: Mention[] | undefined, segments: string[]]>([
    ['hello {ada}, how are', [ada], ['hello ', '[@Ada Byron,]', ' how are']],
    ['ask {ada}', [ada], ['ask ', '[@Ada Byron]', '']],
    ['{ada}👩‍🚒!', [ada], ['', '[@Ada Byron👩‍🚒]', '!']],
    [
      '{ada}{ben} {ada}',
      [ben, ada, ada],
      ['', '[@Ada Byron]', '', '[@Ben $& Okafor ]', '', '[@Ada Byron]', ''],
    ],
    ['{left}, a@b', [ada, left], ['', '[@Emil]', ', a@b']],
    ['only words', undefined, ['only words']],
  ])('is cut up: %s', (text, mentions, expected) => {
    const segments = TestBed.inject(MentionsService).parseBody(stored(text), mentions);
    expect(segments.map(({ text, isMention }) => (isMention ? `[${text}]` : text))).toEqual(expected);
  });

  it.each<[text: string, mentions: Mention[], preview: string]>([
    ['{left} left ', [left], '@Deleted user left'],
    ['{ada} and {ben} and {ada}', [ada, ben, ada], '@Ada Byron and @Ben $& Okafor and @Ada Byron'],
    ['{ada}, {ada}!', [ada], '@Ada Byron, @Ada Byron!'],
    ['see <b>{ada}</b>', [ada], 'see @Ada Byron'],
  ])('is previewed: %s', (text, mentions, preview) => {
    const service = TestBed.inject(MentionsService);
    expect(service.replaceMentionedUserIdsWithUsernames(stored(text), mentions)).toBe(preview);
  });
});

describe('a document with mentions', () => {
  const conversion = () => TestBed.inject(PlaintextMentionConversionService);

  it('links names to their people', () => {
    expect(conversion().convert(stored('{ada}{ben}, hi'), [ada, ben]).ops).toEqual([
      { insert: ada.name, attributes: { link: ada.id } },
      { insert: '' },
      { insert: ben.name, attributes: { link: ben.id } },
      { insert: ', hi' },
    ]);
    expect(conversion().convert('hi', []).ops).toEqual([{ insert: 'hi' }]);
  });

  it('is stored with the people who were chosen, not with equal words', () => {
    const ops = [
      { insert: '@Ada Byron is ' },
      // The editor joins mentions that touch.
      { insert: '@Ada Byron@Ada Byron', attributes: { link: ada.id } },
      { insert: '\n' },
    ];
    expect(conversion().restore(ops)).toEqual({
      text: stored('@Ada Byron is {ada}{ada}'),
      mentions: [ada, ada],
    });
  });
});
