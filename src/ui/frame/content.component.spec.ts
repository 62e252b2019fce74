import { TestBed } from '@angular/core/testing';
import { ContentComponent } from './content.component';

describe('when the keyboard of a phone makes the window lower', () => {
  beforeEach(() => vi.useFakeTimers());
  afterEach(() => vi.useRealTimers());

  it.each([
    { what: 'the end one has scrolled to stays in view', hasScrolled: true, field: 'below', isAtEnd: true },
    { what: 'a field in what scrolls stays where it is', hasScrolled: true, field: 'inside', isAtEnd: false },
    { what: 'what one answers below a short list stays in view', field: 'below', isAtEnd: true },
    { what: 'nothing moves that has no composer below it', field: 'elsewhere', isAtEnd: false },
  ])('$what', ({ hasScrolled, field, isAtEnd }) => {
    const fixture = TestBed.createComponent(ContentComponent);
    fixture.detectChanges();
    const { element } = fixture.componentInstance;
    const size = { clientHeight: 600, scrollHeight: 600, scrollTop: 0 };
    for (const name of Object.keys(size) as (keyof typeof size)[]) {
      Object.defineProperty(element, name, { get: () => size[name], set: (value) => (size[name] = value) });
    }
    if (field === 'below') {
      fixture.componentInstance.footerInputElementChanged(65);
    }
    if (hasScrolled) {
      element.dispatchEvent(new Event('scroll'));
    }
    vi.runAllTimers();

    const input = document.createElement('div');
    input.setAttribute('contenteditable', 'true');
    input.tabIndex = 0;
    (field === 'inside' ? element : document.body).append(input);
    input.focus();
    size.clientHeight = 300;
    window.dispatchEvent(new Event('resize'));
    vi.runAllTimers();
    expect(size.scrollTop > 0).toBe(isAtEnd);
    input.remove();
  });
});
