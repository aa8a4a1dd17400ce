export { CheckBox } from '@client/vek-component/controls/CheckBox';
