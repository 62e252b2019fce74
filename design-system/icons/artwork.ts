/**
 * The outlines of one shape on a grid of 24 by 24 units: filled, never stroked, with the absolute commands
 * M, L, H, V, C and Z. A hole runs the other way round than the outline about it, unless the shape is `evenOdd`.
 */
export type Shape = string | { evenOdd: string };

/** Where an outline that is only made smaller would blur, a drawing of its own, on a grid of 16 by 16 units. */
export const smallArtwork: Record<string, Shape[]> = {};

/** Every icon by its name: `check-circle` becomes the element `vorno-icon-check-circle`. */
export const artwork: Record<string, Shape[]> = {
  'arrow-back': [
    'M14.293 4.293C14.683 3.902 15.317 3.902 15.707 4.293C16.098 4.683 16.098 5.317 15.707 5.707L9.414 12L15.707 18.293C16.098 18.683 16.098 19.317 15.707 19.707C15.317 20.098 14.683 20.098 14.293 19.707L7.293 12.707C6.902 12.317 6.902 11.683 7.293 11.293Z',
  ],
  'arrow-forward': [
    'M9.707 4.293C9.317 3.902 8.683 3.902 8.293 4.293C7.902 4.683 7.902 5.317 8.293 5.707L14.586 12L8.293 18.293C7.902 18.683 7.902 19.317 8.293 19.707C8.683 20.098 9.317 20.098 9.707 19.707L16.707 12.707C17.098 12.317 17.098 11.683 16.707 11.293Z',
  ],
  'check-circle': [
    'M12 2C6.477 2 2 6.477 2 12C2 17.523 6.477 22 12 22C17.523 22 22 17.523 22 12C22 6.477 17.523 2 12 2ZM6.793 12.957C6.402 12.567 6.402 11.933 6.793 11.543C7.183 11.152 7.817 11.152 8.207 11.543L10.5 13.836L15.793 8.543C16.183 8.152 16.817 8.152 17.207 8.543C17.598 8.933 17.598 9.567 17.207 9.957L11.207 15.957C10.817 16.348 10.183 16.348 9.793 15.957Z',
  ],
};
