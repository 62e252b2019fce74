/*
 * What the first screen loads later, in one file: where messages can be written, the code that sends them is there too. A
 * browser does not try again to load a file that it could not get.
 */
export { ChatWritesService } from './chat-writes.service';
export { ChatsFacade } from './chats.facade';
