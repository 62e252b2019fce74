/*
 * Sends files and checks what comes back: sizes, names, headers, parts and refusals. The first
 * test works on a company of its own, whose clock it can move directly; the others share one
 * running server and one user's token, and use new uploads or the demo files. `ask` speaks to the
 * API with the token, `upload` and `get` use the media addresses without it, and `send` joins the
 * steps of a whole upload.
 */
import { readFile } from 'node:fs/promises';
import sharp from 'sharp';
import { afterAll, beforeAll, describe, expect, it } from 'vitest';
import { type UploadUrlDTO } from '../../../src/core-api/files/files.dto';
import { sendCommands } from '../../control/send-commands';
import { signIn } from '../../identity/sign-in.fixture';
import { startTenantServer } from '../../tenant-server';
import { openCompany } from '../company.fixture';
import { ben } from '../users/users.demo';
import { demoFiles } from './files.demo';

describe('files', () => {
  let url: string;
  let close: () => Promise<void>;
  let token: string;

  beforeAll(async () => {
    ({ url, close } = await startTenantServer({ control: true }));
    token = (await signIn(url, 'ada')).access_token;
  });
  afterAll(() => close());

  // `request` is method and path in one string, split at the space. Without `body`,
  // `JSON.stringify` gives undefined and no body is sent, as `fetch` demands for a GET.
  const ask = async (request: string, body?: unknown) => {
    const [method, path] = request.split(' ');
    const answer = await fetch(`${url}/api/v1/files/${path}`, {
      method,
      headers: { authorization: `Bearer ${token}`, 'content-type': 'application/json' },
      body: JSON.stringify(body),
    });
    return answer.json();
  };
  const demo = async (name: string) =>
    new Uint8Array(await readFile(new URL(`demo/${name}`, import.meta.url)));
  // Gives back only the status, so that refusals can be checked too. No token goes along: the
  // signature in the address has to do.
  const upload = async (address: string, type: string, content: string | Uint8Array<ArrayBuffer>) =>
    (await fetch(address, { method: 'PUT', headers: { 'content-type': type }, body: content })).status;
  const send = async (
    name: string,
    type: string,
    content: string | Uint8Array<ArrayBuffer>,
  ): Promise<string> => {
    const { file_id: id, signed_url: address } = await ask('POST upload-urls', { file_name: name });
    expect(await upload(address, type, content)).toBe(200);
    return id;
  };
  const get = (path: string, headers = {}) => fetch(`${url}/media/${path}`, { headers });
  // Measured from the picture's own bytes, so it shows what was really sent and not what a header
  // says.
  const widthOf = async (answer: Response) => (await sharp(await answer.arrayBuffer()).metadata()).width;

  it('tells the size of a sent picture or film, and refuses to attach what was never sent', async () => {
    const { files, clock } = openCompany().company;
    const store = async ({ file_id: id, signed_url: address }: UploadUrlDTO, type: string, name: string) => {
      // The store takes the signature by itself, so it is cut out of the address here, as the
      // route does with the query.
      const signature = new URL(address).searchParams.get('signature');
      await files.store(id, signature, type, Buffer.from(await demo(name)));
      return { file_id: id, file_name: name, mime_type: type, streamable_video: false };
    };
    const picture = await store(files.createUpload(url, 'party.jpg'), 'image/jpeg', 'party.jpg');
    const film = await store(files.createConversion(url), 'video/mp4', 'tour.mp4');
    files.startConversion(film.file_id);
    // Ten seconds let the conversion finish before the film is described.
    clock.forward(10_000);
    expect(files.describe([picture, film])).toEqual([
      { ...picture, width: 840, height: 560 },
      { ...film, width: 1920, height: 1080 },
    ]);
    // The rest of the attachment is as before, so it is the unknown id alone that gets it refused.
    expect(() => files.describe([{ ...picture, file_id: 'x' }])).toThrow('404');
  });

  it('hands out a sent picture whole and smaller, under its own name', async () => {
    const picture = await demo('party.jpg');
    const id = await send('Sommerfest "Süd" ☀.jpg', 'image/jpeg', picture);

    const whole = await get(`groups/any/${id}`);
    expect(new Uint8Array(await whole.arrayBuffer())).toEqual(picture);
    // `fetch` gives a header as one character for each byte. Turning these back into bytes and
    // reading them as UTF-8 brings back the "ü" and the sun.
    const name = Buffer.from(whole.headers.get('content-disposition') ?? '', 'latin1').toString();
    // Quotes within the name become underscores, since they would end the quoted file name too
    // early.
    expect(name).toBe('attachment; filename="Sommerfest _Süd_ ☀.jpg"');

    expect(await widthOf(await get(`groups/any/${id}?width=500`))).toBe(500);
    // The picture is 840 pixels wide and is never enlarged, so asking for 1920 gives 840.
    expect(await widthOf(await get(`groups/any/${id}?width=1920`))).toBe(840);
    const avatar = await get(`avatars/${ben.user_profile.profile_picture}?width=96`);
    // The portrait is stored as SVG; asked for with a width, it arrives as a PNG.
    expect(avatar.headers.get('content-type')).toBe('image/png');
    expect(await widthOf(avatar)).toBe(96);
  });

  // The fourth value is the type that is sent back, given only where it differs from the uploaded
  // one, as for JavaScript.
  it.each([
    ['page.html', 'text/html', '<script>alert(1)</script>'],
    [
      'drawing.svg',
      'image/svg+xml',
      '<svg xmlns="http://www.w3.org/2000/svg"><script>alert(1)</script></svg>',
    ],
    ['data.json', 'application/json', '{ broken'],
    ['notes.js', 'text/javascript', 'alert(1)', 'application/octet-stream'],
  ])('never lets %s run as a part of the site', async (name, type, content, sentAs = type) => {
    const answer = await get(`chats/any/${await send(name, type, content)}`);
    // The content comes back unaltered, even broken JSON; it is the headers below that keep a
    // browser from running it.
    expect(await answer.text()).toBe(content);
    expect(answer.headers.get('content-type')).toContain(sentAs);
    expect(answer.headers.get('content-disposition')).toBe(`attachment; filename="${name}"`);
    // Bars scripts should the file be opened as a page after all, while `nosniff` on the next line
    // keeps the browser from guessing another type.
    expect(answer.headers.get('content-security-policy')).toContain('sandbox');
    expect(answer.headers.get('x-content-type-options')).toBe('nosniff');
  });

  it('converts a video for a while, and refuses what is none', async () => {
    const convert = async (content: string | Uint8Array<ArrayBuffer>) => {
      const { file_id: id, signed_url: address } = await ask('POST video-conversions');
      await upload(address, 'video/quicktime', content);
      // The upload alone starts nothing; this request does.
      await ask(`PUT video-conversions/${id}`, { status: 'FILE_UPLOADED' });
      return id;
    };
    const statusOf = async (id: string) => (await ask(`GET video-conversions/${id}`)).response_status;
    const video = await convert(await demo('tour.mp4'));
    // Accepted as an upload like any other: that it is no video shows only in the outcome of the
    // conversion.
    const text = await convert('no video');

    expect(await statusOf(video)).toBe('CONVERSION_RUNNING');
    // The converted versions can't be fetched while the conversion runs.
    expect((await get(`tasks/any/${video}_big`)).status).toBe(404);
    // The server keeps its company to itself, so its clock is moved by a command and not directly.
    await sendCommands(url, { forward: 10 });
    expect(await statusOf(video)).toBe('CONVERSION_FINISHED');
    expect(await statusOf(text)).toBe('CONVERSION_FAILED_BAD_FILE');

    expect(await widthOf(await get(`tasks/any/${video}_poster?width=800`))).toBe(800);
    // The stored name isn't used here: `filename` in the query sets the one for the download.
    const film = await get(`tasks/any/${video}_big?filename=tour.mp4`);
    expect(film.headers.get('content-disposition')).toBe('attachment; filename="tour.mp4"');
  });

  // The film has 152684 bytes. Both ends of a range count, so 4-7 is four bytes, and -100 means
  // the last hundred, from 152684 - 100 = 152584 on. A start beyond the end gets 416 and no
  // content, and a request for two ranges at once gets the whole film with 200.
  it.each([
    ['bytes=4-7', 206, 'bytes 4-7/152684', 4],
    ['bytes=-100', 206, 'bytes 152584-152683/152684', 100],
    ['bytes=999999-', 416, 'bytes */152684', 0],
    ['bytes=0-1,5-6', 200, null, 152684],
  ])('answers a player that wants %s with %i', async (range, status, position, length) => {
    const answer = await get(`groups/any/${demoFiles.tour}_small`, { range });
    expect([answer.status, answer.headers.get('content-range')]).toEqual([status, position]);
    expect((await answer.arrayBuffer()).byteLength).toBe(length);
  });

  it('refuses unsigned uploads, and pictures of what is none', async () => {
    const { signed_url: address } = await ask('POST upload-urls', { file_name: 'a.txt' });
    // The pattern takes everything from the signature to the end of the address, so only the
    // signature check can refuse this.
    expect(await upload(address.replace(/signature=.*/, 'signature=x'), 'text/plain', 'a')).toBe(403);
    expect((await get('general/nothing')).status).toBe(404);
    // Without a width this text file could be sent as it is; a width asks for a picture, which
    // can't be made from it.
    expect((await get(`general/${demoFiles.canteen}?width=96`)).status).toBe(415);
    expect((await get(`general/${demoFiles.party}?width=x`)).status).toBe(400);
  });
});
