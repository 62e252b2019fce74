/** Finds a web address, with or without its scheme, anywhere in a text. */
export const URL_REGEX =
  /(www\.)?[-a-zA-Z0-9@:%._+~#=]{1,256}\.[a-zA-Z0-9()]{1,7}\b([-a-zA-Z0-9()@:%_+.~#?&/=]*)/;

/** Rough on purpose: whether an address exists, only a message to it can tell. */
export const EMAIL_REGEX = /.+@.+\..+/;
