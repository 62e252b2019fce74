import { completeLink, isProhibitedLink } from './written-link';

describe('a link that somebody wrote', () => {
  it.each([
    ['javascript:alert(1)', true],
    [' \u0001JavaScript:alert(1)', true],
    ['java\nscript:alert(1)', true],
    ['data:text/html,<script>alert(1)</script>', true],
    ['vbscript:msgbox', true],
    ['file:///S:/plan.pdf', true],
    ['\\\\server\\plans', true],
    ['S:\\plan.pdf', true],
    ['https://example.com/?next=javascript:void', false],
    ['mailto:ada@example.com', false],
    ['fleet-app://cars/7', false],
    ['javascript.example.com', false],
  ])('%s is prohibited: %s', (link, isProhibited) => {
    expect(isProhibitedLink(link)).toBe(isProhibited);
  });

  it.each([
    [' www.example.com/shifts ', 'https://www.example.com/shifts'],
    ['example.com:8080/shifts', 'https://example.com:8080/shifts'],
    ['intranet:8080/wiki', 'https://intranet:8080/wiki'],
    ['intranet:80', 'https://intranet:80'],
    ['/pages/canteen.html', `${location.origin}/pages/canteen.html`],
    ['//cdn.example.com/a', `${location.protocol}//cdn.example.com/a`],
    ['http://example.com', 'http://example.com'],
    ['tel:0341550102', 'tel:0341550102'],
    ['tel:112', 'tel:112'],
    ['mailto:ada@example.com', 'mailto:ada@example.com'],
  ])('%s leads to %s', (link, address) => {
    expect(completeLink(link)).toBe(address);
  });
});
