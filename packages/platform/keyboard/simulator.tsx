export { KeyboardAvoidingView, KeyboardAwareScrollView, KeyboardProvider } from './index.web';
