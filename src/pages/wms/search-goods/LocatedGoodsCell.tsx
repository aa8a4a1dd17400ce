/*
 * Draws one found style as a row that has two forms. Both share the same content of style head and
 * stock number. In the normal form a button at the end opens the distribution of the stock; while
 * goods are selected, the whole row is one checkbox and that button is gone. The cell keeps no
 * state: the parent passes in whether it is selected and handles each press.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { CheckBox } from '@client/vek-component/controls/CheckBox';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { StyleHead } from '@client/vek-component/line-choice/StyleHead';
import { EText } from '@client/vek-component/text/EText';
import { Pressable, StyleSheet, View } from 'react-native';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { LocatedGoods } from './LocatedGoodsStore';

interface LocatedGoodsCellProps {
  info: LocatedGoods;
  showCheckbox?: boolean;
  isSelected?: boolean;
  /**
   * Needed just while showCheckbox is set, as the plain row never calls it.
   */
  onToggleSelect?(): void;
  /** Shows where the stock of each colour and size lies. */
  onExpand(): void;
}

/** A found style with its stock and locations. While goods are selected, a press anywhere selects it. */
export function LocatedGoodsCell(props: LocatedGoodsCellProps) {
  const { info, showCheckbox, isSelected = false, onToggleSelect, onExpand } = props;
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { colors } = useTheme();
  // Built once for both forms, so a change here shows in each. The CheckBox gets no press handler
  // of its own; the row around it takes the press.
  const content = (
    <>
      {showCheckbox && <CheckBox checked={isSelected} size={20} />}
      <View style={styles.head}>
        <StyleHead
          picture={{ docIDs: info.fileId }}
          code={info.styleCode}
          name={info.styleName}
          facts={info.showLocations}
        />
      </View>
      <View style={styles.stock}>
        <EText style={styles.num}>{info.invNum}</EText>
        <EText style={styles.title}>{t('stock')}</EText>
      </View>
    </>
  );
  if (showCheckbox) {
    return (
      <Pressable role="checkbox" aria-checked={isSelected} style={styles.row} onPress={onToggleSelect}>
        {content}
      </Pressable>
    );
  }
  return (
    <View style={styles.row}>
      {content}
      <Pressable
        role="button"
        aria-label={`${t('_warehouse.distribution')} ${info.styleCode}`}
        style={styles.expand}
        onPress={onExpand}
      >
        <IconFont name="zhankai" size={18} color={colors.navKeyInfoColor} />
      </Pressable>
    </View>
  );
}

/**
 * The expand button is 44 by 44 around an icon of size 18, so it is easier to hit. Its margin of
 * -8 moves it into the row's padding. Tabular digits keep the stock numbers of different rows
 * aligned.
 */
const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    row: {
      minHeight: 60,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 10,
      paddingHorizontal: space.hSpacingSm,
      paddingVertical: 8,
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderColor: colors.divideLineColor,
      backgroundColor: colors.primaryBackgroundColor,
    },
    head: { flex: 1 },
    stock: { alignItems: 'flex-end' },
    num: {
      fontSize: fonts.sizeSum,
      fontWeight: '600',
      fontVariant: ['tabular-nums'],
      color: colors.primaryInfoColor,
    },
    title: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    expand: { width: 44, height: 44, marginRight: -8, alignItems: 'center', justifyContent: 'center' },
  });
