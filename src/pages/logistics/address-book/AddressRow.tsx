/*
 * Shows one address with its optional tag, and below it the person, a copy button and an optional
 * edit button. The callbacks decide what the row offers: without `onPress` the address cannot be
 * pressed, without `onEdit` there is no edit button, and without `onDelete` swiping reveals no
 * delete item. The row keeps no state and leaves each change to its owner.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { SwipeCell } from '@client/vek-component/list/SwipeCell';
import { EText } from '@client/vek-component/text/EText';
import { Pressable, StyleSheet, View } from 'react-native';
import { Button } from '@/components/button/Button';
import { CopyButton } from '@/components/form-edit/cells/CellButtons';
import { Label } from '@/components/label/Label';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

interface AddressRowProps {
  /**
   * Copied as the second line of the text, below the name and the number, which are joined without
   * a space: "Ann" and "555" give "Ann555".
   */
  address: string;
  name?: string;
  mobile?: string;
  /**
   * Drawn inside the text of the address, two spaces after it, so it wraps along with the last
   * words. It is not part of the copied text.
   */
  tag?: string;
  onPress?(): void;
  onEdit?(): void;
  /**
   * The result is discarded, so a returned promise is not awaited here and its failure has to be
   * handled by the callback itself.
   */
  onDelete?(): unknown;
}

export function AddressRow({
  address,
  name = '',
  mobile = '',
  tag,
  onPress,
  onEdit,
  onDelete,
}: AddressRowProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { fonts, fontFunScaling } = useTheme();
  return (
    <SwipeCell
      rightItems={onDelete ? [{ text: t('delete'), type: 'delete', onPress: () => void onDelete() }] : []}
    >
      <View style={styles.row}>
        <Pressable
          role="button"
          disabled={!onPress}
          style={({ pressed }) => [styles.body, pressed && styles.pressed]}
          onPress={onPress}
        >
          <EText style={styles.address}>
            {address}
            {tag ? <EText style={styles.tag}>{`  ${tag}`}</EText> : null}
          </EText>
        </Pressable>
        <View style={styles.foot}>
          <View style={styles.person}>
            {name ? <EText style={styles.fact}>{name}</EText> : null}
            {mobile ? <Label type="phone" value={mobile} style={styles.fact} /> : null}
          </View>
          <CopyButton text={`${name}${mobile}\n${address}`} />
          {onEdit && (
            <Button
              kind="word"
              text={t('edit')}
              textSize={fontFunScaling(fonts.sizeAssist)}
              onPress={onEdit}
            />
          )}
        </View>
      </View>
    </SwipeCell>
  );
}

/**
 * The address and the foot are each at least 44 high, which keeps both easy to touch. The pressed
 * style applies to the address part only, since the foot has buttons of its own.
 */
const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    row: {
      paddingHorizontal: space.hSpacingSm,
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderBottomColor: colors.divideLineColor,
      backgroundColor: colors.primaryBackgroundColor,
    },
    body: { minHeight: 44, justifyContent: 'center', paddingTop: 8 },
    pressed: { opacity: 0.6 },
    address: { fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    tag: { fontSize: fonts.sizeAssist, color: colors.navKeyInfoColor },
    foot: { minHeight: 44, flexDirection: 'row', alignItems: 'center' },
    person: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8 },
    fact: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
  });
