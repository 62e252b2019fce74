import { ChangeDetectionStrategy, Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { DeferLoadService } from '@kavo/ui/lists/defer-load.service';
import { DeferImageLoadDirective } from './defer-image-load.directive';

@Component({
  imports: [DeferImageLoadDirective],
  providers: [DeferLoadService],
  template: `<img kavoDeferImageLoad="/media/a" alt="" />`,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
class Host {}

describe('a picture that comes when it is seen', () => {
  let requests: HTMLImageElement[];

  beforeEach(() => {
    vi.useFakeTimers();
    requests = [];
    vi.stubGlobal('Image', function () {
      const image = document.createElement('img');
      requests.push(image);
      return image;
    });
  });
  afterEach(() => vi.useRealTimers());

  function start() {
    const fixture = TestBed.createComponent(Host);
    fixture.detectChanges();
    const picture = (fixture.nativeElement as HTMLElement).querySelector('img')!;
    const answer = async (event: 'load' | 'error') => {
      requests.at(-1)?.dispatchEvent(new Event(event));
      await vi.advanceTimersByTimeAsync(0);
      fixture.detectChanges();
    };
    /** In seconds, to half a second. */
    const waitForRequest = async () => {
      const { length } = requests;
      let waited = 0;
      while (requests.length === length && waited < 60) {
        await vi.advanceTimersByTimeAsync(500);
        waited += 0.5;
      }
      return waited;
    };
    return { fixture, picture, answer, waitForRequest };
  }

  it('is asked for again until it is there', async () => {
    const { picture, answer, waitForRequest } = start();
    expect(picture.className).toBe('image-is-loading');
    await answer('error');
    const first = await waitForRequest();
    expect(first).toBeGreaterThanOrEqual(2);
    expect(first).toBeLessThanOrEqual(4);
    await answer('error');
    const second = await waitForRequest();
    expect(second).toBeGreaterThanOrEqual(11);
    expect(second).toBeLessThanOrEqual(20);
    expect(picture.getAttribute('src')).toContain('loading.gif');
    await answer('load');
    expect([picture.getAttribute('src'), picture.className]).toEqual(['/media/a', '']);
  });

  it('is asked for as soon as there is a network again', async () => {
    const { answer, waitForRequest } = start();
    vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false);
    await answer('error');
    expect(await waitForRequest()).toBe(60);
    window.dispatchEvent(new Event('online'));
    expect(requests).toHaveLength(2);
  });

  it('is not asked for any more when it is gone', async () => {
    const { fixture, answer, waitForRequest } = start();
    await answer('error');
    fixture.destroy();
    expect(await waitForRequest()).toBe(60);
  });
});
