import { ChangeDetectionStrategy, Component, input, linkedSignal, output, viewChild } from '@angular/core';
import { type Text } from '@kavo/translations/text-key';
import { PickerFieldComponent } from './picker-field.component';
import { TimeOptionsComponent } from './time-options.component';

/** A time of day on the 24-hour clock: "09:30", or "" for none. */
@Component({
  selector: 'kavo-time-picker',
  imports: [PickerFieldComponent, TimeOptionsComponent],
  template: `
    <kavo-picker-field
      #field
      icon="schedule"
      [label]="label()"
      [text]="selected()"
      [disabled]="disabled()"
      [invalid]="!valid()"
      [appearance]="appearance()"
      (clickedBeside)="options()?.keepPicked()"
    >
      <ng-template>
        <kavo-time-options
          [time]="selected()"
          (done)="choose($event); field.close()"
          (resetted)="timeReseted.emit(); field.close()"
        />
      </ng-template>
    </kavo-picker-field>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TimePickerComponent {
  readonly time = input('00:00');
  readonly label = input<Text>('FORM.time.label');
  readonly valid = input(true);
  readonly disabled = input(false);
  readonly appearance = input<'outline' | 'fill'>('outline');
  readonly timeChange = output<string>();
  /** What a reset time is, its caller knows. */
  readonly timeReseted = output<void>();

  protected readonly selected = linkedSignal(this.time);
  protected readonly options = viewChild(TimeOptionsComponent);

  protected choose(time: string): void {
    this.selected.set(time);
    this.timeChange.emit(time);
  }
}
