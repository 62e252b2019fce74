import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { type ReactionCount, reactionTypes } from '@kavo/model/reactions';
import { type User } from '@kavo/model/users/user';
import { type TranslatedText } from '@kavo/translations/text-key';
import { UsersFacade } from '@kavo/store/users/users.facade';
import { CountBadgeComponent } from '@kavo/ui/feedback/count-badge.component';
import { AvatarBubblesBarComponent } from '@kavo/ui/people/avatar-bubbles-bar.component';
import { AvatarComponent } from '@kavo/ui/people/avatar.component';
import { AvatarStackComponent } from '@kavo/ui/people/avatar-stack.component';
import { AvatarUploadComponent } from '@kavo/ui/people/avatar-upload.component';
import { GroupAvatarComponent } from '@kavo/ui/people/group-avatar.component';
import { UserAvatarComponent } from '@kavo/ui/people/user-avatar.component';
import { ReactionsPreviewComponent } from '@kavo/ui/reactions/reactions-preview.component';
import { ReactionsSelectorComponent } from '@kavo/ui/reactions/reactions-selector.component';
import { map } from 'rxjs';
import { ExampleComponent } from './example.component';
import { UserRowsExample } from './user-rows.example';

@Component({
  selector: 'kavo-people-examples',
  imports: [
    AvatarBubblesBarComponent,
    AvatarComponent,
    AvatarStackComponent,
    AvatarUploadComponent,
    CountBadgeComponent,
    ExampleComponent,
    GroupAvatarComponent,
    ReactionsPreviewComponent,
    ReactionsSelectorComponent,
    UserAvatarComponent,
    UserRowsExample,
  ],
  template: `
    <kavo-example name="Avatars">
      <div class="line">
        <kavo-avatar size="x-large" letters="EN" />
        <span class="with-badge"><kavo-avatar letters="CJ" /><kavo-count-badge [value]="150" /></span>
        <kavo-avatar size="medium" letters="DÖ" badge="heart" />
        <kavo-avatar size="small" letters="B" />
        <kavo-avatar size="x-small" letters="AB" />
        <kavo-avatar url="/assets/img/missing.png" />
        <kavo-user-avatar [user]="left" />
        <kavo-user-avatar [user]="undefined" />
      </div>
      <div class="line">
        <kavo-group-avatar [group]="{ name: 'Early shift' }" />
        <kavo-group-avatar [group]="{ name: '👩‍🚒 Fire drill' }" />
        <kavo-group-avatar size="xx-large" [group]="{ name: 'القهوة' }" />
        <kavo-avatar-stack>
          <kavo-avatar kavoAvatarStackBackground size="small" letters="BO" />
          <kavo-avatar kavoAvatarStackForeground size="small" letters="N" />
        </kavo-avatar-stack>
      </div>
    </kavo-example>
    <kavo-example name="Changing a picture">
      <div class="line">
        <kavo-avatar-upload name="AB" [uploadPrompt]="prompt" />
        <kavo-avatar-upload name="EN" url="/media/none" shape="square" [uploadPrompt]="prompt" />
        <kavo-avatar-upload
          name="CJ"
          [uploadPrompt]="prompt"
          [uploadInProgress]="true"
          [uploadPercentage]="40"
        />
      </div>
    </kavo-example>
    <kavo-example name="People chosen">
      <kavo-avatar-bubbles-bar [users]="chosen() ?? users()" (userRemoved)="remove($event)" />
    </kavo-example>
    <kavo-user-rows-example />
    <kavo-example name="Reactions">
      <kavo-reactions-selector activeReaction="heart" />
      <div class="line"><kavo-reactions-preview [reactions]="reactions" /></div>
    </kavo-example>
  `,
  styles: `
    .line {
      display: flex;
      flex-wrap: wrap;
      align-items: center;
      gap: 16px;
      margin-bottom: 16px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PeopleExamples {
  protected readonly left: User = { id: 'left', status: 'deleted' };
  protected readonly prompt = 'Change' as TranslatedText;
  protected readonly reactions: ReactionCount[] = [3, 0, 5, 0, 0, 1].flatMap((count, index) => {
    const reactionType = reactionTypes[index];
    return count && reactionType ? [{ count, reactionType, byActor: false }] : [];
  });
  protected readonly chosen = signal<User[] | undefined>(undefined);
  protected readonly users = toSignal(
    inject(UsersFacade)
      .getShortProfilesFromApi$({ count: 9 })
      .pipe(map(({ users }) => users)),
    { initialValue: [] },
  );

  protected remove({ id }: User): void {
    this.chosen.set((this.chosen() ?? this.users()).filter((user) => user.id !== id));
  }
}
