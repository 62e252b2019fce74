import { Location } from '@angular/common';
import { DestroyRef, inject, Injectable, Injector } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { ContentAction } from '@kavo/content/camera/content-action';
import { type Post } from '@kavo/model/posts/post';
import { isAndroidNative } from '@kavo/platform/device/platform-flags';
import { PostsFacade } from '@kavo/store/posts/posts.facade';
import { DialogService } from '@kavo/ui/dialogs/dialog.service';
import { filter, first, from, map, type Observable, switchMap, take, tap } from 'rxjs';
import { type EditPostDialogData } from './edit-post.component';
import { type CreatePostDialogData } from './post-draft';

/** Opens the dialogs in which posts are written. */
@Injectable({ providedIn: 'root' })
export class PostEditors {
  private readonly dialogs = inject(DialogService);
  private readonly posts = inject(PostsFacade);
  private readonly injector = inject(Injector);
  private readonly location = inject(Location);
  private readonly router = inject(Router);

  /** Emits the new post; nothing when the dialog is left without one. */
  create(data: CreatePostDialogData): Observable<Post> {
    return this.dialogs
      .modal<unknown, Post>(async () => {
        const code = import('./create-post.component');
        const { SentPosts } = await import('./sent-posts.service');
        await this.injector.get(SentPosts).forgetPublished(data);
        return (await code).CreatePostComponent;
      }, data)
      .afterClosed()
      .pipe(filter((post) => post !== undefined));
  }

  edit(data: EditPostDialogData): void {
    this.dialogs.modal(() => import('./edit-post.component').then((m) => m.EditPostComponent), data);
  }

  /** No feed shows a planned post yet, so its own page does; the way back leads to the given address. */
  showPlanned({ groupId, id }: Post, addressBehind: string): void {
    this.location.go(addressBehind);
    void this.router.navigate(['/groups', groupId, 'post', id]);
  }

  /**
   * Goes on with a post whose photo was being taken when Android ended the app. A new one is begun by the page, which
   * calls this as it is built.
   */
  restorePhotos(begin: (photos: readonly string[], groupId: string | undefined) => void): void {
    if (!isAndroidNative) {
      return;
    }
    const destroyRef = inject(DestroyRef);
    from(import('@kavo/content/camera/native-camera.service'))
      .pipe(
        map(({ NativeCameraService }) => this.injector.get(NativeCameraService)),
        switchMap((camera) =>
          camera.restoreData$([ContentAction.CreatePost, ContentAction.EditPost]).pipe(
            take(1),
            tap(({ action, photos, groupId, contentId }) => {
              if (photos.length && action === ContentAction.CreatePost) {
                begin(photos, groupId);
              } else if (photos.length && contentId) {
                this.continueEdit(contentId, photos, destroyRef);
              }
              camera.onRestoreComplete();
            }),
          ),
        ),
        takeUntilDestroyed(destroyRef),
      )
      .subscribe();
  }

  private continueEdit(postId: string, photosToRestore: readonly string[], destroyRef: DestroyRef): void {
    this.posts.loadingStatus$
      .pipe(
        first((status) => status === 'Loaded'),
        switchMap(() => this.posts.getPostById(postId)),
        filter((post) => post !== undefined),
        take(1),
        takeUntilDestroyed(destroyRef),
      )
      .subscribe((post) => this.edit({ post, photosToRestore }));
  }
}
