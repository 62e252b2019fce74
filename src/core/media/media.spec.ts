import { TestBed } from '@angular/core/testing';
import { type Attachment } from '@kavo/model/attachments/attachment';
import { ObjectUrlCacheService } from './object-url-cache.service';
import { SrcSetService } from './src-set.service';

describe('the source of a picture', () => {
  it('is the local copy once the page has sent it, but never for a download', () => {
    const sources = TestBed.inject(SrcSetService);
    const srcSet = { x800: '/media/a?width=800', download: '/media/a' };
    const attachment = { tag: 'Image', file: { id: 'a' }, srcSet } as Attachment;
    expect(sources.attachmentSrc(attachment, 'x800')).toBe(srcSet.x800);
    vi.spyOn(URL, 'createObjectURL').mockReturnValue('blob:a');
    TestBed.inject(ObjectUrlCacheService).set('a', new Blob());
    expect(sources.attachmentSrc(attachment, 'x800')).toBe('blob:a');
    expect(sources.attachmentSrc(attachment, 'download')).toBe(srcSet.download);
    expect(sources.avatarSrc({ id: 'a', srcSet }, 'x96')).toBe('blob:a');
    expect(sources.avatarSrc(undefined, 'x96')).toBeUndefined();
  });
});
