import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { type TranslatedText } from '@kavo/translations/text-key';
import { type BottomSheetButton } from '@kavo/ui/dialogs/bottom-sheet-data';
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
        @for (slide of slides; track slide) {
          <a class="slide" href="/widgets/lists" dir="auto" [id]="slide">{{ slide }}</a>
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

    .slide {
      flex: none;
      width: 15.5rem;
      min-height: 10rem;
      padding: 16px;
      border-radius: var(--radius-control);
      background: var(--gray-100);
      font: var(--font-strong);
      scroll-snap-align: start;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ListsExamples {
  protected readonly menus = inject(OptionsMenuService);
  protected readonly title = 'Chats' as TranslatedText;
  protected readonly create = 'Chat' as TranslatedText;
  protected readonly slides = [
    'Helmets from Monday',
    'تفتح البوابة الرابعة',
    '🎂 27 years',
    'Canteen',
    'Lift 3',
  ];
  protected readonly buttons: BottomSheetButton[] = [
    { label: 'GROUP.mute', matIcon: 'notifications_off', resultAction: 'mute', toggleState: true },
    { label: 'GLOBAL.DELETE', matIcon: 'delete', iconColor: 'warn', resultAction: 'delete' },
  ];
}
