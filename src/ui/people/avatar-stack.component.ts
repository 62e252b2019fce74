import { ChangeDetectionStrategy, Component } from '@angular/core';

/** Two avatars that overlap in the place of one; each is marked with its slot. */
@Component({
  selector: 'kavo-avatar-stack',
  template: `
    <span class="back"><ng-content select="[kavoAvatarStackBackground]" /></span>
    <span class="front"><ng-content select="[kavoAvatarStackForeground]" /></span>
  `,
  styles: `
    :host {
      isolation: isolate;
      position: relative;
      flex: none;
      display: block;
      width: 48px;
      height: 48px;
    }

    span {
      position: absolute;
    }

    .back {
      inset-inline-end: 0;
      top: 0;
    }

    .front {
      inset-inline-start: 0;
      bottom: 0;
      border-radius: 50%;
      box-shadow: 0 0 0 3px var(--row, var(--bg-1));
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class AvatarStackComponent {}
