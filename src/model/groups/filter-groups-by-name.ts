import { createListFilter, inText } from '@kavo/platform/text/word-filter';
import { type Group } from './group';

export const filterGroupsByName = createListFilter<Group>([inText(({ name }) => name)]);
