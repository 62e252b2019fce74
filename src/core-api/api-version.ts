/** The server's interface that this code was made for. Who needs a newer one raises it. */
export const API_VERSION = 0x1;
