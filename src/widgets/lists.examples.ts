import { ChangeDetectionStrategy, Component, CUSTOM_ELEMENTS_SCHEMA, inject } from '@angular/core';
import { type TranslatedText } from '@kavo/translations/text-key';
import { type BottomSheetButton } from '@kavo/ui/dialogs/bottom-sheet-data';
import { DesignSystemService } from '@kavo/ui/design-system/design-system.service';
import { OptionsMenuService } from '@kavo/ui/dialogs/options-menu.service';
import { LoadFailedComponent } from '@kavo/ui/feedback/load-failed.component';
import { NetworkBannerComponent } from '@kavo/ui/feedback/network-banner.component';
import { NetworkBannerService } from '@kavo/ui/feedback/network-banner.service';
import { IconComponent } from '@kavo/ui/icon/icon.component';
import { FloatingActionButtonComponent } from '@kavo/ui/inputs/floating-action-button.component';
import { SearchHeaderComponent } from '@kavo/ui/inputs/search/search-header.component';
import { CarouselComponent } from '@kavo/ui/lists/carousel.component';
import { of } from 'rxjs';
import { ExampleComponent } from './example.component';

/**
 * Below this component NetworkBannerService is a plain object with a single member, which emits
 * true once and completes. A child that reads another member of the service would find undefined,
 * so the object has to grow with what the children use.
 */
@Component({
  selector: 'kavo-lists-examples',
  imports: [
    CarouselComponent,
    ExampleComponent,
    FloatingActionButtonComponent,
    IconComponent,
    LoadFailedComponent,
    NetworkBannerComponent,
    SearchHeaderComponent,
  ],
  providers: [{ provide: NetworkBannerService, useValue: { connectivityIssuePresent$: of(true) } }],
  template: `
    <kavo-example name="The head of a list, without a connection">
      <div class="list">
        <kavo-search-header [translatedTitle]="title" [hidden]="false">
          <button
            #options
            type="button"
            class="icon-btn accent"
            aria-label="Options"
            (click)="menus.open(options, buttons).subscribe()"
          >
            <kavo-icon name="more_horiz" />
          </button>
        </kavo-search-header>
        <kavo-network-banner />
        <kavo-load-failed />
        <kavo-floating-action-button noFooterNavigation [text]="create" />
      </div>
    </kavo-example>
    <kavo-example name="Highlights">
      <kavo-carousel aria-label="Highlights">
        @if (designSystem.isLoaded()) {
          @for (slide of slides; track slide) {
            <vorno-carousel-slide min-height="14.75rem" [id]="slide">
              <vorno-card elevated height="100%" href="/widgets/lists">
                <vorno-heading as="h3" dir="auto" level="4" slot="content" [text]="slide" />
              </vorno-card>
            </vorno-carousel-slide>
          }
        }
      </kavo-carousel>
    </kavo-example>
  `,
  styles: `
    .list {
      position: relative;
      height: 360px;
      border: 1px solid var(--gray-200);
      border-radius: var(--radius-card);
      overflow: hidden;
    }
  `,
  schemas: [CUSTOM_ELEMENTS_SCHEMA],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ListsExamples {
  /**
   * The template hands open() the button element along with the entries. It subscribes without a
   * callback, so the chosen entry has no effect on this page.
   */
  protected readonly menus = inject(OptionsMenuService);
  protected readonly designSystem = inject(DesignSystemService);
  /**
   * Typed as already translated, so this text and the next are given as words and not as keys.
   */
  protected readonly title = 'Chats' as TranslatedText;
  protected readonly create = 'Chat' as TranslatedText;
  /**
   * Each text is at once the heading, the id of its slide and the key that the loop tracks by, so
   * no two may be equal. One is Arabic and one starts with an emoji, which puts the dir="auto" of
   * the heading to use.
   */
  protected readonly slides = [
    'Helmets from Monday',
    'تفتح البوابة الرابعة',
    '🎂 27 years',
    'Canteen',
    'Lift 3',
  ];
  /**
   * Here the labels are translation keys, unlike the title above.
   */
  protected readonly buttons: BottomSheetButton[] = [
    { label: 'GROUP.mute', matIcon: 'notifications_off', resultAction: 'mute', toggleState: true },
    { label: 'GLOBAL.DELETE', matIcon: 'delete', iconColor: 'warn', resultAction: 'delete' },
  ];

  constructor() {
    // This page asks for the design system itself, so its slides don't depend on another page
    // having been opened before. The promise isn't awaited, since the template reacts to
    // isLoaded().
    void this.designSystem.load();
  }
}
