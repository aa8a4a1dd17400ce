// A record inside a record stands there as text, its quotes behind backslashes.
const SECRET = /((?:session_?id|token|password|pwd)(?:=|\\*":\\*"))[^&#"\\\s]+/gi;

/** A text as it may leave the client's memory: addresses and records in it carry session ids, tokens or passwords. */
export const withoutSecrets = (text: string): string => text.replace(SECRET, '$1*');
