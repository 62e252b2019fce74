import { type AttachmentDTO } from '@kavo/core-api/attachment.dto';
import { toAttachment, toAttachmentDTOs, toAttachmentFile, toAttachments } from './attachment.mapper';

const dto: AttachmentDTO = {
  file_id: 'f',
  file_name: 'holiday.tar.MOV',
  mime_type: 'image/png',
  streamable_video: false,
};
const inGroup = (fileId: string) => `groups/g/${fileId}`;

describe('attachment mapper', () => {
  it.each([
    { mime: 'image/webp', tag: 'Image', x500: '/media/groups/g/f?width=500', keys: 6 },
    { mime: 'image/gif', tag: 'Image', x500: '/media/groups/g/f', keys: 6 },
    {
      mime: 'video/quicktime',
      streamable: true,
      tag: 'Video',
      x500: '/media/groups/g/f_poster?width=500',
      keys: 7,
    },
    { mime: 'video/quicktime', tag: 'Document', keys: 1 },
    { mime: 'application/x-pdf', tag: 'PDF', keys: 1 },
    { mime: 'text/plain', streamable: true, tag: 'Document', keys: 1 },
  ])('shows $mime as $tag, streamable $streamable', ({ mime, streamable = false, tag, x500, keys }) => {
    const file = toAttachmentFile({ ...dto, mime_type: mime, streamable_video: streamable });
    const attachment = toAttachment(inGroup('f'), file);

    expect(attachment.tag).toBe(tag);
    expect(attachment.srcSet.x500).toBe(x500);
    expect(Object.keys(attachment.srcSet)).toHaveLength(keys);
  });

  it.each([
    { width: 767, stream: '/media/groups/g/f_small' },
    { width: 768, stream: '/media/groups/g/f_big' },
  ])('plays $stream in a window of $width pixels', ({ width, stream }) => {
    vi.stubGlobal('innerWidth', width);
    const file = toAttachmentFile({
      ...dto,
      file_name: 'A&B',
      mime_type: 'video/mp4',
      streamable_video: true,
    });

    expect(toAttachment(inGroup('f'), file).srcSet).toMatchObject({
      videoSrc: stream,
      download: '/media/groups/g/f_big?filename=A%26B.mp4',
    });
  });

  it('names a converted video after its new format', () => {
    expect(toAttachmentFile({ ...dto, streamable_video: true }).name).toBe('holiday.tar.mp4');
    expect(toAttachmentFile(dto).name).toBe('holiday.tar.MOV');
  });

  it('lets no name pretend another ending', () => {
    expect(toAttachmentFile({ ...dto, file_name: 'invoice\u202Egnp.exe' }).name).toBe('invoicegnp.exe');
  });

  it('lists what was not deleted by number, then by id', () => {
    const files = [
      { ...dto, file_id: 'd', order_number: 2 },
      { ...dto, file_id: 'c', order_number: 1 },
      { ...dto, file_id: 'a', order_number: 1, deleted: true },
      { ...dto, file_id: 'b', order_number: 1 },
      { ...dto, file_id: 'e', order_number: null },
    ];

    expect(toAttachments(files, inGroup).map(({ file }) => file.id)).toEqual(['e', 'b', 'c', 'd']);
  });

  it('sends no size and no deletion that was never set, and umlauts as one character', () => {
    const file = { ...dto, file_name: 'O\u0308l.pdf', width: 3, height: 4 };
    const [sent] = toAttachmentDTOs([toAttachmentFile(file)]);

    expect(JSON.parse(JSON.stringify(sent))).toEqual({ ...dto, file_name: '\u00D6l.pdf', order_number: 0 });
  });
});
