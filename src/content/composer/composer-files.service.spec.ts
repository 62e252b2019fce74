import { TestBed } from '@angular/core/testing';
import { ContentAction, type RestoreData } from '../camera/content-action';
import { NativeCameraService } from '../camera/native-camera.service';
import { filter, of } from 'rxjs';
import { UploadListService } from '../uploads/upload-list.service';
import { ComposerFiles } from './composer-files.service';

const photo = `data:image/jpeg;base64,${btoa('photo')}`;

function start(camera: Partial<NativeCameraService>) {
  const added: File[] = [];
  const uploads = { uploadFile: async (file: File) => added.push(file), clearUploads: () => undefined };
  TestBed.configureTestingModule({
    providers: [
      ComposerFiles,
      { provide: UploadListService, useValue: uploads },
      { provide: NativeCameraService, useValue: camera },
    ],
  });
  return { files: TestBed.inject(ComposerFiles), added };
}

describe('photos of a phone', () => {
  it('are added to the message that they were taken for, and to no other', async () => {
    const { files, added } = start({
      capturePhoto: async () => ({ dataUrl: photo, format: 'jpeg' }),
      pickImages: async () => [photo, photo],
    });
    const late = files.capturePhoto(ContentAction.ChatMessage);
    files.clear();
    expect(await late).toBe(false);
    expect(added).toEqual([]);
    expect(await files.pickImages(ContentAction.ChatMessage)).toBe(true);
    expect(added.map(({ type, size }) => [type, size])).toEqual([
      ['image/jpeg', 5],
      ['image/jpeg', 5],
    ]);
  });

  it('come back after the app was ended, where they were taken', () => {
    const onRestoreComplete = vi.fn();
    const restored: RestoreData = { action: ContentAction.TaskComment, photos: [photo] };
    const restoreData$ = (actions: ContentAction[]) =>
      of(restored, restored).pipe(filter(({ action }) => actions.includes(action)));
    const { files, added } = start({ restoreData$, onRestoreComplete });
    files.restorePhotos(ContentAction.ChatMessage);
    expect(added).toHaveLength(0);
    files.restorePhotos(ContentAction.TaskComment);
    expect(added).toHaveLength(1);
    expect(onRestoreComplete).toHaveBeenCalledOnce();
  });
});
