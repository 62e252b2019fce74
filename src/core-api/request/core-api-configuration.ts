import { encodeSegment } from '@kavo/platform/addresses/encode-segment';
import { type HttpParameterCodec } from '@angular/common/http';

/** One path parameter on its way into an address. */
export interface CoreApiParam {
  name: string;
  value: unknown;
  in: 'path';
  style: 'simple';
  explode: false;
  dataType: string;
  dataFormat?: string;
}

interface CoreApiSettings {
  basePath?: string;
  withCredentials?: boolean;
  /** For the query. */
  encoder?: HttpParameterCodec;
  /** For the path. */
  encodeParam?: (param: CoreApiParam) => string;
}

/** How requests are written. An application that provides none gets the defaults. */
export class CoreApiConfiguration implements CoreApiSettings {
  basePath?: string;
  withCredentials?: boolean;
  encoder?: HttpParameterCodec;
  encodeParam: (param: CoreApiParam) => string;

  constructor({ basePath, withCredentials, encoder, encodeParam }: CoreApiSettings = {}) {
    this.basePath = basePath;
    this.withCredentials = withCredentials;
    this.encoder = encoder;
    this.encodeParam = encodeParam ?? ((param) => this.defaultEncodeParam(param));
  }

  selectHeaderAccept(types: readonly string[]): string | undefined {
    return types.find((type) => this.isJsonMime(type)) ?? types[0];
  }

  selectHeaderContentType(types: readonly string[]): string | undefined {
    return this.selectHeaderAccept(types);
  }

  isJsonMime(type: string | null): boolean {
    return type !== null && /^(application\/json|[^;/ \t]+\/[^;/ \t]+\+json)[ \t]*(;.*)?$/i.test(type);
  }

  defaultEncodeParam({ dataFormat, value }: CoreApiParam): string {
    return encodeSegment(
      dataFormat === 'date-time' && value instanceof Date ? value.toISOString() : String(value),
    );
  }
}
