/*
 * Draws the card on which a menu item gets its name, icon, background picture and text style. The
 * item comes in as an input and is not changed here: each edit goes out through an output, and the
 * card shows the result when the parent passes the item in again. The name goes through SavedText,
 * which is told to save when the focus leaves the field and once more when the component is
 * destroyed. An item with a start date has no fields for name and icon, and text styles are
 * offered only while there is a background picture.
 */
import { ChangeDetectionStrategy, Component, computed, input, type OnDestroy, output } from '@angular/core';
import { Validators } from '@angular/forms';
import { type MenuItem, type MenuItemTextStyle } from '@kavo/model/menu-items/menu-item';
import { toMenuItemBackgroundFile } from '@kavo/model/menu-items/menu-item.mapper';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { CardComponent } from '../../frame/card.component';
import { type Choice, ChoicesComponent } from '../../frame/choices.component';
import { RecordPictureComponent } from '../../frame/record-picture.component';
import { SavedText } from '../../frame/saved-text';
import { nameValidators, TextFieldComponent } from '../../frame/text-field.component';
import { IconPickerComponent } from './icon-picker.component';

/**
 * The validator and the counter in the template both go by the string's length, so blanks count,
 * and an emoji counts as two or more.
 */
const MAX_LENGTH = 30;

const textStyles: readonly Choice<MenuItemTextStyle>[] = [
  {
    value: 'whiteTextBlackGradient',
    text: 'ADMIN_DASHBOARD.MENU_ITEM.whiteTextBlackGradientTitle',
    description: 'ADMIN_DASHBOARD.MENU_ITEM.whiteTextBlackGradientBody',
  },
  {
    value: 'whiteTextNoGradient',
    text: 'ADMIN_DASHBOARD.MENU_ITEM.whiteTextNoGradientTitle',
    description: 'ADMIN_DASHBOARD.MENU_ITEM.whiteTextNoGradientBody',
  },
  {
    value: 'blackTextNoGradient',
    text: 'ADMIN_DASHBOARD.MENU_ITEM.blackTextNoGradientTitle',
    description: 'ADMIN_DASHBOARD.MENU_ITEM.blackTextNoGradientBody',
  },
];

/** What an entry of the menu is called and looks like. Doors of the advent calendar have only a picture. */
@Component({
  selector: 'kavo-menu-item-configuration-info',
  imports: [
    CardComponent,
    ChoicesComponent,
    IconPickerComponent,
    RecordPictureComponent,
    TextFieldComponent,
    TranslatePipe,
  ],
  template: `
    <kavo-card icon="info" title="ADMIN_DASHBOARD.MENU_ITEM.info">
      @if (!menuItem().startDate) {
        <kavo-text-field
          label="ADMIN_DASHBOARD.MENU_ITEM.title"
          tooLong="ADMIN_DASHBOARD.MENU_ITEM.VALIDATION.long"
          [empty]="undefined"
          [room]="51"
          [isStored]="true"
          [control]="name.control"
          (focusout)="name.save()"
        >
          <span class="num">{{ name.control.value.length }} / {{ longestName }}</span>
        </kavo-text-field>
        <kavo-icon-picker [icon]="menuItem().icon ?? ''" (iconChange)="iconChanged.emit($event)" />
      }
      <div class="background">
        <kavo-record-picture
          [name]="menuItem().name"
          [picture]="menuItem().backgroundFile"
          [placeholder]="placeholder()"
          (changed)="updateBackgroundImage($event)"
        />
        <div>
          <h3>{{ 'ADMIN_DASHBOARD.MENU_ITEM.backgroundFile.title' | translate }}</h3>
          <p>{{ 'ADMIN_DASHBOARD.MENU_ITEM.backgroundFile.description' | translate }}</p>
        </div>
      </div>
      @if (menuItem().backgroundFile) {
        <kavo-choices
          label="ADMIN_DASHBOARD.MENU_ITEM.backgroundFile.title"
          [choices]="textStyles"
          [chosen]="menuItem().textStyle"
          (chosenChange)="textStyleChanged.emit($event)"
        />
      }
    </kavo-card>
  `,
  styles: `
    .background {
      display: flex;
      flex-wrap: wrap;
      gap: 16px;

      > div {
        flex: 1 1 8rem;
      }
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MenuItemConfigurationInfoComponent implements OnDestroy {
  /**
   * Narrowed to the fields that the card reads. A startDate hides the name and the icon and
   * decides on the placeholder.
   */
  readonly menuItem =
    input.required<Pick<MenuItem, 'name' | 'icon' | 'backgroundFile' | 'textStyle' | 'startDate'>>();
  /** It could not be saved. */
  readonly refusedName = input<string>();
  readonly nameChanged = output<string>();
  /**
   * An empty string, not undefined, when the icon is taken away.
   */
  readonly iconChanged = output<string>();
  readonly textStyleChanged = output<MenuItemTextStyle>();
  /** Nothing once the picture is taken away. */
  readonly backgroundImageChanged = output<MenuItem['backgroundFile']>();

  /**
   * A template reaches the members of its class but not the constants of the module, so both are
   * handed on here.
   */
  protected readonly longestName = MAX_LENGTH;
  protected readonly textStyles = textStyles;

  /**
   * A required input throws when it is read during construction, so the stored name is passed as a
   * function and not as a value.
   */
  protected readonly name = new SavedText(
    () => this.menuItem().name,
    this.refusedName,
    [...nameValidators, Validators.maxLength(MAX_LENGTH)],
    (name) => this.nameChanged.emit(name),
  );

  protected readonly placeholder = computed(() => {
    const { startDate } = this.menuItem();
    // A start date on 5 December gives advent-day-5.png: the day has no leading zero and is read
    // in the time zone of the browser.
    return startDate
      ? `/assets/advent-menu-items/advent-day-${new Date(startDate).getDate()}.png`
      : '/assets/img/placeholder/image-placeholder.png';
  });

  ngOnDestroy(): void {
    // Going back by a key leaves the page, but not the field.
    this.name.save();
  }

  /**
   * The picture reports just the id of a file, while a menu item holds a background file, so the
   * id is converted before it goes out.
   */
  protected updateBackgroundImage(fileId: string | undefined): void {
    this.backgroundImageChanged.emit(toMenuItemBackgroundFile(fileId));
  }
}
