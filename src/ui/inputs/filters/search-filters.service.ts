import { inject, Injectable } from '@angular/core';
import { TextService } from '@kavo/translations/text.service';
import { type SearchFilter } from './search-filter';

@Injectable({ providedIn: 'root' })
export class SearchFiltersService {
  private readonly texts = inject(TextService);

  readonly CHAT_FILTERS: SearchFilter[] = [
    { filter: 'all', text: this.texts.get('SEARCH.FILTER.all'), isSelected: true },
    { filter: 'chats', text: this.texts.get('SEARCH.FILTER.chats') },
    { filter: 'users', text: this.texts.get('SEARCH.FILTER.users') },
    { filter: 'messages', text: this.texts.get('SEARCH.FILTER.messages') },
  ];
}
