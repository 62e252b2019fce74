import { ChangeDetectionStrategy, Component, input, model } from '@angular/core';

/** A round check box, with its label inside the element, or one that only screen readers tell. */
@Component({
  selector: 'kavo-checkbox',
  template: `
    <label>
      <input
        type="checkbox"
        class="tick"
        [disabled]="disabled()"
        [checked]="checked()"
        [attr.aria-label]="label()"
        [attr.aria-describedby]="describedBy()"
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
  /** Where none stands inside the element. */
  readonly label = input<string>();
  /** The id of what says more than the label. */
  readonly describedBy = input<string>();
}
