import { SignOut } from './sign-out';

afterEach(() => vi.unstubAllGlobals());

it.each([
  ['the network is away', () => Promise.reject(new TypeError('Failed to fetch'))],
  [
    'a gateway shows its own login',
    () => Promise.resolve(new Response('<h1>Welcome</h1>', { headers: { 'content-type': 'text/html' } })),
  ],
])('signs nobody out while %s, and cleans up again before another try', async (_, answer) => {
  vi.spyOn(console, 'error').mockReturnValue();
  vi.stubGlobal('fetch', answer);
  const cleanUp = vi.fn().mockResolvedValue(undefined);
  void new SignOut({
    logoutUrl: '/logout',
    clientId: 'frontend',
    refreshToken: () => Promise.resolve('token'),
    cleanUp,
  }).byUser();

  const again = await vi.waitFor(() => {
    const button = document.querySelector('button');
    expect(button).not.toBeNull();
    return button!;
  });
  expect(cleanUp).toHaveBeenCalledTimes(1);
  again.click();
  await vi.waitFor(() => expect(cleanUp).toHaveBeenCalledTimes(2));
});
