import { ChangeDetectionStrategy, Component } from '@angular/core';

/** The picture in a post: hills under a sun, 240 by 128. */
@Component({
  selector: 'g[kavo-photo-drawing]',
  template: `
    <svg:rect fill="#f2f2f5" width="240" height="128" rx="12" />
    <svg:circle fill="#fff" cx="200" cy="36" r="16" />
    <svg:path
      fill="#d1d1d6"
      d="M0 102C38 70 76 70 116 94 150 112 194 104 240 78V116a12 12 0 0 1-12 12H12a12 12 0 0 1-12-12Z"
    />
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PhotoDrawingComponent {}
