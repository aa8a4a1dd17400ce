export { KeyboardAvoidingView, KeyboardProvider } from './index.web';
