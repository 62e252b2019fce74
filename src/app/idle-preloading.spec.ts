import { lastValueFrom, throwError } from 'rxjs';
import { IdlePreloading } from './idle-preloading';

describe('IdlePreloading', () => {
  it('keeps it to itself when an area cannot be fetched: nobody has asked for it yet', async () => {
    const load = vi.fn(() => throwError(() => new TypeError('Failed to fetch dynamically imported module')));
    const preloading = new IdlePreloading().preload({}, load);
    await expect(lastValueFrom(preloading, { defaultValue: 'nothing' })).resolves.toBe('nothing');
    expect(load).toHaveBeenCalledOnce();
  });

  it('leaves alone what only some people may see', async () => {
    const load = vi.fn(() => throwError(() => new Error()));
    const preloading = new IdlePreloading().preload({ canMatch: [] }, load);
    await lastValueFrom(preloading, { defaultValue: undefined });
    expect(load).not.toHaveBeenCalled();
  });
});
