import { StyleSheet } from 'react-native';
import { DividerLineH } from './dividers';

/**
 * The line between two rows of a recycled list. It lies on the row above it and adds no height, because the list keeps
 * the height of its last row when another row follows, and would cover the line.
 */
export const RowDivider = () => <DividerLineH style={{ marginTop: -StyleSheet.hairlineWidth }} />;
