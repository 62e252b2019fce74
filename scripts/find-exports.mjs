import { Linter } from 'eslint';

/** The names that a built module exports. Each must keep its first value, which is all that others get to see. */
export function findExports(code) {
  const names = [];
  const rule = {
    create: ({ report, sourceCode }) => ({
      ExportSpecifier(node) {
        names.push(node.exported.name);
        const { references } = sourceCode.getScope(node).set.get(node.local.name);
        const change = references.find((reference) => reference.isWrite() && !reference.init);
        if (change) {
          const [start] = change.identifier.range;
          report({ node, message: code.slice(start, start + 100) });
        }
      },
    }),
  };
  const [fault] = new Linter().verify(code, {
    plugins: { build: { rules: { rule } } },
    rules: { 'build/rule': 'error' },
  });
  if (fault?.fatal) {
    throw new Error(`The exports cannot be found, for the code is not understood: ${fault.message}`);
  } else if (fault) {
    throw new Error(`Lazy files would not see that this export changes: ${fault.message}…`);
  }
  return names;
}
