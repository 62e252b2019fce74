import {
  ChangeDetectionStrategy,
  Component,
  DestroyRef,
  effect,
  inject,
  input,
  type OnDestroy,
  output,
  signal,
  untracked,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { FormControl, Validators } from '@angular/forms';
import { holdPage } from '@kavo/core/navigation/hold-page';
import { completeLink } from '@kavo/platform/addresses/written-link';
import { type TextKey } from '@kavo/translations/text-key';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { SpinnerComponent } from '@kavo/ui/feedback/spinner.component';
import { isMailAddress, noScriptValidator, urlIsReachableValidator } from './link-checks';

/** What is told first. What cannot be checked, or not from here, may be kept all the same. */
const faults: readonly { error: string; text: TextKey; isFinal?: boolean }[] = [
  { error: 'required', text: 'ADMIN_DASHBOARD.MENU_ITEM.VALIDATION.url.empty', isFinal: true },
  {
    error: 'script',
    text: 'kavoWeb.adminDashboard.menuItem.validation.url.xssVulnerability',
    isFinal: true,
  },
  { error: 'pattern', text: 'ADMIN_DASHBOARD.MENU_ITEM.VALIDATION.url.valid' },
  { error: 'urlNotReachable', text: 'ADMIN_DASHBOARD.MENU_ITEM.VALIDATION.url.notReachable' },
  { error: 'httpUrl', text: 'ADMIN_DASHBOARD.MENU_ITEM.VALIDATION.url.httpUrl' },
];

/** Where an entry of the menu leads: a web or a mail address, which is completed and tried when one leaves the field. */
@Component({
  selector: 'kavo-menu-item-link-input',
  imports: [SpinnerComponent, TranslatePipe],
  template: `
    <label class="field-box" [class.error]="fault()">
      <input
        #field
        type="text"
        inputmode="url"
        dir="ltr"
        autocomplete="off"
        autocapitalize="none"
        spellcheck="false"
        aria-describedby="link-error"
        [attr.aria-invalid]="!!fault()"
        [value]="text()"
        (input)="text.set(field.value); isWritten.set(true)"
        (blur)="leave()"
        (keydown.enter)="$event.preventDefault(); validateLink()"
      />
      <span>{{ 'ADMIN_DASHBOARD.MENU_ITEM.url' | translate }}</span>
      <small id="link-error" aria-live="polite">
        @if (fault(); as fault) {
          {{ fault.text | translate }}
        }
      </small>
      @if (isChecking()) {
        <kavo-spinner [diameter]="20" [strokeWidth]="2" />
      }
    </label>
    @if (fault() && !fault()?.isFinal) {
      <button type="button" class="btn text" (click)="forceEmitLink()">
        {{ 'ADMIN_DASHBOARD.MENU_ITEM.VALIDATION.url.saveInvalidUrl' | translate }}
      </button>
    }
  `,
  styles: `
    :host {
      display: grid;
    }

    /* Room for a verdict: it comes when somebody is clicking on what stands below. */
    :host(.written) {
      align-content: start;
      min-height: 8.25rem;
    }

    kavo-spinner {
      position: absolute;
      top: 18px;
      inset-inline-end: 16px;
    }

    .btn {
      justify-self: end;
    }
  `,
  host: { '[class.written]': 'isWritten()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MenuItemLinkInputComponent implements OnDestroy {
  /** As it is stored. */
  readonly linkValue = input('');
  /** What could not be stored: it stays, and is sent again when somebody leaves the field the next time. */
  readonly refused = input<string>();
  /** Each time somebody leaves the field. */
  readonly formControlChanged = output<FormControl<string>>();
  /** A link that has passed the checks, or is wanted in spite of them. */
  readonly linkChanged = output<string>();

  private isForced = false;
  private readonly link = new FormControl('', {
    nonNullable: true,
    validators: [Validators.required, noScriptValidator],
    asyncValidators: (link) => (this.isForced ? Promise.resolve(null) : urlIsReachableValidator(link)),
  });

  /** As it stands in the field. */
  protected readonly text = signal('');
  protected readonly isWritten = signal(false);
  protected readonly isChecking = signal(false);
  protected readonly fault = signal<(typeof faults)[number] | undefined>(undefined);

  constructor() {
    inject(DestroyRef).onDestroy(holdPage(() => this.isChecking() || this.isUnsaved()));
    // Unless somebody is writing the next one.
    effect(() => {
      const refused = this.refused();
      const link = refused ?? this.linkValue();
      untracked(() => {
        if (!this.isTyped() && (refused !== undefined || link !== this.link.value)) {
          this.text.set(link);
          this.link.reset(link);
        }
      });
    });
    this.link.events.pipe(takeUntilDestroyed()).subscribe(() => {
      const { touched, pending, errors } = this.link;
      this.isChecking.set(touched && pending);
      this.fault.set(touched ? faults.find(({ error }) => errors?.[error]) : undefined);
    });
    this.link.statusChanges.pipe(takeUntilDestroyed()).subscribe((status) => {
      if (status === 'VALID' && this.link.touched) {
        this.accept(this.link.value);
      }
    });
  }

  ngOnDestroy(): void {
    if (this.isUnsaved()) {
      // Going back by a key leaves the page, but not the field.
      this.validateLink();
    }
    if (this.link.touched && this.link.pending) {
      // Nobody is there any more to be told that it can't be reached; lost it must not be.
      this.linkChanged.emit(completeLink(this.link.value));
    }
  }

  /** Once is enough: a new check would take away the button on which somebody clicks as they leave. */
  protected leave(): void {
    if (this.link.untouched || this.isTyped()) {
      this.validateLink();
    }
  }

  protected validateLink(): void {
    const link = this.text().trim();
    this.isForced = false;
    this.link.markAsTouched();
    // First: a form that takes the control in begins its checks anew, and keeps their outcome to itself.
    this.formControlChanged.emit(this.link);
    this.check(isMailAddress(link) && !/^mailto:/i.test(link) ? `mailto:${link}` : link);
  }

  /** Keeps what was typed. */
  protected forceEmitLink(): void {
    this.isForced = true;
    this.link.updateValueAndValidity();
  }

  /** And the field not left since. */
  private isTyped(): boolean {
    return this.text() !== this.link.value;
  }

  private isUnsaved(): boolean {
    return this.isTyped() || this.refused() !== undefined;
  }

  private check(link: string): void {
    this.text.set(link);
    this.link.setValue(link);
  }

  private accept(link: string): void {
    const complete = this.isForced ? link : completeLink(link);
    if (this.isTyped()) {
      // Somebody is changing it already, and will leave the field once more: perhaps with the same link, which nobody has got yet.
      this.link.markAsUntouched();
    } else if (complete === link) {
      this.linkChanged.emit(link);
    } else {
      // Is checked as it will be opened.
      this.check(complete);
    }
  }
}
