import { type Command } from './control';

/** Steers a server that was started with `control`. */
export async function sendCommands(url: string, ...commands: Command[]): Promise<void> {
  const answer = await fetch(`${url}/control`, {
    method: 'POST',
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify(commands),
  });
  if (!answer.ok) {
    throw new Error(await answer.text());
  }
}
