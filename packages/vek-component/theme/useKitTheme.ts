export { useStyles as useKitStyles, useTheme as useKitTheme } from '@client/base/theme/theme';
