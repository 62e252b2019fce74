import { FormControl, FormGroup } from '@angular/forms';
import { getSpecialCharacters, passwordEqualityValidator, validatorsOf } from './password-rules';

const strict = {
  minimum_length: 8,
  uppercase_required: true,
  lowercase_required: true,
  digit_required: true,
  special_character_required: true,
};

it.each<[string, string[]]>([
  ['abc', ['minlength', 'uppercase', 'special', 'digit']],
  ['ABCDEFG1!', ['lowercase']],
  // Neither other letters and digits nor these signs count.
  ['Äbcdefg1!', ['uppercase']],
  ['Abcdefg٣!', ['digit']],
  ['Abcdef1-.,;=\\` ', ['special']],
  ...getSpecialCharacters().map((character) => [`Abcdef1${character}`, []] as [string, string[]]),
])('"%s" lacks %j', (password, errors) => {
  const control = new FormControl(password, validatorsOf(strict));
  expect(Object.keys(control.errors ?? {}).sort()).toEqual(errors.sort());
});

it('marks a repetition that differs, until it no longer does', () => {
  const confirm = new FormControl('');
  const group = new FormGroup(
    { new: new FormControl('one'), confirm },
    { validators: passwordEqualityValidator },
  );
  expect([group.valid, confirm.errors]).toEqual([false, { notEqual: true }]);
  confirm.setValue('one');
  expect([group.valid, confirm.errors]).toEqual([true, null]);
});
