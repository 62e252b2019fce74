import { TestBed } from '@angular/core/testing';
import { ContentComponent } from './content.component';

describe('when the window becomes lower, as by the keyboard of a phone', () => {
  beforeEach(() => vi.useFakeTimers());
  afterEach(() => vi.useRealTimers());

  it.each([
    { what: 'the end one has scrolled to stays in view', hasScrolled: true, field: 'below', isAtEnd: true },
    { what: 'a field in what scrolls stays where it is', hasScrolled: true, field: 'inside', isAtEnd: false },
    { what: 'the latest of a short chat stays in view', isPhone: false, field: 'below', isAtEnd: true },
    {
      what: 'on a phone the end of a post that one answers stays in view',
      isPost: true,
      field: 'below',
      isAtEnd: true,
    },
    {
      what: 'on a PC a post stays where it is',
      isPost: true,
      isPhone: false,
      field: 'below',
      isAtEnd: false,
    },
    { what: 'nothing moves that has no composer below it', field: 'elsewhere', isAtEnd: false },
    { what: 'a list that fitted stays at its top', hasScrolled: true, field: 'elsewhere', isAtEnd: false },
  ])('$what', ({ hasScrolled, isPost, isPhone = true, field, isAtEnd }) => {
    vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue(isPhone ? 'Android' : 'Windows');
    const fixture = TestBed.createComponent(ContentComponent);
    fixture.componentRef.setInput('autoScrollToBottom', !isPost);
    fixture.detectChanges();
    const { element } = fixture.componentInstance;
    const size = { clientHeight: 600, scrollHeight: 600 };
    let scrollTop = 0;
    for (const name of Object.keys(size) as (keyof typeof size)[]) {
      Object.defineProperty(element, name, { get: () => size[name] });
    }
    Object.defineProperty(element, 'scrollTop', {
      get: () => scrollTop,
      set: (value: number) => (scrollTop = Math.min(value, size.scrollHeight - size.clientHeight)),
    });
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
    expect(scrollTop > 0).toBe(isAtEnd);
    input.remove();
  });
});
