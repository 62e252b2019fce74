import { ChangeDetectionStrategy, Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { provideTranslations } from '@kavo/translations/provide-translations';
import { isToday } from 'date-fns';
import { DialogReference } from '../../dialogs/dialog-reference';
import { DatePickerComponent } from './date-picker.component';

@Component({
  imports: [DatePickerComponent, ReactiveFormsModule],
  template: `<kavo-date-picker [formControl]="control" (dateChange)="changes.push($event)" />`,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
class FormComponent {
  readonly control = new FormControl<Date | null>(new Date(2024, 0, 9));
  readonly changes: Date[] = [];
}

describe('the date picker in a form', () => {
  async function openForm() {
    const fixture = TestBed.createComponent(FormComponent);
    await fixture.whenStable();
    const field: HTMLInputElement = fixture.nativeElement.querySelector('input');
    const pressEscape = () => {
      const event = new KeyboardEvent('keydown', { key: 'Escape', bubbles: true, cancelable: true });
      field.dispatchEvent(event);
      return event;
    };
    return { ...fixture.componentInstance, field, fixture, pressEscape };
  }

  it('keeps its date when the Escape key is meant for the dialog around it', async () => {
    const dialog = { provide: DialogReference, useValue: {} };
    TestBed.configureTestingModule({ providers: [provideTranslations(), dialog] });
    const { changes, pressEscape } = await openForm();
    expect(pressEscape().defaultPrevented).toBe(false);
    expect(changes).toEqual([]);
  });

  it('shows what the form holds and reports only what the user changes', async () => {
    TestBed.configureTestingModule({ providers: [provideTranslations()] });
    const { changes, control, field, fixture, pressEscape } = await openForm();
    expect(field.value).toBe('1/9/2024');

    expect(pressEscape().defaultPrevented).toBe(true);
    expect(isToday(control.value!)).toBe(true);
    expect(changes).toEqual([control.value]);

    control.setValue(null);
    expect(pressEscape().defaultPrevented).toBe(false);
    expect(control.value).toBeNull();
    expect(changes).toHaveLength(1);

    control.disable();
    await fixture.whenStable();
    expect(field.matches(':disabled')).toBe(true);
  });
});
