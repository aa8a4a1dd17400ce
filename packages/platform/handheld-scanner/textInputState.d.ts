declare module 'react-native/Libraries/Components/TextInput/TextInputState' {
  import type { TextInput } from 'react-native';

  const TextInputState: {
    /** Makes React Native forget that the field has the focus. The field keeps it. */
    blurInput(field: TextInput | null): void;
  };
  export default TextInputState;
}
