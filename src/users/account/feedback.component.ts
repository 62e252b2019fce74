/*
 * Gathers facts about the tenant, the system and the browser once, when the dialog is created, and
 * builds the help centre's links from them. The same id and notification permission go into an
 * error report when an issue is reported, so the report and the form describe one case.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { LinkHandlerDirective } from '@kavo/content/links/link-handler.directive';
import { reportMessage } from '@kavo/core/error-reporting/error-reporting';
import { RuntimeConfigService } from '@kavo/core/runtime-config/runtime-config.service';
import { environment } from '@kavo/platform/environment/build';
import { initialNotificationPermission } from '@kavo/platform/environment/notification-permission';
import { generateUuid } from '@kavo/platform/text/uuid';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { DialogPageComponent } from '@kavo/ui/frame/dialog-page.component';
import { IconComponent } from '@kavo/ui/icon/icon.component';
import { createHelpCenterLinks } from './help-center';

/** Leads to the maker's help centre and its forms. */
@Component({
  selector: 'kavo-feedback',
  imports: [DialogPageComponent, IconComponent, LinkHandlerDirective, TranslatePipe],
  templateUrl: './feedback.component.html',
  styles: `
    section {
      display: grid;
      justify-items: center;
      gap: 8px;
      margin: 16px 8px 8px;
      padding: 24px 16px;
      border-radius: var(--radius-card);
      background: var(--gray-100);
      text-align: center;
      text-wrap: balance;
    }

    h2 {
      margin-top: 8px;
      font: var(--font-heading);
    }

    p {
      max-width: 400px;
      color: var(--text-medium);
    }

    .btn {
      margin-top: 8px;
    }

    svg {
      width: 168px;
    }

    .page {
      fill: var(--surface);
    }

    .line {
      fill: var(--gray-300);
    }

    .accent {
      fill: var(--theme-color-secondary);
    }

    .sign {
      fill: none;
      stroke: var(--theme-color-secondary-contrast);
      stroke-width: 5;
      stroke-linecap: round;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FeedbackComponent {
  /** Stands in the form and in the error report, so that one is found by the other. */
  private readonly supportRequestId = generateUuid();

  /**
   * Must stay below the id, which has to exist when the links are built. The title and the other
   * facts are read now, so later changes do not reach the links. With no language passed, the
   * browser's decides: "de-AT" leads to the pages under "de", "fr-FR" to those under "en-gb".
   */
  protected readonly links = createHelpCenterLinks(environment.helpCenter, {
    tenantName: document.title,
    tenantId: inject(RuntimeConfigService).tenant,
    systemUrl: location.origin,
    supportRequestId: this.supportRequestId,
    notificationPermission: initialNotificationPermission,
  });

  /**
   * Another call on the same open dialog sends the same id again; a new id comes only with a new
   * dialog.
   */
  protected reportIssue(): void {
    reportMessage('[Feedback] Issue Reported', {
      support_request_id: this.supportRequestId,
      notification_permission: initialNotificationPermission,
    });
  }
}
