import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { ThemeService } from './theme.service';

describe('ThemeService', () => {
  const { style } = document.documentElement;
  const colorsOf = (group: string) =>
    ['', '-text', '-text-light', '-contrast'].map((part) =>
      style.getPropertyValue(`--theme-color-${group}${part}`),
    );

  it('fills gaps of the theme from the group’s own colour, and leaves the defaults without one', () => {
    ThemeService.handleConfigJSON({});
    expect(style).toHaveLength(0);

    ThemeService.handleConfigJSON({
      colors: {
        primary: { default: '', top: '#112233' },
        secondary: { default: '#000001', top: '#000002', text: '#0a0b0c', contrast: '#000004' },
      },
    });
    expect(colorsOf('primary')).toEqual(['#112233', '#112233', 'rgba(17, 34, 51, 0.26)', '#FFFFFF']);
    expect(colorsOf('secondary')).toEqual(['#000001', '#0a0b0c', 'rgba(10, 11, 12, 0.26)', '#000004']);
  });

  it.each([null, 'null', 'dark', '{"colors":{"primary":{"top":1}}}'])(
    'starts without colours, kept as %s, and takes late ones',
    async (kept) => {
      vi.useFakeTimers();
      localStorage.clear();
      if (kept) {
        localStorage.setItem('theme', kept);
      }
      TestBed.configureTestingModule({ providers: [provideHttpClient(), provideHttpClientTesting()] });
      const start = TestBed.inject(ThemeService).initTheme();
      await vi.advanceTimersByTimeAsync(2000);
      await start;
      const colors = { primary: { top: '#445566' }, secondary: {} };
      TestBed.inject(HttpTestingController).expectOne('/assets/theme/config.json').flush({ colors });
      vi.useRealTimers();
      await vi.waitFor(() => expect(localStorage.getItem('theme')).toBe(JSON.stringify({ colors })));
      expect(colorsOf('primary')[0]).toBe('#445566');
    },
  );

  it('is light on paper', () => {
    TestBed.configureTestingModule({ providers: [provideHttpClient(), provideHttpClientTesting()] });
    TestBed.inject(ThemeService).toggleDarkTheme();
    const isDark = () => document.documentElement.classList.contains('dark-theme');
    dispatchEvent(new Event('beforeprint'));
    expect(isDark()).toBe(false);
    dispatchEvent(new Event('afterprint'));
    expect(isDark()).toBe(true);
  });
});
