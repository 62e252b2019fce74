import { CallbackStorage } from './callback-storage';
import { getKeptHistoryEntry } from './history-entry';

/** What the identity server wrote into the page's address. Only an answer to an attempt of this browser is valid. */
export interface LoginAnswer extends Partial<Record<string, string | true>> {
  code?: string;
  state?: string;
  error?: string;
  valid?: true;
  newUrl?: string;
}

export const CallbackParser = {
  parseCallback(address: string, redirectUri: string): LoginAnswer | undefined {
    // The answer comes behind the "#"; what the app's own addresses hold before it is no business of the login's.
    if (!address.includes(redirectUri) || !address.includes('#')) {
      return undefined;
    }
    const answer: LoginAnswer = CallbackParser.parseUrlParamsToObject(address);
    delete answer.valid;
    if (!answer.state && !answer.code && !answer.error) {
      return undefined;
    }
    return answer.state && CallbackStorage.get(answer.state)
      ? { ...answer, valid: true, newUrl: address.split('#', 1)[0] }
      : answer;
  },

  /** A valid answer leaves the address bar, so that a reload does not meet it again. */
  takeAnswer(redirectUri: string): LoginAnswer | undefined {
    const answer = CallbackParser.parseCallback(location.href, redirectUri);
    if (answer?.valid) {
      history.replaceState(getKeptHistoryEntry(), '', answer.newUrl);
    }
    return answer;
  },

  parseUrlParamsToObject(address: string): Record<string, string> {
    const parameters = address.slice(address.indexOf('#') + 1).split('&');
    return Object.fromEntries(
      parameters.map((pair) => {
        const [name = ''] = pair.split('=', 1);
        return [name, pair.slice(name.length + 1)];
      }),
    );
  },
};
