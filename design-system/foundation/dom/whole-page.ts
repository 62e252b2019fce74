/**
 * The elements wait for it: what a page still sends would come to lie beside what an element has already drawn around the rest. Only
 * scripts with `async` run that early.
 */
export default async function wholePage(): Promise<void> {
  if (document.readyState === 'loading') {
    await new Promise((resolve) => document.addEventListener('DOMContentLoaded', resolve, { once: true }));
  }
}
