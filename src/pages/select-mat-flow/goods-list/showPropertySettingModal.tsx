/*
 * Shows a sheet in which the user ticks what goods rows display and which custom properties the
 * filter offers. The ticks live in a draft inside the sheet, and the caller's setting is not
 * touched while the user edits. Pressing the confirm button closes the sheet and hands the draft
 * to onConfirm; closing it in another way drops the draft.
 */
import { slideModal } from '@client/base/dialogs/slideModal';
import { useTranslation } from '@client/base/i18n/localization';
import { CheckBox } from '@client/vek-component/controls/CheckBox';
import { ModalWrap } from '@client/vek-component/dialogs/ModalWrap';
import { TabsView } from '@client/vek-component/tabs/TabsView';
import { EText } from '@client/vek-component/text/EText';
import { useState } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { Button } from '@/components/button/Button';
import type { GoodsCustomProp } from '@/core/session/userData';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { AttributeSetting } from '../list/SelectMatsStore';

interface PropertySettingProps {
  setting: AttributeSetting;
  /** The account's own goods properties, which the user may add to the filter. */
  customProps: readonly GoodsCustomProp[];
  onConfirm(setting: AttributeSetting): void;
}

/** Lets the user choose what the rows of the goods list show and which properties its filter offers. */
export function showPropertySettingModal(props: PropertySettingProps): void {
  // The callback refers to the constant that this very call assigns. That works because it runs on
  // a later press, when the assignment is done.
  const sheet = slideModal.show(<PropertySetting {...props} onClose={() => sheet.hide()} />, {
    maskClosable: false,
    isSwipeable: false,
  });
}

function PropertySetting({
  setting,
  customProps,
  onConfirm,
  onClose,
}: PropertySettingProps & { onClose(): void }) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  // Starts as the caller's object, so it must be replaced by a copy on each change and never
  // mutated.
  const [show, setShow] = useState(setting.show);
  // 0 lists the built-in fields, 1 the custom properties. Without custom properties no tab bar is
  // rendered, so the value stays 0.
  const [tab, setTab] = useState(0);

  const renderCheckboxRow = (key: string, label: string, checked: boolean, onPress: () => void) => (
    <Pressable key={key} role="checkbox" aria-checked={checked} style={styles.row} onPress={onPress}>
      <CheckBox checked={checked} />
      <EText style={styles.label}>{label}</EText>
    </Pressable>
  );

  // The first entry of each pair is also the key in the draft that the row toggles, so the two
  // must stay equal.
  const fields = [
    ['picture', t('picture')],
    ['price', t('price')],
    ['stock', t('stock')],
  ] as const;

  function toggleProp(code: string) {
    // Filtering tells both cases apart: with ['a', 'b'], toggling 'a' leaves one entry of two, so
    // it was checked and is now removed. Toggling 'c' leaves both, so it is appended at the end.
    const others = show.filterCustomProps.filter((other) => other !== code);
    const wasChecked = others.length < show.filterCustomProps.length;
    setShow({ ...show, filterCustomProps: wasChecked ? others : [...others, code] });
  }

  return (
    <ModalWrap title={t('goodsList.settings')} onClose={onClose}>
      {customProps.length > 0 && (
        <TabsView
          items={[t('goodsList.shownFields'), t('filter')].map((title) => ({ key: title, item: { title } }))}
          activeItemIndex={tab}
          onTabItemClick={setTab}
        />
      )}
      <ScrollView style={styles.body}>
        {tab === 0
          ? fields.map(([field, label]) =>
              renderCheckboxRow(field, label, show[field], () => setShow({ ...show, [field]: !show[field] })),
            )
          : customProps.map(({ code = '', name }) =>
              renderCheckboxRow(code, name, show.filterCustomProps.includes(code), () => toggleProp(code)),
            )}
      </ScrollView>
      <View style={styles.foot}>
        <Button
          kind="main"
          text={t('confirm').trim()}
          onPress={() => {
            // Closing comes first, so an error thrown by the caller's handler does not leave the
            // sheet open.
            onClose();
            onConfirm({ show });
          }}
        />
      </View>
    </ModalWrap>
  );
}

const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    body: { minHeight: 144, maxHeight: 380 },
    row: {
      minHeight: 48,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 10,
      paddingHorizontal: space.hSpacingSm,
    },
    label: { flex: 1, fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    foot: { paddingVertical: 8, paddingHorizontal: space.hSpacingSm },
  });
