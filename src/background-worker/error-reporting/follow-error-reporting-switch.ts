let stopErrorReporting: (() => Promise<void>) | undefined;

/** Starts error reporting, anew with each release, or stops it. A build without an address does not even hold it. */
export async function followErrorReportingSwitch(isEnabled: boolean, release: string): Promise<void> {
  // Every page says at its start what holds; two reporting clients at a time would mix their states.
  await stopErrorReporting?.();
  stopErrorReporting = undefined;
  if (ERROR_REPORTS_ADDRESS && isEnabled) {
    const { startErrorReporting } = await import('./start-error-reporting');
    stopErrorReporting = startErrorReporting(ERROR_REPORTS_ADDRESS, release);
  }
}
