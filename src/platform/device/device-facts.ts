interface DeviceFacts {
  browser: string;
  browserVersion: string;
  os: string;
  osVersion: string;
  /** The model, where the browser tells it. */
  device: string;
  isPhone: boolean;
}

/** The first that fits counts: most browsers also name those that they descend from. */
const browsers: [name: string, pattern: RegExp][] = [
  ['Samsung Browser', /SamsungBrowser\/([\d.]+)/],
  ['MS-Edge-Chromium', /Edg(?:A|iOS)?\/([\d.]+)/],
  ['Opera', /OPR\/([\d.]+)/],
  ['Firefox', /(?:Firefox|FxiOS)\/([\d.]+)/],
  ['Chrome', /(?:Chrome|CriOS)\/([\d.]+)/],
  ['Safari', /Version\/([\d.]+).*Safari/],
];

const systems: [name: string, pattern: RegExp][] = [
  ['Windows', /Windows NT ([\d.]+)/],
  ['Android', /Android ([\d.]+)/],
  ['iOS', /(?:iPhone|CPU) OS ([\d_]+)/],
  ['Chrome-OS', /CrOS \S+ ([\d.]+)/],
  ['Mac', /Mac OS X ([\d_.]+)/],
  ['Linux', /Linux/],
];

/** What the browser says of itself and of the machine it runs on. */
export function deviceFacts(userAgent = navigator.userAgent): DeviceFacts {
  const [browser, browserVersion] = find(browsers, userAgent);
  const [os, osVersion] = find(systems, userAgent);
  const model = /Android [\d.]+; ([^;)]+)|(iPhone|iPad|Macintosh)/.exec(userAgent);
  return {
    ...{ browser, browserVersion, os, osVersion },
    device: model?.[1] ?? model?.[2] ?? 'Unknown',
    isPhone: /Mobi/.test(userAgent) && !/iPad/.test(userAgent),
  };
}

function find(known: [string, RegExp][], userAgent: string): [name: string, version: string] {
  for (const [name, pattern] of known) {
    const match = pattern.exec(userAgent);
    if (match) {
      return [name, (match[1] ?? '').replaceAll('_', '.')];
    }
  }
  return ['Unknown', ''];
}
