import { type EnvironmentProviders } from '@angular/core';
import { provideEffects } from '@ngrx/effects';
import { AppBadgeEffects } from './app-badge.effects';
import { DocumentTitleEffects } from './document-title.effects';
import { IosBadgeEffects } from './ios-badge.effects';
import { ReadNotificationsEffects } from './read-notifications.effects';

/** What tells of news outside the screens. It only reads the stores, which have to be provided before. */
export function provideBadges(): EnvironmentProviders {
  return provideEffects(DocumentTitleEffects, AppBadgeEffects, IosBadgeEffects, ReadNotificationsEffects);
}
