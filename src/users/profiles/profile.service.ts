import { inject, Injectable } from '@angular/core';
import { currentActor } from '@kavo/core/sign-in/current-actor';
import { type User } from '@kavo/model/users/user';
import { UsersFacade } from '@kavo/store/users/users.facade';
import { DialogService } from '@kavo/ui/dialogs/dialog.service';

/** Where every click on a person leads: to the own profile, which can be edited, or to somebody else's. */
@Injectable({ providedIn: 'root' })
export class ProfileService {
  private readonly dialogs = inject(DialogService);
  private readonly users = inject(UsersFacade);

  open(user: User | string): void {
    const id = typeof user === 'string' ? user : user.id;
    if (id === currentActor.id) {
      this.openActorProfile(id);
      return;
    }
    if (typeof user !== 'string') {
      // Shown until the server has told more.
      this.users.upsertUser(user);
    }
    this.openProfile(id);
  }

  private openActorProfile(id: string): void {
    this.dialogs.modal(
      () => import('./actor-profile.component').then((m) => m.ActorProfileComponent),
      this.users.getUserById(id),
    );
  }

  private openProfile(userId: string): void {
    this.dialogs.modal(() => import('./profile.component').then((m) => m.ProfileComponent), {
      userId,
      openOther: (otherId: string) => this.open(otherId),
    });
  }
}
