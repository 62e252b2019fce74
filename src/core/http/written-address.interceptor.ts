import {
  type HttpEvent,
  type HttpHandler,
  type HttpInterceptor,
  type HttpRequest,
} from '@angular/common/http';
import { Injectable } from '@angular/core';
import { finalize, type Observable } from 'rxjs';

/**
 * A browser that has stored an answer locks it while something is written to its address, and keeps every read waiting until
 * the write has ended, which may take long. Only a read that does without the stored answer goes out at once; all others
 * may use it.
 */
@Injectable()
export class WrittenAddressInterceptor implements HttpInterceptor {
  private readonly writes = new Set<HttpRequest<unknown>>();

  intercept(request: HttpRequest<unknown>, next: HttpHandler): Observable<HttpEvent<unknown>> {
    if (request.method === 'GET') {
      return next.handle(
        this.isWritten(request) ? request.clone({ setHeaders: { 'cache-control': 'no-cache' } }) : request,
      );
    }
    this.writes.add(request);
    return next.handle(request).pipe(finalize(() => this.writes.delete(request)));
  }

  private isWritten({ urlWithParams }: HttpRequest<unknown>): boolean {
    return [...this.writes].some((write) => write.urlWithParams === urlWithParams);
  }
}
