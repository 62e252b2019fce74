import { ChangeDetectionStrategy, Component, input, model } from '@angular/core';

/** A round check box, with its label inside the element. */
@Component({
  selector: 'kavo-checkbox',
  template: `
    <label>
      <input
        type="checkbox"
        class="tick"
        [disabled]="disabled()"
        [checked]="checked()"
        (change)="checked.set($any($event.target).checked)"
      />
      <ng-content />
    </label>
  `,
  styles: `
    label {
      display: flex;
      align-items: center;
      gap: 12px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class CheckboxComponent {
  readonly disabled = input(false);
  readonly checked = model(false);
}
