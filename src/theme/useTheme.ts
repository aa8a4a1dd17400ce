export { type Theme, useTheme } from '@client/base/theme/theme';
