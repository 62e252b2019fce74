type Appointment = { time: number; action: () => void };

/** `setTimeout` takes no more than 24 days. */
const LONGEST_WAIT = 24 * 60 * 60 * 1000;

/** The company's time. It passes like any other, and tests can move it forward. */
export class Clock {
  /** How far it was moved, in milliseconds. */
  private ahead = 0;
  /** The earliest first; of the same time, the one that was made first. */
  private appointments: Appointment[] = [];
  private lastTimestamp = 0;
  private timer?: NodeJS.Timeout;
  private isStopped = false;

  now(): Date {
    return new Date(Date.now() + this.ahead);
  }

  /** Now, as records hold it; never the same twice, so that what is sorted by time has one order. */
  timestamp(): string {
    this.lastTimestamp = Math.max(this.now().getTime(), this.lastTimestamp + 1);
    return new Date(this.lastTimestamp).toISOString();
  }

  /** Does something when its time has come; at the earliest after the running request. Returns how to call it off. */
  at(date: Date | string, action: () => void): () => void {
    const appointment = { time: new Date(date).getTime(), action };
    if (!this.isStopped) {
      this.appointments = [...this.appointments, appointment].sort((one, other) => one.time - other.time);
      this.wait();
    }
    return () => {
      this.appointments = this.appointments.filter((each) => each !== appointment);
    };
  }

  /** What comes due on the way happens in its order, each thing at its own time. */
  forward(milliseconds: number): void {
    const ahead = this.ahead + milliseconds;
    this.keepAppointments(ahead);
    this.ahead = ahead;
    this.wait();
  }

  stop(): void {
    this.isStopped = true;
    this.appointments = [];
    clearTimeout(this.timer);
  }

  private keepAppointments(ahead: number): void {
    for (let next = this.appointments[0]; next; next = this.appointments[0]) {
      if (next.time > Date.now() + ahead) {
        return;
      }
      this.appointments.shift();
      this.ahead = Math.max(this.ahead, next.time - Date.now());
      try {
        next.action();
      } catch (error) {
        // The others still have to happen.
        console.error(error);
      }
    }
  }

  private wait(): void {
    clearTimeout(this.timer);
    const [next] = this.appointments;
    if (next) {
      const wait = Math.max(0, next.time - this.now().getTime());
      this.timer = setTimeout(
        () => {
          this.keepAppointments(this.ahead);
          this.wait();
        },
        Math.min(wait, LONGEST_WAIT),
      ).unref();
    }
  }
}
