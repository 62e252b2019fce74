/*
 * What the first screen loads later, in one file: where tasks can be written, the code that sends them is there too. A
 * browser does not try again to load a file that it could not get.
 */
export { TaskFacade } from './task.facade';
export { TaskWritesService } from './task-writes.service';
