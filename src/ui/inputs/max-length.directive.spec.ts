import { ChangeDetectionStrategy, Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { MaxLengthDirective } from './max-length.directive';

@Component({
  selector: 'kavo-test',
  imports: [MaxLengthDirective, ReactiveFormsModule],
  template: `<input [formControl]="control" [kavoMaxLength]="5" />`,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
class Host {
  readonly control = new FormControl('');
}

describe('a limited text', () => {
  it.each([
    ['👨‍👩‍👧‍👦👨‍👩‍👧‍👦👨‍👩‍👧‍👦👨‍👩‍👧‍👦', '👨‍👩‍👧‍👦👨‍👩‍👧‍👦👨‍👩‍👧‍👦👨‍👩‍👧‍👦', true],
    ['12345', '12345', false],
    ['1234567', '12345', false],
  ])('%s becomes %s, valid: %s', (typed, kept, isValid) => {
    const fixture = TestBed.createComponent(Host);
    fixture.detectChanges();
    const { control } = fixture.componentInstance;
    control.setValue(typed);
    expect([control.value, control.valid]).toEqual([kept, isValid]);
    expect((fixture.nativeElement as HTMLElement).querySelector('input')?.value).toBe(kept);
  });

  it('loses what is typed into its midst, not its end', () => {
    const fixture = TestBed.createComponent(Host);
    document.body.append(fixture.nativeElement as Node);
    fixture.detectChanges();
    const field = (fixture.nativeElement as HTMLElement).querySelector('input') as HTMLInputElement;
    fixture.componentInstance.control.setValue('gate4');
    field.focus();
    field.setRangeText('my ', 0, 0, 'end');
    field.dispatchEvent(new Event('input'));
    expect([field.value, field.selectionStart]).toEqual(['gate4', 0]);
  });
});
