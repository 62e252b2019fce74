import {
  afterNextRender,
  ChangeDetectionStrategy,
  Component,
  ElementRef,
  inject,
  input,
  linkedSignal,
  output,
} from '@angular/core';
import { browserLocale } from '@kavo/translations/choose-language';
import { TranslatePipe } from '@kavo/translations/translate.pipe';

const numbersBelow = (end: number) => Array.from({ length: end }, (_, n) => String(n).padStart(2, '0'));

/** The hours and the minutes of a day, of which one each is chosen. */
@Component({
  selector: 'kavo-time-options',
  imports: [TranslatePipe],
  template: `
    <form (submit)="$event.preventDefault(); finish()">
      <div class="columns">
        @for (column of columns; track column.field) {
          <!-- Firefox would stop at whatever scrolls. -->
          <div
            class="scroll num"
            role="radiogroup"
            tabindex="-1"
            [attr.aria-label]="fieldNames.of(column.field)"
          >
            @for (option of column.options; track option) {
              <label [class.active]="option === column.selected()">
                <input
                  type="radio"
                  [name]="column.field"
                  [checked]="option === column.selected()"
                  [attr.cdkFocusInitial]="column.field === 'hour' && option === column.selected() ? '' : null"
                  (click)="column.selected.set(option); isPicked = true"
                />{{ option }}
              </label>
            }
          </div>
        }
      </div>
      <footer>
        <button type="button" class="btn text" (click)="resetted.emit()">
          {{ 'FORM.action.reset' | translate }}
        </button>
        <button type="submit" class="btn text done">{{ 'FORM.action.done' | translate }}</button>
      </footer>
    </form>
  `,
  styleUrl: './time-options.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TimeOptionsComponent {
  /** "09:30", or nothing, which is midnight. */
  readonly time = input.required<string>();
  readonly done = output<string>();
  readonly resetted = output<void>();

  protected readonly hour = linkedSignal(() => this.time().split(':')[0] || '00');
  protected readonly minute = linkedSignal(() => this.time().split(':')[1] || '00');
  /** Whether somebody has picked an hour or a minute, be it the one that stands there already. */
  protected isPicked = false;
  protected readonly columns = [
    { field: 'hour', options: numbersBelow(24), selected: this.hour },
    { field: 'minute', options: numbersBelow(60), selected: this.minute },
  ];
  protected readonly fieldNames = new Intl.DisplayNames(browserLocale(), { type: 'dateTimeField' });

  constructor() {
    const element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    afterNextRender(() => element.querySelectorAll<HTMLElement>('.active').forEach(showInItsList));
  }

  /** For whoever leaves without "Done": a time that was only looked at is not meant. */
  keepPicked(): void {
    if (this.isPicked) {
      this.finish();
    }
  }

  protected finish(): void {
    this.done.emit(`${this.hour()}:${this.minute()}`);
  }
}

/** Scrolls nothing but the list itself. */
function showInItsList(option: HTMLElement): void {
  const list = option.parentElement;
  if (list) {
    list.scrollTop = option.offsetTop - (list.clientHeight - option.offsetHeight) / 2;
  }
}
