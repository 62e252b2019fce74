import { randomUUID } from 'node:crypto';
import { readFile } from 'node:fs/promises';
import { type AttachmentDTO } from '../../../src/core-api/attachment.dto';
import { type UploadUrlDTO, type VideoConversionDTO } from '../../../src/core-api/files/files.dto';
import { Answer, refuseUnless } from '../../http/answer';
import { type Company } from '../company';
import { storedDemoFiles } from './files.demo';
import { drawPicture, sizeOf } from './pictures';
import { type StoredFile } from './stored-file';

type Upload = { name: string; signature: string };

const CONVERSION_DURATION = 5000;

/** The first bytes of MP4 and QuickTime, of WebM and Matroska, and of AVI. */
const VIDEO = /^(.{4}ftyp|\x1a\x45\xdf\xa3|RIFF.{4}AVI )/s;

/** People send pages and drawings with scripts too: no browser may run them as a part of this site. */
const harmless = {
  'content-security-policy': "default-src 'none'; style-src 'unsafe-inline'; sandbox",
  'x-content-type-options': 'nosniff',
};

/** A page of the site could name an uploaded script as its own; as mere bytes browsers refuse to run it. */
const SCRIPT = /(java|ecma|live|j)script/i;

/** A file never changes: what is new gets an id of its own. */
const cached = { 'cache-control': 'private, max-age=3600' };

/** What people sent, and the pictures and films made of it. */
export class Files {
  private readonly files = new Map(storedDemoFiles.map((file) => [file.id, file]));
  private readonly uploads = new Map<string, Upload>();
  private readonly conversions = new Map<string, VideoConversionDTO['response_status']>();

  constructor(private readonly company: Company) {}

  has(id: string): boolean {
    return this.files.has(id);
  }

  /** Adds what only the server tells, the size of pictures, and refuses files that were never sent. */
  describe(attachments: readonly AttachmentDTO[]): AttachmentDTO[] {
    return attachments.map((attachment) => {
      const { width, height } = this.get(attachment.file_id);
      return { ...attachment, width, height };
    });
  }

  /** The signature in the address allows the upload, so that it needs no token. */
  createUpload(origin: string, name: string): UploadUrlDTO {
    const id = randomUUID();
    const signature = randomUUID();
    this.uploads.set(id, { name, signature });
    return { file_id: id, signed_url: `${origin}/media/uploads/${id}?signature=${signature}` };
  }

  async store(id: string, signature: string | null, type: string, content: Buffer): Promise<void> {
    const upload = this.uploads.get(id);
    refuseUnless(upload && upload.signature === signature, 403, 'The address is not signed');
    this.files.set(id, { id, name: upload.name, type, content, ...(await sizeOf({ type, content })) });
  }

  createConversion(origin: string): UploadUrlDTO {
    const upload = this.createUpload(origin, 'video.mp4');
    this.conversions.set(upload.file_id, 'CONVERSION_RUNNING');
    return upload;
  }

  conversion(id: string): VideoConversionDTO {
    const status = this.conversions.get(id);
    refuseUnless(status, 404, `There is no conversion ${id}`);
    return { file_id: id, response_status: status };
  }

  /** Runs for a while once the video is there. */
  startConversion(id: string): VideoConversionDTO {
    const conversion = this.conversion(id);
    const video = this.get(id);
    const end = this.company.clock.now().getTime() + CONVERSION_DURATION;
    this.company.clock.at(new Date(end), () => this.convert(video));
    return conversion;
  }

  /** The whole file, or a picture no wider than asked for. */
  async answer(id: string, query: URLSearchParams): Promise<Answer> {
    const file = this.get(id);
    const content = file.content instanceof URL ? await readFile(file.content) : file.content;
    const width = query.get('width');
    if (width !== null) {
      const picture = await drawPicture(content, Number(width));
      return new Answer(200, picture.type, picture.content, { ...harmless, ...cached });
    }
    const name = query.get('filename') ?? file.name;
    const type = SCRIPT.test(file.type) ? 'application/octet-stream' : file.type;
    return new Answer(200, type, content, {
      ...harmless,
      ...cached,
      'content-disposition': `attachment; filename="${headerText(name)}"`,
    });
  }

  private get(id: string): StoredFile {
    const file = this.files.get(id);
    refuseUnless(file, 404, `There is no file ${id}`);
    return file;
  }

  /** The films are the sent one, for nothing here can encode videos; so is the poster a drawing. */
  private convert(video: StoredFile): void {
    const isVideo = VIDEO.test((video.content as Buffer).toString('latin1', 0, 16));
    this.conversions.set(video.id, isVideo ? 'CONVERSION_FINISHED' : 'CONVERSION_FAILED_BAD_FILE');
    if (isVideo) {
      const { width, height } = poster;
      Object.assign(video, { width, height });
      const parts = { big: video, small: video, poster };
      Object.entries(parts).forEach(([part, file]) => this.files.set(`${video.id}_${part}`, file));
    }
  }
}

const poster: StoredFile = {
  id: 'poster',
  name: 'poster.svg',
  type: 'image/svg+xml',
  width: 1920,
  height: 1080,
  content: Buffer.from(
    `<svg xmlns="http://www.w3.org/2000/svg" width="1920" height="1080" viewBox="0 0 160 90">
      <rect width="160" height="90" fill="#2a4b6d" />
      <path d="M0 90 60 30l30 30 20-20 50 50z" fill="#4375a8" /><circle cx="120" cy="22" r="9" fill="#f2a024" />
    </svg>`,
  ),
};

/** Headers carry bytes: those of other scripts go out as UTF-8. */
function headerText(text: string): string {
  return Buffer.from(text.replace(/["\\\p{Cc}]/gu, '_')).toString('latin1');
}
