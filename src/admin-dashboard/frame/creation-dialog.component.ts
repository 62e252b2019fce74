import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { type FormGroup } from '@angular/forms';
import { type Text } from '@kavo/translations/text-key';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { askBeforeLeaving } from '@kavo/ui/dialogs/ask-before-leaving';
import { DIALOG_DATA } from '@kavo/ui/dialogs/dialog-reference';
import { IconComponent, type IconName } from '@kavo/ui/icon/icon.component';
import { switchMap } from 'rxjs';
import { CardComponent } from './card.component';

/**
 * What stands around the fields in which something new is described:
 *   <kavo-creation-dialog icon="group" title="…" hint="…" [formGroup]="form" (ngSubmit)="create()">…</kavo-creation-dialog>
 */
@Component({
  selector: 'kavo-creation-dialog',
  imports: [CardComponent, IconComponent, TranslatePipe],
  template: `
    <kavo-card [icon]="icon()" [title]="title()" [bordered]="false">
      <button
        kavoCardOption
        type="button"
        class="icon-btn"
        [attr.aria-label]="'SPOKEN.close' | translate"
        (click)="leave()"
      >
        <kavo-icon name="close" />
      </button>
      <form (input)="isDescribed = true">
        <ng-content />
        <p>{{ hint() | translate }}</p>
        <!-- Never disabled: Tab leads here from a field that is checked as it is left. -->
        <button
          class="btn primary"
          [attr.aria-disabled]="!isComplete()"
          (click)="isComplete() || $event.preventDefault()"
        >
          {{ 'ADMIN_DASHBOARD.GENERAL.create' | translate }}
        </button>
      </form>
    </kavo-card>
  `,
  styles: `
    form {
      display: grid;
      gap: 20px;
    }

    .icon-btn {
      margin: -8px -12px -8px 0;
    }

    p {
      color: var(--text-medium);
      font: var(--font-small);
      text-wrap: pretty;
    }

    .btn {
      justify-self: end;
    }
  `,
  host: { '[attr.title]': 'null' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class CreationDialogComponent {
  readonly icon = input.required<IconName>();
  readonly title = input.required<Text>();
  /** What can be done afterwards. */
  readonly hint = input.required<Text>();
  readonly formGroup = input.required<FormGroup>();
  /** Something still belongs to it that is on its way. */
  readonly isWaiting = input(false);

  /** From the start, where it could not be created. */
  protected isDescribed = !!inject(DIALOG_DATA);
  protected readonly leave = askBeforeLeaving(() => this.isDescribed);
  private readonly lastEvent = toSignal(toObservable(this.formGroup).pipe(switchMap(({ events }) => events)));
  protected readonly isComplete = computed(() => {
    this.lastEvent();
    return this.formGroup().valid && !this.isWaiting();
  });
}
