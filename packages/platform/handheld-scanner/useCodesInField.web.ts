import type { TextInputProps } from 'react-native';

export const useCodesInField = (_props: TextInputProps): TextInputProps => ({});
