import { CallbackStorage } from './callback-storage';

/** What the identity server wrote into the page's address. Only an answer to an attempt of this browser is valid. */
export interface LoginAnswer extends Partial<Record<string, string | true>> {
  code?: string;
  state?: string;
  valid?: true;
  newUrl?: string;
}

export class CallbackParser {
  constructor(private readonly config: { redirectUri: string }) {}

  redirectUri(): string {
    return this.config.redirectUri || location.href;
  }

  static parseCallback(address: string, redirectUri: string): LoginAnswer | undefined {
    if (!address.includes(redirectUri)) {
      return undefined;
    }
    const answer: LoginAnswer = CallbackParser.parseUrlParamsToObject(address);
    delete answer.valid;
    return answer.state && CallbackStorage.get(answer.state)
      ? { ...answer, valid: true, newUrl: address.split('#', 1)[0] }
      : answer;
  }

  static parseUrlParamsToObject(address: string): Record<string, string> {
    const parameters = address.slice(address.indexOf('#') + 1).split('&');
    return Object.fromEntries(
      parameters.map((pair) => {
        const [name = ''] = pair.split('=', 1);
        return [name, pair.slice(name.length + 1)];
      }),
    );
  }
}
