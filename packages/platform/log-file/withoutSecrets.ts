const NAME = '(?:session_?id|token|password|pwd)';
const IN_URL = new RegExp(`(${NAME}=)[^&#"\\\\\\s]+`, 'gi');
// Also matches nested JSON, whose quotes are escaped with backslashes. A password may contain "&", "#" or spaces.
const IN_JSON = new RegExp(`(${NAME}\\\\*":\\\\*")[^"]*[^"\\\\]`, 'gi');

/** Masks session ids, tokens and passwords in the URLs and JSON of a text. */
export const withoutSecrets = (text: string): string => text.replace(IN_URL, '$1*').replace(IN_JSON, '$1*');
