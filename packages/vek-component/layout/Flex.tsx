/*
 * Lays children out in a vertically centred row that doesn't wrap, where each `Flex.Item` takes an
 * equal share of the free width. A caller's `style` comes last and overrides these defaults.
 */
import { StyleSheet, View, type ViewProps } from 'react-native';

/** An equal-width share of a row. */
export function FlexItem({ style, ...rest }: ViewProps) {
  return <View {...rest} style={[styles.item, style]} />;
}
FlexItem.displayName = 'FlexItem';

export function Flex({ style, ...rest }: ViewProps) {
  return <View {...rest} style={[styles.row, style]} />;
}
Flex.displayName = 'Flex';
Flex.Item = FlexItem;

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'nowrap', justifyContent: 'flex-start', alignItems: 'center' },
  item: { flex: 1, justifyContent: 'center' },
});
