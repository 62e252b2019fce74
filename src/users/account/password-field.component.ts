import { ChangeDetectionStrategy, Component, type ElementRef, input, model, viewChild } from '@angular/core';
import { type FormControl, ReactiveFormsModule } from '@angular/forms';
import { uniqueId } from '@kavo/platform/page/unique-id';
import { type TextKey } from '@kavo/translations/text-key';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { IconComponent } from '@kavo/ui/icon/icon.component';

/** A password that can be made visible; what is wrong with it is the content. */
@Component({
  selector: 'kavo-password-field',
  imports: [IconComponent, ReactiveFormsModule, TranslatePipe],
  template: `
    <div class="field-box" [class.error]="invalid()">
      <div class="control">
        <input
          #box
          autocapitalize="none"
          spellcheck="false"
          dir="ltr"
          [type]="isHidden() ? 'password' : 'text'"
          [id]="id"
          [autocomplete]="autocomplete()"
          [attr.aria-invalid]="invalid()"
          [attr.aria-describedby]="id + '-error'"
          [formControl]="control()"
        />
        <button
          type="button"
          class="icon-btn"
          [attr.aria-label]="'SPOKEN.hidePassword' | translate"
          [attr.aria-pressed]="isHidden()"
          (click)="isHidden.set(!isHidden())"
        >
          <kavo-icon [name]="isHidden() ? 'visibility_off' : 'visibility'" />
        </button>
      </div>
      <span
        ><label [for]="id">{{ label() | translate }}</label></span
      >
      <small aria-live="polite" [id]="id + '-error'">
        @if (invalid()) {
          <ng-content />
        }
      </small>
    </div>
  `,
  styles: `
    :host {
      display: block;
    }

    .field-box > .control {
      display: flex;
      align-items: center;
      padding: 0;
    }

    input {
      flex: 1;
      width: 0;
      min-height: 56px;
      padding-inline: 16px 0;
      outline: 0;
    }

    .icon-btn {
      margin-inline-end: 4px;
    }

    /* The edge of a focused field is not for what stands below it. */
    .field-box > small {
      box-shadow: none;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PasswordFieldComponent {
  readonly label = input.required<TextKey>();
  readonly control = input.required<FormControl<string>>();
  readonly autocomplete = input.required<'current-password' | 'new-password'>();
  readonly invalid = input.required<boolean>();
  readonly isHidden = model(true);

  protected readonly id = uniqueId('password');
  private readonly box = viewChild.required<ElementRef<HTMLElement>>('box');

  focus(): void {
    this.box().nativeElement.focus();
  }
}
