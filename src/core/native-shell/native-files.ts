import { messageOf } from '../error-reporting/error-reporting';
import { logged } from './logged';
import * as shell from './plugins';

export async function shareFile(filename: string, base64Data: string, contentType: string): Promise<void> {
  await logged('shareFile', () =>
    shell.ShareSheet.shareFile({ filename, base64Data, contentType }).catch((error: unknown) => {
      if (messageOf(error) !== 'USER_CANCELLED') {
        throw error;
      }
    }),
  );
}

export const saveToDocuments = (path: string, dataUrl: string) =>
  shell.Filesystem.writeFile({ path, data: dataUrl, directory: 'DOCUMENTS' });
