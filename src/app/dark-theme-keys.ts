import { DestroyRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ThemeService } from '@kavo/core/theme/theme.service';
import { fromEvent, scan } from 'rxjs';

const SEQUENCE = [
  'ArrowUp',
  'ArrowUp',
  'ArrowDown',
  'ArrowDown',
  'ArrowLeft',
  'ArrowRight',
  'ArrowLeft',
  'ArrowRight',
  'b',
  'a',
];

/** Whoever knows the keys may switch the dark theme from anywhere. */
export function listenForDarkThemeKeys(): void {
  const theme = inject(ThemeService);
  fromEvent<KeyboardEvent>(document, 'keydown')
    .pipe(
      scan((keys: string[], { key }) => [...keys, key].slice(-SEQUENCE.length), []),
      takeUntilDestroyed(inject(DestroyRef)),
    )
    .subscribe((keys) => {
      if (keys.join() === SEQUENCE.join()) {
        theme.toggleDarkTheme();
      }
    });
}
