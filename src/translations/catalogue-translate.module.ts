import { inject, NgModule } from '@angular/core';
import { en } from './tables/en';
import { TextService } from './text.service';
import { TranslatePipe } from './translate.pipe';

/** English texts for a component that is shown on its own, outside the client. */
@NgModule({ imports: [TranslatePipe], exports: [TranslatePipe] })
export class CatalogueTranslateModule {
  constructor() {
    inject(TextService).use({ en });
  }
}
