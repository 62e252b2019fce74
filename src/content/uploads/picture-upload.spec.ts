import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { FileDataResolverService } from './file-data-resolver.service';
import { PictureUpload } from './picture-upload';

describe('the picture of somebody', () => {
  it('is the one that was chosen last, and none that was taken away meanwhile', async () => {
    TestBed.configureTestingModule({
      providers: [provideHttpClient(), provideHttpClientTesting(), PictureUpload],
    });
    const network = TestBed.inject(HttpTestingController);
    const picture = TestBed.inject(PictureUpload);
    // There is no canvas here to redraw it.
    vi.spyOn(TestBed.inject(FileDataResolverService), 'transformImage').mockImplementation(
      async (result) => ({ result, url: `data:${result.name}` }),
    );
    const stored: string[] = [];
    const choose = async (name: string) => {
      picture.upload(new File([], name)).subscribe((id) => stored.push(id));
      await new Promise((resolve) => setTimeout(resolve));
      network
        .expectOne(({ url }) => url.endsWith('upload-urls'))
        .flush({ file_id: `id of ${name}`, signed_url: `/media/${name}` });
      return network.expectOne(`/media/${name}`);
    };

    const first = await choose('first');
    const second = await choose('second');
    expect(first.cancelled).toBe(true);
    second.flush('');
    expect([stored, picture.preview()]).toEqual([['id of second'], 'data:second']);

    const third = await choose('third');
    picture.end();
    expect(third.cancelled).toBe(true);
    expect([stored.length, picture.preview(), picture.progress()]).toEqual([1, undefined, undefined]);
  });
});
