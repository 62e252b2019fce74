/** How the next matching requests are answered in place of the real answer. */
export type Fault = {
  /** Absent: any. */
  method?: string;
  /** The beginning of the path. */
  path: string;
  /** Absent: the real answer comes, after the delay. */
  status?: number;
  body?: unknown;
  /** In milliseconds. */
  delay?: number;
  times?: number;
};

export function takeFault(faults: Fault[], method: string, path: string): Fault | undefined {
  const fault = faults.find(
    (each) => (each.times ?? 1) > 0 && (each.method ?? method) === method && path.startsWith(each.path),
  );
  if (fault) {
    fault.times = (fault.times ?? 1) - 1;
  }
  return fault;
}
