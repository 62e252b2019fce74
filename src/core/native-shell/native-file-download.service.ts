import { HttpClient } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { isAndroidNative } from '@kavo/platform/device/platform-flags';
import { readFileAsDataUrl } from '@kavo/platform/media/read-file';
import { firstValueFrom } from 'rxjs';
import { nativeShell } from './native-shell';

/** Files leave the phone's shell by its own ways: the folder of documents on Android, the share sheet on iOS. */
@Injectable({ providedIn: 'root' })
export class NativeFileDownloadService {
  private readonly http = inject(HttpClient);

  /** Fails when the file cannot be fetched. */
  async download(url: string): Promise<void> {
    const { blob, fileName } = await this.requestFile(url);
    const dataUrl = await readFileAsDataUrl(blob);
    try {
      const shell = await nativeShell();
      if (isAndroidNative) {
        await shell.saveToDocuments(fileName, dataUrl);
      } else {
        await shell.shareFile(fileName, dataUrl.split(';base64,')[1] ?? '', blob.type);
      }
    } catch (error) {
      this.handleError(error);
    }
  }

  async requestFile(url: string): Promise<{ blob: Blob; fileName: string }> {
    const { body, headers } = await firstValueFrom(
      this.http.get(url, { observe: 'response', responseType: 'blob' }),
    );
    const fileName = readFileName(headers.get('content-disposition'));
    if (!body || !fileName) {
      throw new Error(`${url} came without its name`);
    }
    return { blob: body, fileName };
  }

  handleError(error: unknown): void {
    console.error('[File Download] failed', error);
  }
}

/** People name their files, so that no name may lead out of the folder. */
function readFileName(contentDisposition: string | null): string | undefined {
  const [, quoted, name = quoted] = /="(.*?)"\s*(?:;|$)|=([^;]*)/.exec(contentDisposition ?? '') ?? [];
  return name && inUtf8(name.replaceAll('"', '')).replace(/[/\\]/g, '_');
}

/** Browsers read a header byte by byte, which breaks every letter that takes two. */
function inUtf8(header: string): string {
  try {
    const bytes = Uint8Array.from(header, (letter) => letter.charCodeAt(0));
    return new TextDecoder('utf-8', { fatal: true }).decode(bytes);
  } catch {
    return header;
  }
}
