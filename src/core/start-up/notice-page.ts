let shown: HTMLElement | undefined;

/** Covers the page, in place of an earlier notice. Needs nothing of the app but its style sheet. */
export function coverPage(): HTMLElement {
  const page = document.createElement('div');
  page.className = 'notice';
  page.setAttribute('role', 'alert');
  shown?.remove();
  shown = page;
  // The keyboard must not reach what is covered. Every notice ends with another page.
  Array.from(document.body.children, (each) => each.toggleAttribute('inert', true));
  document.body.append(page);
  return page;
}

/** Writes a sentence on a cover and, where there is one, a way on. */
export function writeNotice(
  page: HTMLElement,
  text: string,
  wayOn?: { label: string; go: () => void },
): void {
  const message = document.createElement('p');
  message.textContent = text;
  page.append(message);
  if (wayOn) {
    const button = document.createElement('button');
    button.className = 'btn primary large';
    button.textContent = wayOn.label;
    button.addEventListener('click', wayOn.go);
    page.append(button);
    button.focus();
  }
}

/** Texts for a page that could not load its table. */
export const textsAtHand = {
  message: 'Something went wrong, please try again',
  button: 'Try again',
};
