import { SignOut } from './sign-out';

it('cleans up again before another try: the network may have been away', async () => {
  vi.spyOn(console, 'error').mockReturnValue();
  vi.stubGlobal('fetch', () => Promise.reject(new TypeError('Failed to fetch')));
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
  vi.unstubAllGlobals();
});
