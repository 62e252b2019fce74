/*
 * Passes the table from loadTable to ngx-translate as an Observable, which emits once; an unknown
 * language gets English.
 */
import { Injectable } from '@angular/core';
import { type TranslateLoader, type TranslationObject } from '@ngx-translate/core';
import { from, type Observable } from 'rxjs';
import { loadTable } from './load-table';

@Injectable()
export class MessengerTranslateLoader implements TranslateLoader {
  getTranslation(language: string): Observable<TranslationObject> {
    return from(loadTable(language));
  }
}
