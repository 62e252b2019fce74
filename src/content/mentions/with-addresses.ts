/**
 * Word and mail programs also mark parts of a text with elements that lead nowhere, or only up and down in it; phones
 * mark dates and numbers.
 */
const LINK = ['http', 'mailto:', 'file:'].map((start) => `a[href^="${start}" i]`).join();

/** A word, also behind a sign: of "Plan/Menu" two links would become one address. */
const GOES_ON = /^[!-/:-@[-`{-~]*[\p{L}\p{N}\p{S}]/u;

/**
 * The plain text has all lines, spaces and numbers of a list, but not where its links lead: an address takes the place of
 * words that don't say it. They are found behind whatever comes before them in `html`.
 */
export function withAddresses(text: string, html: string): string {
  const { body } = new DOMParser().parseFromString(html, 'text/html');
  // Some browsers name an address that is copied by the title of its page, and Outlook puts each behind its words.
  const known = new Set(text.split(/[\s<>]+/));
  const links = Array.from(body.querySelectorAll<HTMLAnchorElement>(LINK)).filter(
    (link) => hidesAddress(link) && !known.has(link.href),
  );
  if (!links.length) {
    return text;
  }
  links.forEach((link) => link.replaceChildren(link.textContent));
  const letters = lettersOf(text);
  const places = Array.from(text.matchAll(/\S/g), ({ index }) => index);
  const parts: string[] = [];
  let read = 0;
  let written = 0;
  const nodes = document.createTreeWalker(body, NodeFilter.SHOW_TEXT);
  while (nodes.nextNode()) {
    const { parentElement, textContent } = nodes.currentNode;
    const words = lettersOf(textContent ?? '');
    const start = letters.indexOf(words, read);
    if (words && start >= 0) {
      read = start + words.length;
      const link = links.find((each) => each === parentElement);
      if (link) {
        // Where words are not parted by spaces, they would become part of the address.
        const before = text.slice(written, places[start]).replace(/[\p{L}\p{N}\p{S}]$/u, '$& ');
        written = (places[read - 1] ?? 0) + 1;
        parts.push(before, link.href, GOES_ON.test(text.slice(written)) ? ' ' : '');
      }
    }
  }
  return parts.join('') + text.slice(written);
}

/** "Plan.pdf" does, though its address may end so. */
function hidesAddress(link: HTMLAnchorElement): boolean {
  // Mail programs lead an address that can be read through a check of their own. Others show it shortened.
  if (/^(https?:\/\/|www\.)(?!.*(…|\.\.))\S*[^\s.]$/i.test(link.textContent.trim())) {
    return false;
  }
  const words = withoutFrame(link.textContent.trim());
  const address = link.protocol === 'mailto:' ? link.pathname : (link.getAttribute('href') ?? '');
  return !!words && words !== withoutFrame(address);
}

/** What people write of an address. */
const withoutFrame = (address: string) => address.toLowerCase().replace(/^(https?:\/\/)?(www\.)?|\/$/g, '');

/** Programs break lines in their own ways, and what a page shows in capitals may be written in small letters. */
const lettersOf = (text: string) =>
  text.replace(/\s/g, '').replace(/[^]/g, (letter) => letter.toLowerCase().charAt(0));
