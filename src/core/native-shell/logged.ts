/** Failures of the shell that nobody can do anything about. */
export async function logged<Result>(name: string, call: () => Promise<Result>): Promise<Result | undefined> {
  try {
    return await call();
  } catch (error) {
    console.error(`[${name}]`, error);
    return undefined;
  }
}
