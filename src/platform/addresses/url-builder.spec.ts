import { UrlBuilder } from './url-builder';

describe('UrlBuilder', () => {
  it.each([
    ['/media/a/b?x=1', UrlBuilder.new().withDomain('/media//').withPath('a/b?x=1')],
    ['/a/b', UrlBuilder.new().withPath('a').withPath('//b')],
    [
      '/media/groups/abc.jpg?width=3&height=2',
      UrlBuilder.new()
        .withDomain('/media')
        .withParams({ width: 1, height: 2 })
        .withPath('groups/abc')
        .withFileExtension('.jpg')
        .withParams({ width: 3 }),
    ],
    ['/a?token=YWI=&c=', UrlBuilder.new().withPath('/a?token=YWI=&b=2&c').removeParams('b')],
    ['/a?y=', UrlBuilder.new().withPath('a').withParams({ x: null, y: undefined })],
    ['/a', UrlBuilder.new().withDomain(undefined).withPath('a').withParams({ x: null })],
  ])('builds %s', (address, builder) => {
    expect(builder.build()).toBe(address);
  });

  it.each([
    ['a=1&b=%C3%BC==&a=2&c', { a: '2', b: '%C3%BC==', c: '' }],
    ['', ''],
    [undefined, undefined],
  ])('parses the query %j', (query, params) => {
    expect(UrlBuilder.parseQueryParams(query)).toEqual(params);
  });
});
