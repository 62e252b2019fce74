/** The files to store for use without a network; a name that changes with the content needs no revision. */
declare const FILES_TO_STORE: { url: string; revision: string | null }[];

/** Where this build's error reports go; empty when it makes none. */
declare const ERROR_REPORTS_ADDRESS: string;
