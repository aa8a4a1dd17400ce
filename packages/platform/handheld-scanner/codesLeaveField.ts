import type { TextInputProps } from 'react-native';

/**
 * Props of a text field that is never for codes, such as a quantity or a search by name. A scanned code is taken out of it
 * again, also on pages that take no codes.
 */
export const codesLeaveField = { dataSet: { scans: 'leave' } } as TextInputProps;
