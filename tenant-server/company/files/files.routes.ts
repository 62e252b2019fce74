/*
 * Connects the addresses for files to `company.files`, in two sets. The first gives out signed
 * addresses and follows video conversions; the second takes the bytes sent to such an address and
 * hands files out again. A video is therefore created, uploaded, started with a PUT and then asked
 * about until it is done.
 */
import { type UploadUrlDTO, type VideoConversionDTO } from '../../../src/core-api/files/files.dto';
import { type Answer } from '../../http/answer';
import { type TenantRequest } from '../../http/request';
import { routes } from '../../http/routes';

export const fileRoutes = routes({
  'POST /api/v1/files/upload-urls': ({ body, origin, company }): UploadUrlDTO =>
    company.files.createUpload(origin, body<{ file_name?: string }>().file_name ?? 'file'),

  'POST /api/v1/files/video-conversions': ({ origin, company }): UploadUrlDTO =>
    company.files.createConversion(origin),
  'GET /api/v1/files/video-conversions/{id}': ({ params, company }): VideoConversionDTO =>
    company.files.conversion(params.id),
  'PUT /api/v1/files/video-conversions/{id}': ({ params, company }): VideoConversionDTO =>
    company.files.startConversion(params.id),
});

/**
 * Serves all kinds of media paths alike, passing on the file id and the query, which may name a
 * width or a file name.
 */
const sendFile = ({ params, query, company }: TenantRequest<{ fileId: string }>): Promise<Answer> =>
  company.files.answer(params.fileId, query);

/** The browser asks for pictures and films without a token. */
export const mediaRoutes = routes({
  // The client takes no other status than 200 for a success.
  'PUT /media/uploads/{id}': async ({ params, query, type, content, company }): Promise<object> => {
    // Awaited, so that a refused signature fails the request before the empty object is returned.
    await company.files.store(params.id, query.get('signature'), type, content);
    return {};
  },

  'GET /media/avatars/{fileId}': sendFile,
  'GET /media/general/{fileId}': sendFile,
  'GET /media/groups/{groupId}/{fileId}': sendFile,
  'GET /media/chats/{chatId}/{fileId}': sendFile,
  'GET /media/tasks/{taskId}/{fileId}': sendFile,
  'GET /media/events/{eventId}/{fileId}': sendFile,
});
