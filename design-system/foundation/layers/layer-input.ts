import { StrayInput } from './stray-input';

/** Is told of each layer that comes or goes. */
export const layerInput = new StrayInput();
