import { HeaderIcon } from '@client/vek-component/navigation/HeaderIcon';
import { HeaderWord } from '@client/vek-component/navigation/HeaderWord';
import { StyleSheet, View } from 'react-native';
import { DropDownList } from '@/components/drop-down/DropDownList';
import type { NavItem } from './NavItem';

function Item({ item }: { item: NavItem }) {
  const { type, source = 'more', text, dropdownDataSource: entries = [], hanler } = item;
  if (type === 'title') return <HeaderWord text={text} onPress={hanler} />;
  if (type === 'icon') return <HeaderIcon name={source} label={text} onPress={() => hanler?.()} />;
  return (
    <DropDownList
      items={entries}
      label={text}
      contentView={<HeaderIcon name={source} />}
      dropdownExtStyle={styles.menu}
      onItemClickAtIndex={(index) => entries[index]?.hanlder()}
    />
  );
}

export const NavItems = ({ items }: { items: readonly NavItem[] }) => (
  <View style={styles.items}>{items.map((item) => !item.hidden && <Item key={item.key} item={item} />)}</View>
);

const styles = StyleSheet.create({
  items: { flexDirection: 'row', alignItems: 'center' },
  menu: { width: 190, minHeight: 0 },
});
