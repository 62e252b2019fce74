/** How the next matching requests are answered in place of the real answer. */
export type Fault = {
  /** Absent: any. */
  method?: string;
  /** The beginning of the path. */
  path: string;
  times?: number;
} & Mishap;

/** What becomes of one request. */
export type Mishap = {
  /** 0 cuts the connection. Absent: the real answer comes, after the delay. */
  status?: number;
  body?: unknown;
  /** In milliseconds. */
  delay?: number;
  /** What is asked for is done at once; only the answer is late, another one or lost. */
  isDone?: boolean;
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
