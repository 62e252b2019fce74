import { booleanAttribute, ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { NgTemplateOutlet } from '@angular/common';
import { IconComponent } from '../icon/icon.component';

/** A notice about a person or a page: `kavoBannerHeader` above `kavoBannerBody`. */
@Component({
  selector: 'kavo-info-banner',
  imports: [IconComponent, NgTemplateOutlet],
  template: `
    @if (clickable()) {
      <button type="button" (click)="clicked.emit()">
        <ng-container [ngTemplateOutlet]="content" />
        <kavo-icon class="way" name="chevron_right" />
      </button>
    } @else {
      <div><ng-container [ngTemplateOutlet]="content" /></div>
    }
    <ng-template #content>
      <span class="texts">
        <b><ng-content select="[kavoBannerHeader]" /></b>
        <ng-content select="[kavoBannerBody]" />
      </span>
    </ng-template>
  `,
  styles: `
    :host {
      display: block;
    }

    :host > * {
      display: flex;
      align-items: center;
      gap: 12px;
      width: 100%;
      padding: 12px var(--inset, 16px);
      background: var(--theme-color-surface-info-default, var(--theme-color-secondary));
      color: var(--theme-color-secondary-contrast);
    }

    .texts {
      flex: 1;
      min-width: 0;
      overflow-wrap: anywhere;
      hyphens: auto;
    }

    b {
      display: block;
      font: var(--font-strong);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class InfoBannerComponent {
  readonly clickable = input(false, { transform: booleanAttribute });
  readonly clicked = output();
}
