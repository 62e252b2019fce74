import { type Browser, type CDPSession } from '@playwright/test';

const LONGEST_WAIT = 180_000;

/**
 * A page as people have it. The browser treats those that a test drives in another way: while somebody listens to its
 * console, it reads every script twice.
 */
export class UnwatchedPage {
  private lastId = 0;

  private constructor(
    private readonly devTools: CDPSession,
    private readonly targetId: string,
    private readonly sessionId: string,
  ) {}

  /** Pages with the same store share what they keep between visits. */
  static async open(browser: Browser, browserContextId: string): Promise<UnwatchedPage> {
    const devTools = await browser.newBrowserCDPSession();
    const { targetId } = await devTools.send('Target.createTarget', { url: 'about:blank', browserContextId });
    const { sessionId } = await devTools.send('Target.attachToTarget', { targetId });
    return new UnwatchedPage(devTools, targetId, sessionId);
  }

  async send<T>(method: string, params = {}): Promise<T> {
    const id = ++this.lastId;
    const answer = new Promise<T>((resolve, reject) => {
      const take = ({ message }: { message: string }) => {
        const read = JSON.parse(message) as { id?: number; result: T; error?: { message: string } };
        if (read.id === id) {
          this.devTools.off('Target.receivedMessageFromTarget', take);
          if (read.error) {
            reject(new Error(`${method}: ${read.error.message}`));
          } else {
            resolve(read.result);
          }
        }
      };
      this.devTools.on('Target.receivedMessageFromTarget', take);
    });
    const message = JSON.stringify({ id, method, params });
    await this.devTools.send('Target.sendMessageToTarget', { sessionId: this.sessionId, message });
    return answer;
  }

  /** Waits until the page has such a value. */
  async waitFor<T>(expression: string): Promise<T> {
    const end = Date.now() + LONGEST_WAIT;
    while (Date.now() < end) {
      // A page that is just leaving for the next one cannot tell.
      const answer = await this.send<{ result: { value?: T } }>('Runtime.evaluate', {
        expression,
        returnByValue: true,
      }).catch(() => undefined);
      if (answer?.result.value) {
        return answer.result.value;
      }
      await new Promise((done) => setTimeout(done, 100));
    }
    throw new Error(`No page had ${expression}`);
  }

  async close(): Promise<void> {
    await this.devTools.send('Target.closeTarget', { targetId: this.targetId });
    await this.devTools.detach();
  }
}
