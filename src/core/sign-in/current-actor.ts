import { ReplaySubject, type Observable } from 'rxjs';

/** The signed-in user, as the identity token names him. */
export interface Actor {
  id: string;
  firstName: string;
  lastName: string;
  email: string;
  username: string;
}

let actor: Partial<Actor> = {};
const known = new ReplaySubject<Actor>(1);

/** Holds the signed-in user for the whole app; an empty record before the sign-in and after the sign-out. */
export const currentActor = {
  /** Emits as soon as the user is known; for whatever starts earlier than that. */
  known$: known as Observable<Actor>,

  get id(): string | undefined {
    return actor.id;
  },

  get: (): Partial<Actor> => actor,

  set: (value: Actor): void => {
    actor = value;
    known.next(value);
  },

  /** Signed out, in this tab or another. The page is about to leave. */
  forget: (): void => {
    actor = {};
  },
};
