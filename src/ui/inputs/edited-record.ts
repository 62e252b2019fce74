import { linkedSignal, type WritableSignal } from '@angular/core';
import { keepChanges } from '@kavo/model/changes';
import { deepEqual } from '@kavo/platform/values/deep-equal';

/**
 * What stands in an editor: the record as it is now, live, with what somebody has changed here. `newest` gives the fields
 * that can be changed.
 */
export function editedRecord<T extends object>(newest: () => T): WritableSignal<T> {
  return linkedSignal<T, T>({
    source: newest,
    computation: (now, previous) => (previous ? keepChanges(now, previous.source, previous.value) : now),
    equal: deepEqual,
  });
}
