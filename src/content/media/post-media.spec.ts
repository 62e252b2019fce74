import { TestBed } from '@angular/core/testing';
import { toAttachment } from '@kavo/model/attachments/attachment.mapper';
import { DeferLoadService } from '@kavo/ui/lists/defer-load.service';
import { MediaGalleryService } from '@kavo/ui/viewers/gallery/media-gallery.service';
import { PostMediaComponent } from './post-media.component';

const picture = (id: number, width: number, height: number) => {
  const file = { id: `${id}`, name: `${id}`, mimeType: 'image/jpeg', streamableVideo: false, orderNumber: 0 };
  return toAttachment(`groups/g/${id}`, { ...file, width, height });
};

describe('the pictures of a post', () => {
  const show = async (count: number, width = 3, height = 2) => {
    TestBed.configureTestingModule({ providers: [DeferLoadService] });
    const fixture = TestBed.createComponent(PostMediaComponent);
    const media = Array.from({ length: count }, (_, id) => picture(id, width, height));
    fixture.componentRef.setInput('media', media);
    fixture.componentRef.setInput('parentWidth', 300);
    const openGallery = vi.spyOn(TestBed.inject(MediaGalleryService), 'openGallery').mockReturnValue();
    await fixture.whenStable();
    const host = fixture.nativeElement as HTMLElement;
    return { host, openGallery, tiles: Array.from(host.querySelectorAll('button')) };
  };

  it.each([
    { count: 0, heights: [], total: '' },
    { count: 1, heights: ['200px'], total: '200px' },
    { count: 2, heights: ['150px', '150px'], total: '150px' },
    { count: 3, heights: ['200px', '100px', '100px'], total: '200px' },
    { count: 7, heights: ['200px', '100px', '100px'], total: '200px' },
  ])('fill the width of a post: $count', async ({ count, heights, total }) => {
    const { host, tiles } = await show(count);

    expect(tiles.map(({ style }) => style.height)).toEqual(heights);
    expect(host.style.height).toBe(total);
  });

  it('have a height also when nobody measured them', async () => {
    const { host } = await show(1, NaN, NaN);
    expect(host.style.height).toBe('300px');
  });

  it('open a gallery of all, also of those that are hidden', async () => {
    const { host, tiles, openGallery } = await show(7);
    tiles[2]?.click();

    expect(host.textContent).toContain('+ 4');
    const all = Array.from({ length: 7 }, (_, id) => expect.objectContaining({ name: `${id}` }));
    expect(openGallery).toHaveBeenCalledWith(all, 2, true);
  });
});
