/*
 * Offers pictures, files and a video conference in a sheet and reports the choice through outputs.
 * The open state is a model shared with the host: the host sets it to true, while a chosen file, a
 * conference, Escape and a click elsewhere all end in `close`, which sets it to false and then
 * tells the host. The two native camera buttons only emit and leave `active` as it is, so closing
 * after them is up to the host.
 */
import { ChangeDetectionStrategy, Component, ElementRef, inject, input, model, output } from '@angular/core';
import { createConferenceRoomLink } from '@kavo/platform/addresses/conference-room-link';
import { isMobileDevice } from '@kavo/platform/device/device-kind';
import { isFirefox } from '@kavo/platform/device/platform-flags';
import { stopEvent } from '@kavo/platform/page/stop-event';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { IconComponent } from '../icon/icon.component';

export interface ActionSheetOptions {
  /**
   * Governs the camera, picture and file entries together; the conference entry depends on its
   * link alone.
   */
  attachmentsEnabled: boolean;
  /** The base address of the company's video conferences; without it there are none. */
  conferenceLink?: string;
}

/** What may be added to a message. It only asks; the composer does it. */
@Component({
  selector: 'kavo-action-sheet',
  imports: [IconComponent, TranslatePipe],
  template: `
    @if (active()) {
      <div
        class="sheet"
        animate.enter="rise-in"
        animate.leave="fade-out"
        [style.padding-bottom]="'calc(' + bottomSpace() + 'px + var(--safe-area-inset-bottom))'"
      >
        @if (options()?.attachmentsEnabled) {
          @if (isCapCameraSupported()) {
            <button type="button" (click)="capCapturePhoto.emit()">
              <span class="disc"><kavo-icon name="photo_camera" /></span
              >{{ 'ACTION_SHEET.camera' | translate }}
            </button>
            <button type="button" (click)="capPickImages.emit()">
              <span class="disc"><kavo-icon name="image" /></span>{{ 'ACTION_SHEET.image' | translate }}
            </button>
          } @else {
            <label>
              <span class="disc"><kavo-icon name="image" /></span>{{ 'ACTION_SHEET.image' | translate }}
              <input
                #image
                class="sr"
                type="file"
                name="image"
                accept="image/*, video/*"
                [multiple]="allowMultiple"
                (click)="image.value = ''"
                (change)="onFileChange($event)"
              />
            </label>
          }
          <label>
            <span class="disc"><kavo-icon name="attach_file" /></span>{{ 'ACTION_SHEET.file' | translate }}
            <input
              #file
              class="sr"
              type="file"
              name="file"
              [multiple]="allowMultiple"
              (click)="file.value = ''"
              (change)="onFileChange($event)"
            />
          </label>
        }
        @if (options()?.conferenceLink; as link) {
          <button type="button" (click)="onConference(link)">
            <span class="disc green"><kavo-icon name="videocam" /></span
            >{{ 'ACTION_SHEET.conference' | translate }}
          </button>
        }
      </div>
    }
  `,
  styles: `
    .sheet {
      display: flex;
      flex-wrap: wrap;
      gap: 8px;
      max-width: 616px;
      margin: 0 auto;
      padding: 20px 16px 0;
      border-radius: 16px 16px 0 0;
      background: var(--surface);
      border: var(--floating-edge);
      box-shadow: var(--shadow-l);
    }

    @media (min-width: 601px) {
      .sheet {
        margin-bottom: 12px;
        border-radius: 16px;
      }
    }

    .sheet > * {
      display: grid;
      justify-items: center;
      align-content: start;
      gap: 6px;
      min-width: 72px;
      margin-bottom: 20px;
      border-radius: var(--radius-control);
      color: var(--text-medium);
      font: var(--font-caption);
      text-align: center;
      cursor: pointer;

      &:has(:focus-visible) {
        outline: 2px solid var(--theme-color-primary-text);
        outline-offset: 2px;
      }
    }

    .disc {
      display: grid;
      place-items: center;
      width: 48px;
      height: 48px;
      border-radius: 50%;
      background: var(--gray-100);
      color: var(--theme-color-secondary-text);
    }

    .green {
      background: #60b29c;
      color: white;
    }
  `,
  host: {
    '(click)': '$event.stopPropagation()',
    '(keydown.escape)': 'onEscape($event)',
    '(document:click)': 'onOutsideClick($event)',
  },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ActionSheetComponent {
  readonly options = input<ActionSheetOptions>();
  readonly active = model(false);
  /** Of the keyboard or whatever else the host leaves room for, in px. */
  readonly additionalHeight = input(0);
  /**
   * Replaces the file input for pictures with two buttons, camera and picker, whose work is left
   * to the host. The input for other files stays.
   */
  readonly isCapCameraSupported = input(false);

  readonly capCapturePhoto = output();
  readonly capPickImages = output();
  /**
   * The input's own change event; the chosen files are in its target. The template empties an
   * input when it is clicked, as choosing the same file again would otherwise be no change and
   * emit nothing.
   */
  readonly fileChanged = output<Event>();
  /**
   * What `createConferenceRoomLink` makes of the base address, not the base address itself.
   */
  readonly addConference = output<string>();
  readonly closeActionSheet = output();

  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  /** Firefox on phones hands over no more than one. */
  protected readonly allowMultiple = !(isMobileDevice() && isFirefox);

  /**
   * Padding in px, to which the template adds the safe area. 300 of additional height give 280; 10
   * would give -10 and is held at 0, as a negative padding is invalid in CSS.
   */
  protected bottomSpace(): number {
    return Math.max(0, this.additionalHeight() - COMPOSER_LINE);
  }

  /**
   * Listeners of an output run synchronously, so they get the event while the input is still in
   * the page; closing takes it out.
   */
  protected onFileChange(event: Event): void {
    this.fileChanged.emit(event);
    this.close();
  }

  protected onConference(baseAddress: string): void {
    this.addConference.emit(createConferenceRoomLink(baseAddress));
    this.close();
  }

  /**
   * Heard on the host element, thus only while the focus is inside the sheet.
   */
  protected onEscape(event: Event): void {
    stopEvent(event);
    this.close();
  }

  /**
   * Listens as long as the component lives, also while the sheet is closed: without asking
   * `active`, clicks elsewhere would then emit `closeActionSheet`. Clicks inside are stopped at
   * the host element before they rise to the document.
   */
  protected onOutsideClick({ target }: Event): void {
    if (this.active() && !this.element.contains(target as Node)) {
      this.close();
    }
  }

  /**
   * The state comes first, so that a listener of `closeActionSheet` finds `active` already false.
   */
  private close(): void {
    this.active.set(false);
    this.closeActionSheet.emit();
  }
}

/**
 * In px. It may stand below the class because it is read only when `bottomSpace` runs, after the
 * module has been evaluated; a static field could not use it.
 */
const COMPOSER_LINE = 20;
