/*
 * Shows the fields of a design system made of custom elements at work in one Angular reactive
 * form. The constructor starts the loading, and the form is rendered once designSystem.isLoaded()
 * turns true. From then on ElementFieldDirective carries values between the form's controls and
 * their elements, in both directions. Saving puts form.value into a signal that is printed as JSON
 * below the buttons, while the photo travels beside the form in a signal of its own.
 */
import { JsonPipe } from '@angular/common';
import { ChangeDetectionStrategy, Component, CUSTOM_ELEMENTS_SCHEMA, inject, signal } from '@angular/core';
import { FormBuilder, ReactiveFormsModule, Validators } from '@angular/forms';
import { DesignSystemService } from '@kavo/ui/design-system/design-system.service';
import { ElementFieldDirective } from './element-field.directive';
import { ExampleComponent } from './example.component';

/**
 * The source for findTowns, which uses each name both as the id and as the label of a suggestion.
 */
const TOWNS = ['Aachen', 'Berlin', 'Bern', 'Bremen'];

@Component({
  selector: 'kavo-design-system-examples',
  imports: [ElementFieldDirective, ExampleComponent, JsonPipe, ReactiveFormsModule],
  template: `
    <kavo-example name="A form of the design system" [attr.aria-busy]="!designSystem.isLoaded()">
      @if (designSystem.isLoaded()) {
        <form [formGroup]="form" (submit)="$event.preventDefault(); saved.set(form.value)">
          <vorno-form-group>
            <vorno-form-control
              label="Name"
              [errorMessage]="isNameMissing() ? 'Say who you are' : undefined"
              [invalid]="isNameMissing()"
            >
              <vorno-text-input kavoElementField clearable formControlName="name" />
            </vorno-form-control>
            <vorno-form-control label="Weight">
              <vorno-text-input kavoElementField formControlName="weight" suffix-label="kg" type="number" />
            </vorno-form-control>
            <vorno-form-control label="Remarks">
              <vorno-text-input kavoElementField formControlName="remarks" rows="3" />
            </vorno-form-control>
            <vorno-form-control label="Gate">
              <vorno-select kavoElementField formControlName="gate">
                @for (gate of gates; track gate) {
                  <vorno-option-list-item [label]="'Gate ' + gate" [value]="gate" />
                }
              </vorno-select>
            </vorno-form-control>
            <vorno-form-control label="Days">
              <vorno-select kavoElementField formControlName="days" multi-select>
                @for (day of ['Monday', 'Tuesday', 'Friday']; track day) {
                  <vorno-option-list-item [label]="day" [value]="day" />
                }
              </vorno-select>
            </vorno-form-control>
            <vorno-form-control label="Town">
              <vorno-autocomplete kavoElementField formControlName="town" [generateSuggestions]="findTowns" />
            </vorno-form-control>
            <vorno-form-control label="First day">
              <vorno-date-input kavoElementField formControlName="firstDay" />
            </vorno-form-control>
            <vorno-checkbox kavoElementField formControlName="gloves" label="Gloves" />
            <vorno-switch kavoElementField formControlName="sound" label="Sound" />
            <vorno-radio-group kavoElementField aria-label="Shift" formControlName="shift">
              @for (shift of ['Early', 'Late']; track shift) {
                <vorno-radio input-name="shift" [label]="shift" [value]="shift" />
              }
            </vorno-radio-group>
            <vorno-option-list kavoElementField formControlName="tools" label="Tools" multi-select>
              @for (tool of ['Forklift', 'Ladder']; track tool) {
                <vorno-option-list-item [label]="tool" [value]="tool" />
              }
            </vorno-option-list>
            <vorno-search kavoElementField formControlName="colleague" label="Colleague" />
            <vorno-file-uploader label="Photo" (valueChange)="photo.set($any($event).detail[0]?.name)" />
          </vorno-form-group>
          <p>
            <button type="submit" class="btn primary">Save</button>
            <button type="button" class="btn quiet" (click)="form.reset(example)">Fill in</button>
            <button type="button" class="btn quiet" (click)="form.reset()">Empty</button>
          </p>
          <output aria-label="Saved">{{ saved() | json }} {{ photo() }}</output>
        </form>
      }
    </kavo-example>
  `,
  schemas: [CUSTOM_ELEMENTS_SCHEMA],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class DesignSystemExamples {
  protected readonly designSystem = inject(DesignSystemService);
  protected readonly gates = ['1', '2', '4'];
  /**
   * Handed to form.reset by "Fill in", so its keys have to match those of the controls below. The
   * weight is a string here, and gate is a list although its select has no multi-select; the '4'
   * in it is one of the option values from gates.
   */
  protected readonly example = {
    name: 'Ada',
    weight: '12',
    remarks: 'Two pallets',
    gate: ['4'],
    days: ['Friday', 'Monday'],
    town: 'Bern',
    firstDay: '2024-03-05',
    gloves: true,
    sound: true,
    shift: 'Late',
    tools: ['Ladder'],
    colleague: 'Ben',
  };
  /**
   * FormBuilder reads an array as the value first and validators after it, hence the doubled
   * brackets: [[]] starts with an empty list, while a bare [] would start without a value. The
   * controls are nullable, so "Empty" sets them to null and not back to these first values; the
   * directive then gives the elements false or undefined.
   */
  protected readonly form = inject(FormBuilder).group({
    name: ['', Validators.required],
    weight: '',
    remarks: '',
    gate: [[] as string[]],
    days: [[] as string[]],
    town: '',
    firstDay: '',
    gloves: false,
    sound: false,
    shift: '',
    tools: [[] as string[]],
    colleague: '',
  });
  /**
   * Undefined until the first submit, for which the json pipe prints nothing. Afterwards it keeps
   * the values of the last submit while the fields go on changing.
   */
  protected readonly saved = signal<unknown>(undefined);
  /**
   * The uploader has no formControlName, so neither "Fill in" nor "Empty" touches this. An empty
   * list of files gives undefined through the ?. after detail[0].
   */
  protected readonly photo = signal<string | undefined>(undefined);

  constructor() {
    // Not awaited, because the template follows isLoaded() and sets aria-busy until it is true.
    void this.designSystem.load();
  }

  /**
   * Bound as a property, so that the autocomplete gets the function itself. The match is
   * case-sensitive and starts at the first letter: 'Ber' gives Berlin and Bern, 'ber' gives an
   * empty list, and a call without text gives all four.
   */
  protected readonly findTowns = (text = '') =>
    Promise.resolve(TOWNS.filter((town) => town.startsWith(text)).map((label) => ({ id: label, label })));

  /**
   * Waits for touched, so that a fresh form doesn't complain at once. Touched comes from the
   * focusout that the directive reports, and a reset clears it: after "Empty" the message is gone
   * although the name is invalid.
   */
  protected isNameMissing(): boolean {
    const { name } = this.form.controls;
    return name.touched && name.invalid;
  }
}
