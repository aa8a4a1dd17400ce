export { ETextInput, type ETextInputProps } from '@client/vek-component/text/ETextInput';
