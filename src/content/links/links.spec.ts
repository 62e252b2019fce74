import { ChangeDetectionStrategy, Component, provideZonelessChangeDetection } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { PageOpener } from '@kavo/ui/dialogs/page-opener';
import { LinkHandlerDirective } from './link-handler.directive';
import { linkifyText } from './linkify-text';

const link = (href: string, text = href) =>
  `<a href="${href}" class="parsed-content-link" target="_blank">${text}</a>`;

describe('linkifyText', () => {
  it.each([
    ['<b>hi</b> "http://a.example/x"', `&lt;b&gt;hi&lt;/b&gt; &quot;${link('http://a.example/x')}&quot;`],
    [
      "it's on kavo.app/?a=1&b=2.",
      `it&apos;s on ${link('http://kavo.app/?a=1&amp;b=2', 'kavo.app/?a=1&amp;b=2')}.`,
    ],
    ['at kavo.app/x: now', `at ${link('http://kavo.app/x', 'kavo.app/x')}: now`],
    ['https://kavo.app/x!👍🏽', `${link('https://kavo.app/x')}!👍🏽`],
    ['ask\tada@kavo.app', `ask  ${link('mailto:ada@kavo.app', 'ada@kavo.app')}`],
    ['10.30 at gate.four, e.g. notes.txt', '10.30 at gate.four, e.g. notes.txt'],
  ])('shows %s', async (text, markup) => {
    await vi.waitFor(() => expect(linkifyText(text)).toBe(markup));
  });

  it('leaves other values alone', () => expect(linkifyText(undefined)).toBeUndefined());
});

@Component({
  imports: [LinkHandlerDirective],
  template: `
    <div kavoLinkHandler>
      <a id="inside" [href]="origin + '/groups/7?a=1'">Group</a>
      <a id="outside" href="https://a.example/groups/7">Web</a>
      <a id="mail" href="mailto:a@b.example">Mail</a>
      <a href="#here"><b id="bold">Bold</b></a>
    </div>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
class Host {
  readonly origin = location.origin;
}

describe('a click on a link', () => {
  const openWindow = vi.fn();
  const click = (id: string) => {
    const event = new MouseEvent('click', { bubbles: true, cancelable: true });
    const fixture = TestBed.createComponent(Host);
    fixture.detectChanges();
    (fixture.nativeElement as HTMLElement).querySelector(`#${id}`)?.dispatchEvent(event);
    return event;
  };

  beforeEach(() => {
    TestBed.configureTestingModule({
      providers: [provideZonelessChangeDetection(), provideRouter([{ path: 'groups', children: [] }])],
    });
    vi.stubGlobal('open', openWindow);
  });

  it('stays in the app when it leads there', () => {
    const open = vi.spyOn(TestBed.inject(PageOpener), 'open').mockResolvedValue();

    expect(click('inside').defaultPrevented).toBe(true);
    expect(open).toHaveBeenCalledWith('/groups/7?a=1');
  });

  it.each([
    ['outside', 'https://a.example/groups/7'],
    ['mail', 'mailto:a@b.example'],
  ])('opens a window otherwise: %s', (id, address) => {
    click(id);
    expect(openWindow).toHaveBeenCalledWith(address, '_blank', 'noopener');
  });

  it('is left to the browser when it hits formatted words', () => {
    const event = click('bold');
    expect(event.defaultPrevented).toBe(false);
  });
});
