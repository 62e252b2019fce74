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
});
