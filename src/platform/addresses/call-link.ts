/** Behind the code of a country, "(0)" is for calls within it. Only Italy's numbers keep their zero. */
const ZERO_WITHIN_COUNTRY = /^((?:\+|00)(?!39)[^(]*)\(0\)/;

/** The address that calls a number, which people write as they like. */
export const callLink = (number: string): string => `tel:${number.replace(ZERO_WITHIN_COUNTRY, '$1')}`;
