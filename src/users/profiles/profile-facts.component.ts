/*
 * Turns a profile into a list of labelled rows. The entries of profileFields decide which values
 * may appear, in which order and under which label, and the profile passed in supplies the values.
 * The template then picks the markup by the kind of a row: a phone link, text with links and kept
 * line breaks, or plain text.
 */
import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { LinkHandlerDirective } from '@kavo/content/links/link-handler.directive';
import { LinkifyContentDirective } from '@kavo/content/links/linkify-content.directive';
import { type UserProfile } from '@kavo/model/users/user';
import { callLink } from '@kavo/platform/addresses/call-link';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { profileFields } from './profile-fields';

/** What somebody tells about themselves; what is empty is not shown. */
@Component({
  selector: 'kavo-profile-facts',
  imports: [LinkHandlerDirective, LinkifyContentDirective, TranslatePipe],
  template: `
    <dl>
      @for (fact of facts(); track fact.name) {
        <div>
          <dt>{{ fact.label | translate }}</dt>
          <dd>
            @switch (fact.kind) {
              @case ('tel') {
                <a [href]="callLink(fact.value ?? '')"
                  ><bdi>{{ fact.value }}</bdi></a
                >
              }
              @case ('multiline') {
                <p dir="auto" kavoLinkHandler [kavoLinkifyContent]="fact.value"></p>
              }
              @default {
                <bdi>{{ fact.value }}</bdi>
              }
            }
          </dd>
        </div>
      }
    </dl>
  `,
  styles: `
    dl {
      display: grid;
      gap: 16px;
      padding: 32px var(--inset) calc(32px + var(--safe-area-inset-bottom));
    }

    dt {
      color: var(--text-medium);
      font: var(--font-small);
    }

    dd {
      overflow-wrap: anywhere;
      text-wrap: pretty;
    }

    p {
      white-space: pre-line;
    }

    a {
      color: var(--theme-color-primary-text);
    }

    @media (min-width: 600px) {
      div {
        display: grid;
        grid-template-columns: minmax(0, 1fr) minmax(0, 2fr);
        gap: 24px;
      }

      dt {
        font: var(--font-body);
      }
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ProfileFactsComponent {
  /**
   * Has to be set by the parent, since reading a required input before that throws. The computed
   * below reads it lazily, so declaring it first is enough.
   */
  readonly profile = input.required<UserProfile>();

  protected readonly callLink = callLink;
  /**
   * Copies each field before adding the value, which leaves the shared profileFields untouched.
   * The filter drops undefined, null and the empty string: with a job title of "Cook" and an empty
   * phone number, one row remains. It does not narrow the type, hence the fallback in the
   * template's call link.
   */
  protected readonly facts = computed(() =>
    profileFields
      .map((field) => ({ ...field, value: this.profile()[field.name] }))
      .filter(({ value }) => value),
  );
}
