import { TestBed } from '@angular/core/testing';
import { provideEffects } from '@ngrx/effects';
import { provideStore } from '@ngrx/store';
import { LayoutFacade } from './layout.facade';
import { provideLayoutStore } from './provide-layout-store';
import { viewStateOf } from './view-state';

describe('the layout', () => {
  it.each([
    // window, menu open → index, detail, room for the menu
    [768, false, 320, 384, false],
    [1023, false, 320, 639, false],
    [1024, false, 420, 540, false],
    [1199, true, 320, 495, false],
    [1300, false, 420, 816, true],
    [1300, true, 320, 596, true],
    [1440, true, 420, 536, true],
  ])('at %i px, menu open: %s', (width, isMenuOpen, indexWidth, detailWidth, menuSidenavEnabled) => {
    const view = { mode: 'split', indexWidth, detailWidth, menuSidenavEnabled };
    expect(viewStateOf(width, isMenuOpen, false)).toMatchObject(view);
  });

  it('is one pane in narrow windows and on every phone and tablet', () => {
    expect(viewStateOf(767, false, false)).toEqual({ mode: 'single', width: 767 });
    expect(viewStateOf(1366, true, true)).toEqual({ mode: 'single', width: 1366 });
  });

  it('closes the menu when the window becomes too narrow for it', async () => {
    const resizeTo = async (width: number) => {
      vi.stubGlobal('innerWidth', width);
      dispatchEvent(new Event('resize'));
      await new Promise((resolve) => setTimeout(resolve, 270));
    };
    TestBed.configureTestingModule({ providers: [provideStore(), provideEffects(), provideLayoutStore()] });
    const layout = TestBed.inject(LayoutFacade);
    const states: boolean[] = [];
    layout.getMenuSidenavOpenedState().subscribe((isOpen) => states.push(isOpen));
    await resizeTo(1300);
    layout.toggleMenuSidenav();
    expect(document.documentElement.style.getPropertyValue('--index-width')).toBe('320px');
    await resizeTo(700);
    await resizeTo(1300);
    expect(states).toEqual([false, true, false]);
    expect(document.documentElement.style.getPropertyValue('--detail-width')).toBe('816px');
  });
});
