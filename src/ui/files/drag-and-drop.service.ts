import { Injectable, type OnDestroy } from '@angular/core';
import { Subject } from 'rxjs';

/** Hands dropped files to the screen, which provides it. */
@Injectable()
export class DragAndDropService implements OnDestroy {
  private readonly dropped = new Subject<File>();
  readonly newFile$ = this.dropped.asObservable();

  onDrop({ files }: { files: readonly File[] }): void {
    files.forEach((file) => this.dropped.next(file));
  }

  ngOnDestroy(): void {
    this.dropped.complete();
  }
}
