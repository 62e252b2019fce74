/*
 * What the first screen loads later, in one file: where appointments can be made, the code that sends them is there too. A
 * browser does not try again to load a file that it could not get.
 */
export { CalendarFacade } from './calendar.facade';
export { CalendarWritesService } from './calendar-writes.service';
