import { NgTemplateOutlet } from '@angular/common';
import { ChangeDetectionStrategy, Component, input, linkedSignal } from '@angular/core';
import { isChrome } from '@kavo/platform/device/platform-flags';
import { IconComponent } from '../../icon/icon.component';
import { UserAvatarComponent } from '../../people/user-avatar.component';
import { type ChipConfig } from './chip-config';
import { ChipStylingPipe } from './chip-styling.pipe';

/** Chips to choose one from, or that only say something. */
@Component({
  selector: 'kavo-chip-list',
  imports: [ChipStylingPipe, IconComponent, NgTemplateOutlet, UserAvatarComponent],
  template: `
    @for (chip of chipsConfig(); track $index) {
      @if (chip.callback) {
        <button
          type="button"
          class="chip"
          [class]="chip | chipStyling"
          [attr.aria-pressed]="selected() === $index"
          (click)="onHandleClick($event, chip, $index)"
        >
          <ng-container [ngTemplateOutlet]="content" [ngTemplateOutletContext]="{ $implicit: chip }" />
        </button>
      } @else {
        <span class="chip" [class]="chip | chipStyling" [class.selected]="selected() === $index">
          <ng-container [ngTemplateOutlet]="content" [ngTemplateOutletContext]="{ $implicit: chip }" />
        </span>
      }
    }
    <ng-template #content let-chip>
      @if (chip.user) {
        <kavo-user-avatar size="x-small" [user]="chip.user" />
      }
      @if (chip.matIcon) {
        <kavo-icon class="s" [name]="chip.matIcon" />
      }
      @if (chip.img) {
        <img width="24" [alt]="chip.imgText ?? ''" [src]="chip.img" />
      }
      <span class="cut">{{ chip.text }}</span>
    </ng-template>
  `,
  styleUrl: './chip-list.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ChipListComponent {
  readonly chipsConfig = input<readonly ChipConfig[]>([]);
  /** A click on the selected chip leaves none selected. */
  readonly toggleSelection = input(false);

  protected readonly selected = linkedSignal(() => this.chipsConfig().findIndex((chip) => chip.isSelected));

  protected onHandleClick({ currentTarget }: Event, { callback }: ChipConfig, index: number): void {
    const isSelected = this.selected() === index;
    if (this.toggleSelection()) {
      this.selected.set(isSelected ? -1 : index);
    } else if (isSelected) {
      return;
    } else {
      this.selected.set(index);
      setTimeout(() =>
        (currentTarget as Element | null)?.scrollIntoView({
          block: 'nearest',
          inline: 'center',
          behavior: isChrome ? 'auto' : 'smooth',
        }),
      );
    }
    callback?.();
  }
}
