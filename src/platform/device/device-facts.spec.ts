import { deviceFacts } from './device-facts';

const webKit = 'AppleWebKit/537.36 (KHTML, like Gecko)';

describe('deviceFacts', () => {
  it.each([
    [
      `Mozilla/5.0 (Windows NT 10.0; Win64; x64) ${webKit} Chrome/131.0.0.0 Safari/537.36 Edg/131.0.2903.86`,
      {
        browser: 'MS-Edge-Chromium',
        browserVersion: '131.0.2903.86',
        os: 'Windows',
        osVersion: '10.0',
        isPhone: false,
      },
    ],
    [
      `Mozilla/5.0 (Linux; Android 14; SM-S918B) ${webKit} SamsungBrowser/27.0 Chrome/125.0.0.0 Mobile Safari/537.36`,
      { browser: 'Samsung Browser', os: 'Android', osVersion: '14', device: 'SM-S918B', isPhone: true },
    ],
    [
      'Mozilla/5.0 (iPhone; CPU iPhone OS 18_1 like Mac OS X) AppleWebKit/605.1.15 (KHTML, like Gecko) Version/18.1 Mobile/15E148 Safari/604.1',
      { browser: 'Safari', browserVersion: '18.1', os: 'iOS', osVersion: '18.1', device: 'iPhone' },
    ],
    [
      'Mozilla/5.0 (iPad; CPU OS 17_4 like Mac OS X) AppleWebKit/605.1.15 (KHTML, like Gecko) Version/17.4 Mobile/15E148 Safari/604.1',
      { os: 'iOS', osVersion: '17.4', device: 'iPad', isPhone: false },
    ],
    [
      'Mozilla/5.0 (Macintosh; Intel Mac OS X 10.15; rv:133.0) Gecko/20100101 Firefox/133.0',
      { browser: 'Firefox', browserVersion: '133.0', os: 'Mac', osVersion: '10.15' },
    ],
    ['curl/8', { browser: 'Unknown', os: 'Unknown', device: 'Unknown' }],
  ])('reads %s', (userAgent, facts) => {
    expect(deviceFacts(userAgent)).toMatchObject(facts);
  });
});
