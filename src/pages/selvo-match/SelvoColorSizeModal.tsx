/*
 * Lets the user pick one colour and one size of an own style and relates the partner's line to
 * that pair. The choice lives in this component until Confirm hands it to the store, whose result
 * decides whether the sheet closes. A second way out closes the sheet and opens the store's style
 * selection for the same line.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import { joinTexts } from '@client/base/i18n/joinTexts';
import { useTranslation } from '@client/base/i18n/localization';
import type { SelvoDetail } from '@client/contract/selvo';
import { TallSheet } from '@client/vek-component/dialogs/TallSheet';
import { OptionChips } from '@client/vek-component/drop-sheet/OptionChips';
import { EText } from '@client/vek-component/text/EText';
import { useState } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { Button } from '@/components/button/Button';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { PartnerLine } from './PartnerLine';
import type { SelvoOption } from './pickerRows';
import type { SelvoMatchStore } from './SelvoMatchStore';
import type { OwnStyle } from './selvoRows';

/**
 * OwnStyle contributes the style's ID, code and name; the options offered should belong to that
 * same style, because confirm sends the chosen pair together with styleId.
 */
export interface SelvoColorSizeModalProps extends OwnStyle {
  store: SelvoMatchStore;
  detail: SelvoDetail;
  colorOptions: readonly SelvoOption[];
  sizeOptions: readonly SelvoOption[];
  /**
   * Either preselection may be missing, and the user then has to pick that part before Confirm is
   * enabled.
   */
  preselectedColorSid?: string;
  preselectedSizeSid?: string;
  onClose(): void;
}

/** The colours and sizes of one own style, one of which stands for the partner's. */
export function SelvoColorSizeModal(props: SelvoColorSizeModalProps) {
  const { store, detail, styleId, onClose } = props;
  const styles = useStyles(getStyles);
  const { t } = useTranslation();
  const params = useGlobalData(BizParamsStore);
  // The preselected values are read at the first render and not again, so later changes of these
  // props don't overwrite what the user has picked.
  const [color, setColor] = useState(props.preselectedColorSid);
  const [size, setSize] = useState(props.preselectedSizeSid);

  // Closes this sheet before asking for the next, so the two don't stack. Search mode starts with
  // an empty key, not with the style being left.
  function changeStyle() {
    onClose();
    store.showRelSelect({ detail, mode: 'search' });
  }

  async function confirm() {
    // Repeats the button's disabled condition, and also narrows both values to strings for the
    // call below.
    if (!color || !size) return;
    const result = await store.confirmRelate(detail, styleId, color, size);
    // Any other result, such as colorPending, keeps the sheet open with the choice intact, so the
    // user can try another pair.
    if (result === 'matched') onClose();
  }

  // Builds a single-choice group: pressing a chip replaces the chosen sid, and pressing the chosen
  // one again does not clear it. With options 2 and 4 and chosen 4, just the second is checked.
  const chips = (
    options: readonly SelvoOption[],
    chosen: string | undefined,
    choose: (sid: string) => void,
  ) => (
    <OptionChips
      options={options.map(({ sid, name }) => ({ value: sid, title: name, checked: sid === chosen }))}
      onPress={choose}
    />
  );

  return (
    <TallSheet title={t('selectSpec')} onClose={onClose}>
      <PartnerLine detail={detail} />
      <View style={styles.style}>
        <EText numberOfLines={2} style={styles.styleName}>
          {joinTexts([props.styleCode, props.styleName])}
        </EText>
        <Pressable role="button" hitSlop={12} onPress={changeStyle}>
          <EText style={styles.link}>{t('selvoChangeStyle')}</EText>
        </Pressable>
      </View>
      <ScrollView style={styles.options} contentContainerStyle={styles.groups}>
        <EText style={styles.caption}>{params.getColorName()}</EText>
        {chips(props.colorOptions, color, setColor)}
        <EText style={styles.caption}>{params.getSizeName()}</EText>
        {chips(props.sizeOptions, size, setSize)}
      </ScrollView>
      <Button
        kind="main"
        text={t('confirm').trim()}
        disabled={!color || !size}
        style={styles.confirm}
        onPress={confirm}
      />
    </TallSheet>
  );
}

/**
 * The options take the remaining height and scroll, which keeps Confirm in view however many
 * colours there are.
 */
const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    style: {
      minHeight: 44,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 10,
      paddingHorizontal: space.hSpacingSm,
      backgroundColor: colors.primaryGroupBackgroundColor,
    },
    styleName: { flex: 1, fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    link: { fontSize: fonts.sizeBase, color: colors.navKeyInfoColor },
    options: { flex: 1 },
    groups: { gap: 10, padding: space.hSpacingSm },
    caption: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    confirm: { margin: space.hSpacingSm },
  });
