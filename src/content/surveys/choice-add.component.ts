import { ChangeDetectionStrategy, Component, output } from '@angular/core';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { IconComponent } from '@kavo/ui/icon/icon.component';

@Component({
  selector: 'kavo-choice-add',
  imports: [IconComponent, TranslatePipe],
  template: `
    <button type="button" (click)="createNewChoice.emit()">
      <kavo-icon name="add" />{{ 'SURVEY.addChoice' | translate }}
    </button>
  `,
  styles: `
    button {
      display: flex;
      align-items: center;
      gap: 14px;
      width: 100%;
      min-height: 58px;
      padding: 8px 16px;
      border: 1px dashed var(--gray-400);
      border-radius: var(--radius-choice);
      color: var(--text-medium);
      font-weight: 500;
    }

    button:active {
      background: var(--gray-200);
    }

    @media (hover: hover) {
      button:hover {
        background: var(--gray-100);
      }
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ChoiceAddComponent {
  readonly createNewChoice = output();
}
