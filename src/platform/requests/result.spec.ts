import { concat, filter, lastValueFrom, map, of, throwError, toArray } from 'rxjs';
import { Result } from './result';

describe('Result', () => {
  const source = concat(
    of(1),
    throwError(() => new Error('gone')),
  );

  it('turns the failure of a stream into its last value', async () => {
    const results = await lastValueFrom(source.pipe(Result.pipe(), toArray()));

    expect(results).toEqual([Result.Success(1), Result.Failure(new Error('gone'))]);
  });

  it('narrows a stream to its successes', async () => {
    const data = source.pipe(
      Result.pipe(),
      filter(Result.isSuccess),
      map((result) => result.data + 1),
      toArray(),
    );

    expect(await lastValueFrom(data)).toEqual([2]);
    expect(Result.isSuccess(undefined)).toBe(false);
  });

  it('lets a failure pass, or ends with a value made from it', async () => {
    const { toResult, toStatic, mapError } = Result.streamOps;

    await expect(lastValueFrom(source.pipe(toResult()))).rejects.toThrow('gone');
    expect(
      await lastValueFrom(
        source.pipe(
          toStatic('sent'),
          mapError((error) => Result.Failure(String(error))),
          toArray(),
        ),
      ),
    ).toEqual([Result.Success('sent'), Result.Failure('Error: gone')]);
  });
});
