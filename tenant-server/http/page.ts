/*
 * Renders complete HTML answers in one layout with the style sheet inlined, and supplies the
 * escaping that callers apply to foreign text before they build their markup. The sign-in form
 * uses both: it escapes the typed name itself and hands over the finished form as content.
 */
import { Answer } from './answer';

const style = `
  :root { color-scheme: light dark; font: 16px/1.5 system-ui, sans-serif; }
  body { display: grid; grid-template-columns: minmax(0, 1fr); place-items: center; min-height: 100vh; margin: 0; background: light-dark(#eef2f6, #10161d); }
  main { box-sizing: border-box; width: min(24rem, 100%); padding: 2rem; border-radius: 0.75rem; background: light-dark(#fff, #1b242e); }
  img { max-width: 100%; height: 3rem; object-fit: contain; object-position: 0; }
  h1 { margin: 1rem 0; font-size: 1.5rem; line-height: 1.25; }
  form { display: grid; gap: 1rem; }
  label { display: grid; gap: 0.25rem; font-weight: 600; }
  input, button, .button { box-sizing: border-box; width: 100%; padding: 0.75rem; border-radius: 0.5rem; font: inherit; }
  input { border: 1px solid #7b8a99; font-weight: 400; background: transparent; color: inherit; }
  button, .button { border: 0; background: #0b5c68; color: #fff; font-weight: 600; cursor: pointer; }
  .button { display: block; text-align: center; text-decoration: none; }
  :focus-visible { outline: 3px solid #4f8fcf; outline-offset: 2px; }
  [role='alert'] { margin: 0; color: light-dark(#b3261e, #ffb4ab); }
`;

/** A plain page of the company. The content is markup: text from outside goes through `escapeText` first. */
export function page(title: string, content: string): Answer {
  // The title lands as it is in both the title element and the heading, so it needs the same care
  // as the content. The status is 200 whatever the page says, which is why a refused sign-in
  // arrives as 200 too.
  return new Answer(
    200,
    'text/html',
    `<!doctype html>
<html lang="en">
  <head>
    <meta charset="utf-8" />
    <meta name="viewport" content="width=device-width, initial-scale=1" />
    <title>${title}</title>
    <link rel="icon" href="/assets/theme/icons/favicons/favicon-32x32.png" />
    <style>${style}</style>
  </head>
  <body>
    <main>
      <img src="/assets/theme/logos/logo@2x.png" alt="Acme" />
      <h1>${title}</h1>
      ${content}
    </main>
  </body>
</html>
`,
  );
}

/**
 * Replaces the five characters with numeric references, so "<" becomes "&#60;". Both quotes are
 * among them because the result also goes into quoted attribute values.
 */
export function escapeText(text: string): string {
  return text.replace(/[&<>"']/g, (character) => `&#${character.charCodeAt(0)};`);
}
