import { type HttpParameterCodec } from '@angular/common/http';

/** Encodes every character that has a meaning in a query; the HTTP client's own codec lets some of them through. */
export class CoreApiParameterCodec implements HttpParameterCodec {
  readonly encodeKey = encodeURIComponent;
  readonly encodeValue = encodeURIComponent;
  readonly decodeKey = decodeURIComponent;
  readonly decodeValue = decodeURIComponent;
}
