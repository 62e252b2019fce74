import {
  HttpClient,
  type HttpErrorResponse,
  type HttpEvent,
  HttpEventType,
  type HttpProgressEvent,
  type HttpResponse,
} from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { FilesApiService } from '@kavo/core-api/files/files-api.service';
import { type VideoConversionDTO } from '@kavo/core-api/files/files.dto';
import { reportError } from '@kavo/core/error-reporting/error-reporting';
import { PASSING } from '@kavo/core/http/load-patiently';
import { retryHttp } from '@kavo/core/http/retry-http';
import { type FileUploadProgress } from '@kavo/model/uploads/file-upload-progress';
import { endSilentTries } from '@kavo/platform/requests/end-silent-tries';
import { takingTurns } from '@kavo/platform/streams/taking-turns';
import {
  catchError,
  filter,
  first,
  map,
  type Observable,
  of,
  type OperatorFunction,
  pipe,
  repeat,
  startWith,
  switchMap,
  timeout,
  timer,
} from 'rxjs';

/** Where the bytes of a file go. */
interface UploadTarget {
  fileId: string;
  signedUrl: string;
}

type ConversionStatus = VideoConversionDTO['response_status'];

const CONVERSION_POLL = 3000;

/** Without HTTP/2 a browser sends six requests at a time. What waits there would seem silent, and hold up the rest of the app. */
const MOST_AT_ONCE = 4;

/** In milliseconds. A browser calls sent what still waits on the device, so that a slow line is silent for minutes. */
const LONGEST_SILENCE = 240_000;

/** The whole film is sent already, so a server in trouble gets some time. A failure with 200 is an answer that can't be read. */
const retryConversion = <T>() =>
  pipe(
    endSilentTries<T>(),
    retryHttp({ retryableStatus: [...PASSING, 200], retryLimit: 10, startDelay: CONVERSION_POLL }),
  );

/** Brings files to the server. Whoever leaves a stream of it cancels the upload. */
@Injectable({ providedIn: 'root' })
export class FileUploadService {
  private readonly http = inject(HttpClient);
  private readonly filesApi = inject(FilesApiService);
  private readonly inTurn = takingTurns<FileUploadProgress>(MOST_AT_ONCE);

  static conversionDone(status: ConversionStatus): boolean {
    return status === 'CONVERSION_FINISHED' || FileUploadService.conversionFailed(status);
  }

  static conversionFailed(status: ConversionStatus): boolean {
    return status === 'CONVERSION_FAILED_BAD_FILE' || status === 'CONVERSION_FAILED_INTERNAL_ERROR';
  }

  /** Nothing has a measure while the browser can't tell the total. */
  static mapUploadProgressEvent({ loaded, total }: Pick<HttpProgressEvent, 'loaded' | 'total'>) {
    return { status: 'Loading' as const, progress: total ? Math.round((loaded / total) * 100) : 0 };
  }

  /** The server stores a file with the status 200 and no other. A page comes from a firewall that has kept the file. */
  static mapUploadResponse<Body>({
    body,
    status,
    statusText,
    headers,
  }: HttpResponse<Body>): FileUploadProgress<Body | null> {
    // Some storage services call even an empty answer HTML.
    const isPage = !!body && headers.get('content-type')?.startsWith('text/html');
    return status === 200 && !isPage
      ? { status: 'Done', data: body }
      : { status: 'Error', error: { status, statusText } };
  }

  uploadFile(file: File): Observable<FileUploadProgress> {
    return this.filesApi.createUploadUrl({ file_name: file.name }).pipe(
      switchMap(({ file_id, signed_url }) => this.send(file, this.getSignedUrl(file_id, signed_url))),
      this.inTurn,
      catchError(reportFailed('Get signed-url')),
    );
  }

  /** The server makes a stream of the film before it is done. */
  uploadVideo(video: File): Observable<FileUploadProgress> {
    return this.filesApi.createConversion().pipe(
      switchMap(({ file_id, signed_url }) => this.send(video, this.getSignedUrl(file_id, signed_url))),
      this.inTurn,
      switchMap((progress) =>
        progress.status === 'Done' ? this.updateConversion(progress.data.id) : of(progress),
      ),
      catchError(reportFailed('Get video-conversions')),
    );
  }

  /** The signature belongs to the path; the page's own origin answers it. */
  getSignedUrl(fileId: string, signedUrl: string): UploadTarget {
    return { fileId, signedUrl: signedUrl.replace(/^.*?(?=\/media\/)/, '') };
  }

  updateConversion(videoId: string): Observable<FileUploadProgress> {
    return this.filesApi.updateConversion(videoId, { status: 'FILE_UPLOADED' }).pipe(
      retryConversion(),
      switchMap(({ file_id }) => this.getVideoConversionStatus(file_id)),
    );
  }

  getVideoConversionStatus(videoId: string): Observable<FileUploadProgress> {
    return timer(CONVERSION_POLL).pipe(
      switchMap(() => this.filesApi.getConversion(videoId).pipe(retryConversion())),
      repeat(),
      first(({ response_status }) => FileUploadService.conversionDone(response_status)),
      map(({ file_id: id, response_status }) => ({
        status: FileUploadService.conversionFailed(response_status) ? 'Error' : 'Done',
        data: { id },
      })),
    );
  }

  uploadProgressPipeOperator<Body>(): OperatorFunction<HttpEvent<Body>, FileUploadProgress<Body | null>> {
    return (events) =>
      events.pipe(
        filter(
          (event) => event.type === HttpEventType.UploadProgress || event.type === HttpEventType.Response,
        ),
        map((event) =>
          event.type === HttpEventType.Response
            ? FileUploadService.mapUploadResponse(event)
            : FileUploadService.mapUploadProgressEvent(event),
        ),
        startWith({ status: 'NotAsked' as const }),
        catchError(({ status, error, message }: HttpErrorResponse) => {
          reportError(
            `[FileUploadService] File upload failed with status code ${status}. Error: ${error}. Message: ${message}`,
          );
          return of({ status: 'Error' as const });
        }),
      );
  }

  private send(file: File, { fileId: id, signedUrl }: UploadTarget): Observable<FileUploadProgress> {
    return this.http
      .put(signedUrl, file, { observe: 'events', reportProgress: true, responseType: 'text' })
      .pipe(
        timeout({ each: LONGEST_SILENCE }),
        this.uploadProgressPipeOperator(),
        map((progress) => ({ ...progress, data: { id } })),
      );
  }
}

function reportFailed(what: string) {
  return ({ status, error, message }: HttpErrorResponse): Observable<FileUploadProgress> => {
    reportError(
      `[FileUploadService] ${what} failed with status code ${status}. ERROR: ${error}. MESSAGE: ${message}.`,
    );
    return of({ status: 'Error' });
  };
}
