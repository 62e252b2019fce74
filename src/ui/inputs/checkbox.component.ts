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
      position: relative;
      display: flex;
      align-items: center;
      gap: 12px;
    }

    /* As much room for a finger as any other button has. */
    label::before {
      content: '';
      position: absolute;
      inset-inline-start: -10px;
      width: 48px;
      height: 48px;
    }

    input {
      position: relative;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class CheckboxComponent {
  readonly disabled = input(false);
  readonly checked = model(false);
}
