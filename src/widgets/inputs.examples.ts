/*
 * Shows inputs, file chips, sheets and placeholders next to each other, filled with fixed data.
 * Most of it is the template: the class supplies constants, one signal and one method. The signal
 * links the checkbox to the toggle, so the one can be seen following the other. The sheet for a
 * message is the exception to what stands on the page, as it opens through DialogService at the
 * press of a button.
 */
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { type TranslatedText } from '@kavo/translations/text-key';
import { DialogService } from '@kavo/ui/dialogs/dialog.service';
import { InfoBannerComponent } from '@kavo/ui/feedback/info-banner.component';
import { ActionSheetComponent } from '@kavo/ui/files/action-sheet.component';
import { DragAndDropOverlayComponent } from '@kavo/ui/files/drag-and-drop-overlay.component';
import { DragAndDropDirective } from '@kavo/ui/files/drag-and-drop.directive';
import { DragAndDropService } from '@kavo/ui/files/drag-and-drop.service';
import { FileChipListComponent } from '@kavo/ui/files/file-chip-list.component';
import { FileChipUploadComponent } from '@kavo/ui/files/file-chip-upload.component';
import { FileChipComponent } from '@kavo/ui/files/file-chip.component';
import { CheckboxComponent } from '@kavo/ui/inputs/checkbox.component';
import { type ChipConfig } from '@kavo/ui/inputs/filters/chip-config';
import { ChipListComponent } from '@kavo/ui/inputs/filters/chip-list.component';
import { SearchFiltersService } from '@kavo/ui/inputs/filters/search-filters.service';
import { SearchWithFilterComponent } from '@kavo/ui/inputs/search/search-with-filter.component';
import { ToggleComponent } from '@kavo/ui/inputs/toggle.component';
import { PlaceholderPictureComponent } from '@kavo/ui/placeholders/placeholder-picture.component';
import { SvgPlaceholderContainerComponent } from '@kavo/ui/placeholders/svg-placeholder-container.component';
import { ExampleComponent } from './example.component';

/**
 * DragAndDropService is provided here, so this page has an instance of its own that the components
 * in its template can inject. Among the file names one contains b tags, together with
 * showHighlightedText, and one is Arabic, which runs from right to left. One upload has a progress
 * of 40, the other shows progress without being given a number; keep both, as they are different
 * states.
 */
@Component({
  selector: 'kavo-inputs-examples',
  imports: [
    ActionSheetComponent,
    CheckboxComponent,
    ChipListComponent,
    DragAndDropDirective,
    DragAndDropOverlayComponent,
    ExampleComponent,
    FileChipComponent,
    FileChipListComponent,
    FileChipUploadComponent,
    InfoBannerComponent,
    PlaceholderPictureComponent,
    SearchWithFilterComponent,
    SvgPlaceholderContainerComponent,
    ToggleComponent,
  ],
  providers: [DragAndDropService],
  template: `
    <kavo-example name="Search">
      <kavo-search-with-filter searchTerm="keys" [searchFilter]="filters" />
    </kavo-example>
    <kavo-example name="Chips">
      <kavo-chip-list [chipsConfig]="chips" [toggleSelection]="true" />
    </kavo-example>
    <kavo-example name="Choosing">
      <kavo-checkbox [(checked)]="isOn">Send me a copy</kavo-checkbox>
      <kavo-toggle label="GROUP.mute" icon="notifications" [value]="isOn()" />
    </kavo-example>
    <kavo-example name="Files">
      <div kavoDragAndDrop class="drop">
        <kavo-file-chip-list>
          <kavo-file-chip name="Gate plan Thursday.pdf" />
          <kavo-file-chip name="Shift <b>plan</b> week 30.xlsx" showHighlightedText />
          <kavo-file-chip-upload
            name="Everything about the new racking.mov"
            [showProgress]="true"
            [progress]="40"
          />
          <kavo-file-chip-upload name="خطة الورديات.docx" [showProgress]="true" />
        </kavo-file-chip-list>
        <kavo-drag-and-drop-overlay />
      </div>
    </kavo-example>
    <kavo-example name="Sheets">
      <kavo-action-sheet
        [active]="true"
        [options]="{ attachmentsEnabled: true, conferenceLink: 'https://a.example' }"
      />
      <button type="button" class="btn text" (click)="openSheet()">Actions of a message</button>
    </kavo-example>
    <kavo-example name="Notice">
      <kavo-info-banner clickable>
        <span kavoBannerHeader>On leave until including 24 Jul 2026</span>
        <span kavoBannerBody>Emil answers for me: 4711</span>
      </kavo-info-banner>
    </kavo-example>
    <kavo-example name="Nothing yet">
      <div class="pictures">
        @for (picture of pictures; track picture) {
          <kavo-svg-placeholder-container [placeholderText]="text">
            <kavo-placeholder-picture [picture]="picture" />
          </kavo-svg-placeholder-container>
        }
      </div>
    </kavo-example>
  `,
  styles: `
    .drop {
      position: relative;
      min-height: 140px;
    }

    .pictures {
      display: grid;
      grid-template-columns: 1fr 1fr;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class InputsExamples {
  private readonly dialogs = inject(DialogService);

  /**
   * Read once while the field is set up, which is also where inject() is allowed. The service
   * itself isn't kept, because nothing else here uses it.
   */
  protected readonly filters = inject(SearchFiltersService).CHAT_FILTERS;
  /**
   * Bound in two ways. The checkbox gets the signal itself through [(checked)] and writes to it,
   * while the toggle gets only the current value. Clearing the checkbox therefore hands false to
   * the toggle, but pressing the toggle doesn't change this signal or the checkbox.
   */
  protected readonly isOn = signal(true);
  /**
   * With as const the entries keep their literal types; without it they would widen to string and
   * no longer fit an input that accepts certain names only. The loop tracks by the entry, so each
   * may occur once. Ten pictures in two columns make five rows.
   */
  protected readonly pictures = [
    'chatList',
    'chat',
    'groupChat',
    'groupList',
    'search',
    'posts',
    'scheduledPosts',
    'savedPosts',
    'activities',
    'tasks',
  ] as const;
  /**
   * The cast concerns the type alone: the sentence is passed on as it is, without a lookup by key.
   * All the pictures share it.
   */
  protected readonly text = 'Nothing here yet. Start a new conversation via “+ Chat”.' as TranslatedText;
  /**
   * Three different shapes of a chip: one filled and with an icon, one with a border and a deleted
   * user, and one with a border and a callback. The callback does nothing, so calling it leaves
   * the page as it was. The toggleSelection in the template applies to the list as a whole.
   */
  protected readonly chips: ChipConfig[] = [
    { text: 'Overdue', matIcon: 'event', fillColor: 'warn', textColor: 'white', iconColor: 'white' },
    {
      text: 'Emil Novák',
      borderColor: 'gray-200',
      textColor: 'gray-500',
      user: { id: '', status: 'deleted' },
    },
    { text: '3 of 12 done', borderColor: 'gray-200', textColor: 'gray-500', callback: () => undefined },
  ];

  /**
   * Opens the sheet with one reaction already active and three buttons, of which one has a toggle
   * state and one a warning colour. What bottomSheet() returns is dropped, so choosing an entry
   * such as 'copy' copies nothing here; a real caller would have to act on the resultAction.
   */
  protected openSheet(): void {
    this.dialogs.bottomSheet({
      reactions: { activeReaction: 'heart' },
      buttons: [
        { label: 'CHAT.copy', matIcon: 'content_copy', resultAction: 'copy' },
        { label: 'GROUP.mute', matIcon: 'notifications_off', resultAction: 'mute', toggleState: true },
        { label: 'GLOBAL.DELETE', matIcon: 'delete', iconColor: 'warn', resultAction: 'delete' },
      ],
    });
  }
}
