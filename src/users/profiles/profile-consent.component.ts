import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { RuntimeConfigService } from '@kavo/core/runtime-config/runtime-config.service';
import { environment } from '@kavo/platform/environment/build';

/** To what people agree who fill in their profile. Its wording is German for everybody, as the tenants have it. */
@Component({
  selector: 'kavo-profile-consent',
  template: `
    @if (privacyPage) {
      <section lang="de">
        <h3>Einwilligung in die Datenverarbeitung</h3>
        <p>
          Mit dem Speichern freiwilliger Angaben in meinem Profil (Foto, private Kontaktdaten) willige ich
          ein, dass diese Daten in die Mitarbeiter-App hochgeladen und dort verwendet werden. Die Einwilligung
          kann ich jederzeit mit Wirkung für die Zukunft widerrufen; die Rechtmäßigkeit der bis dahin
          erfolgten Verarbeitung bleibt davon unberührt. Zum Widerruf genügt es, die Daten aus dem Profil zu
          entfernen oder sich an die im Impressum der App genannten Adressen zu wenden. Weitere Informationen
          zum Datenschutz und zu den Rechten der betroffenen Personen:
          <a [href]="privacyPage">{{ privacyPage }}</a>
        </p>
      </section>
    }
  `,
  styles: `
    section {
      margin-top: 24px;
      color: var(--text-medium);
      font: var(--font-small);
      hyphens: auto;
      overflow-wrap: anywhere;
    }

    h3 {
      margin-bottom: 4px;
      font: var(--font-label);
    }

    a {
      color: var(--theme-color-primary-text);
      text-decoration: underline;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ProfileConsentComponent {
  private readonly config = inject(RuntimeConfigService);

  protected readonly privacyPage = this.config.dataPrivacyConsentInProfileEnabled
    ? environment.privacyPages[this.config.tenant ?? '']
    : undefined;
}
