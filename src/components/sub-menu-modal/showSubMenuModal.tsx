/*
 * Opens a modal card that lists entries as pressable rows, each with its icon, its title and a
 * trailing arrow. Control returns to the caller only through `onChange`, which receives the
 * pressed entry before the modal is hidden. Closing the card by its own control calls nothing of
 * the caller's.
 */
import { modalPortal } from '@client/base/dialogs/modalPortal';
import { slideModal } from '@client/base/dialogs/slideModal';
import { ModalWrap } from '@client/vek-component/dialogs/ModalWrap';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';

export interface SubMenuItem {
  /**
   * Doubles as the React key of the row, so titles must differ within one list.
   */
  title: string;
  iconName: string;
}

interface SubMenuOptions<Item extends SubMenuItem> {
  value?: readonly Item[];
  onChange(item: Item): void;
  title?: string;
}

/**
 * Shared by the title bar, its bottom border and the body, so that no seam shows between them.
 */
const FRAME_COLOR = '#3D4975';

/** The entries behind one tile of the warehouse home, in a card over the page. */
export function showSubMenuModal<Item extends SubMenuItem>(options: SubMenuOptions<Item>): void {
  // The default replaces only `undefined`. An empty list gives a card without rows.
  const { value: items = [], onChange, title } = options;
  // The card's height follows the number of entries: three give 62 * 3 + 112 = 298. `maxHeight`
  // caps it at 90%, and the `ScrollView` then scrolls the rows.
  modalPortal.show(
    <ModalWrap
      title={title}
      tintColor="#fff"
      showMenuSeparate={false}
      topMenuStyle={styles.bar}
      bottomWrapStyle={styles.body}
      style={[styles.card, { height: 62 * items.length + 112 }]}
      onClose={slideModal.hide}
    >
      <ScrollView>
        {items.map((item) => (
          <Pressable
            key={item.title}
            accessibilityRole="button"
            style={({ pressed }) => [styles.row, pressed && styles.pressed]}
            onPress={() => {
              // Runs before the modal hides and is not awaited. If it throws, the next line isn't
              // reached.
              onChange(item);
              slideModal.hide();
            }}
          >
            <View style={styles.name}>
              <IconFont name={item.iconName} size={24} color="#fff" />
              <EText numberOfLines={2} style={styles.title}>
                {item.title}
              </EText>
            </View>
            <IconFont name="youjiantou" size={16} color="#fff" />
          </Pressable>
        ))}
      </ScrollView>
    </ModalWrap>,
    { maskClosable: true },
  );
}

const styles = StyleSheet.create({
  card: { width: 315, maxHeight: '90%', borderRadius: 8, overflow: 'hidden' },
  bar: { backgroundColor: FRAME_COLOR, borderBottomColor: FRAME_COLOR },
  body: { backgroundColor: FRAME_COLOR },
  row: {
    minHeight: 60,
    marginHorizontal: 16,
    marginBottom: 12,
    padding: 16,
    borderRadius: 4,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    backgroundColor: '#1286F2',
  },
  pressed: { opacity: 0.8 },
  name: { flex: 1, flexDirection: 'row', alignItems: 'center' },
  title: { flex: 1, marginLeft: 8, fontSize: 16, lineHeight: 22, fontWeight: '600', color: '#fff' },
});
