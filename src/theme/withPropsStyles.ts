export { useStyles, withPropsStyles } from '@client/base/theme/theme';
