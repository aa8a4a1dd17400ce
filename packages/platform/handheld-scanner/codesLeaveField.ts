import type { TextInputProps } from 'react-native';

/**
 * Props of a text field with `autoCorrect={false}` that is not for codes, such as a search by name. In a browser, a
 * scanned code is taken out of it again.
 */
export const codesLeaveField = { dataSet: { scans: 'leave' } } as TextInputProps;
