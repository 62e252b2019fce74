import { ChangeDetectionStrategy, Component } from '@angular/core';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { PlaceholderPictureComponent } from '@kavo/ui/placeholders/placeholder-picture.component';
import { SvgPlaceholderContainerComponent } from '@kavo/ui/placeholders/svg-placeholder-container.component';

/** Stands where a list of tasks would be. */
@Component({
  selector: 'kavo-no-tasks',
  imports: [PlaceholderPictureComponent, SvgPlaceholderContainerComponent, TranslatePipe],
  template: `
    <kavo-svg-placeholder-container [placeholderText]="'TASK.placeholder' | translate">
      <kavo-placeholder-picture picture="tasks" />
    </kavo-svg-placeholder-container>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NoTasksComponent {}
