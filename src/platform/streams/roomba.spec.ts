import { NEVER, Subject } from 'rxjs';
import { Roomba } from './roomba';

describe('Roomba', () => {
  it('ends subscriptions silently and completes subjects, once', () => {
    const roomba = new Roomba();
    const subject = roomba.track(new Subject<string>());
    const onCompleted = vi.fn();
    subject.subscribe({ complete: onCompleted });
    const onSubscriptionCompleted = vi.fn();
    const subscription = NEVER.subscribe({ complete: onSubscriptionCompleted });
    roomba.suck = subscription;
    const closedSubject = roomba.track(new Subject<void>());
    closedSubject.unsubscribe();

    roomba.vacuum();
    roomba.vacuum();

    expect(subscription.closed).toBe(true);
    expect(onSubscriptionCompleted).not.toHaveBeenCalled();
    expect(onCompleted).toHaveBeenCalledOnce();
  });
});
