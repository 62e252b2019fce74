import { ChangeDetectionStrategy, Component } from '@angular/core';

/** Three broad leaves that grow up from 0 0, 227 high. */
@Component({
  selector: 'g[kavo-leaves-drawing]',
  template: `
    <svg:path
      fill="none"
      stroke="#095344"
      stroke-width="5"
      stroke-linecap="round"
      d="M0 0C-2-40 0-70 6-104M0-16C6-48 24-68 46-80M0-6C-6-32-16-48-34-58"
    />
    <svg:path fill="#3b868a" d="M46-80C40-121 71-148 112-144 111-103 85-70 46-80Z" />
    <svg:path fill="#095344" d="M-34-58C-63-46-86-69-94-102-64-108-36-90-34-58Z" />
    <svg:path fill="#60b29c" d="M6-104C-29-141-10-194 35-227 61-184 51-129 6-104Z" />
    <svg:path
      fill="none"
      stroke="#095344"
      stroke-opacity=".35"
      stroke-width="3"
      stroke-linecap="round"
      d="M46-80Q78-107 98-130M6-104Q16-160 28-200"
    />
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class LeavesDrawingComponent {}
