import { type Page } from '@playwright/test';

/** As a new version of the app does when it keeps them in another form. */
export const forgetGroups = (page: Page) =>
  page.evaluate(
    () =>
      new Promise<void>((resolve) => {
        const opening = indexedDB.open('kavo-keyvalue-db');
        opening.onsuccess = () => {
          const writing = opening.result.transaction('generalPurpose', 'readwrite');
          writing.objectStore('generalPurpose').delete('groups');
          writing.oncomplete = () => {
            opening.result.close();
            resolve();
          };
        };
      }),
  );
