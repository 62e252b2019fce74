import { Injectable } from '@angular/core';
import { linkifyText } from '../links/linkify-text';

/** Makes the markup that shows a message; call it in a computed value, for libraries may arrive later. */
@Injectable()
export class ContentProcessorService {
  processContent<Value>(value: Value): Value | string {
    return linkifyText(value);
  }
}
