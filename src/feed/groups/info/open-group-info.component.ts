import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { LinkHandlerDirective } from '@kavo/content/links/link-handler.directive';
import { LinkifyContentDirective } from '@kavo/content/links/linkify-content.directive';
import { type Group } from '@kavo/model/groups/group';
import { GroupsFacade } from '@kavo/store/groups/groups.facade';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { DialogReference } from '@kavo/ui/dialogs/dialog-reference';
import { GroupAvatarComponent } from '@kavo/ui/people/group-avatar.component';
import { MemberCountComponent } from '@kavo/ui/people/member-count.component';

/** What one should know before joining. */
@Component({
  selector: 'kavo-open-group-info',
  imports: [
    GroupAvatarComponent,
    LinkHandlerDirective,
    LinkifyContentDirective,
    MemberCountComponent,
    TranslatePipe,
  ],
  template: `
    <header class="identity">
      <kavo-group-avatar size="xx-large" [group]="group()" />
      <h2>
        <bdi>{{ group().name }}</bdi>
      </h2>
      <kavo-member-count class="medium" [count]="group().memberCount" />
    </header>
    @if (group().description; as description) {
      <p dir="auto" kavoLinkHandler [kavoLinkifyContent]="description"></p>
    }
    <button type="button" class="btn primary" (click)="joinOpenGroup()">
      {{ 'kavoWeb.groups.groupInfoJoinOpenGroup' | translate }}
    </button>
  `,
  styles: `
    :host {
      display: flex;
      flex-direction: column;
      gap: 16px;
      min-height: 100%;
      padding: 0 24px 24px;
    }

    kavo-member-count {
      margin-top: -8px;
      font: var(--font-small);
    }

    p {
      overflow-wrap: anywhere;
      white-space: pre-line;
    }

    .btn {
      width: 100%;
      margin-top: auto;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class OpenGroupInfoComponent {
  readonly group = input.required<Group>();

  private readonly groups = inject(GroupsFacade);
  private readonly dialog = inject(DialogReference);

  protected joinOpenGroup(): void {
    this.groups.joinOpenGroup(this.group());
    this.dialog.close();
  }
}
