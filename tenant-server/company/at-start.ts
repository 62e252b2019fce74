/** What is there when the company starts: the demo data, or with `DEMO_EMPTY=1` as little as every company begins with. */
export function atStart<Entry>(demoData: readonly Entry[], least: readonly Entry[] = []): Entry[] {
  return [...(process.env['DEMO_EMPTY'] === '1' ? least : demoData)];
}
