// Also matches nested JSON, whose quotes are escaped with backslashes.
const SECRET = /((?:session_?id|token|password|pwd)(?:=|\\*":\\*"))[^&#"\\\s]+/gi;

/** Masks session ids, tokens and passwords in the URLs and JSON of a text. */
export const withoutSecrets = (text: string): string => text.replace(SECRET, '$1*');
