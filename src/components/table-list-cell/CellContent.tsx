import { useTranslation } from '@client/base/i18n/localization';
import { DropDownBase } from '@client/ui/drop-down/dropDownBase';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { StyleSheet, View } from 'react-native';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { ContentValue } from './ContentValue';
import type { ContentItem } from './TableListCellItem';

interface CellContentProps {
  items: readonly ContentItem[];
  /** How many lines a label may take. */
  numberOfLine?: number;
  /** Of an item that names none. */
  minWidth?: ContentItem['minWidth'];
}

/** The facts of a row, each with its label. */
export function CellContent({ items, numberOfLine = 1, minWidth = '50%' }: CellContentProps) {
  const styles = useStyles(getStyles);
  const shown = items.filter(({ hide }) => !hide);
  if (!shown.length) return null;
  return (
    <View style={styles.content}>
      {shown.map((item, index) => (
        <View
          // biome-ignore lint/suspicious/noArrayIndexKey: labels may repeat, and their places stay
          key={index}
          style={[
            styles.item,
            { minWidth: item.minWidth ?? minWidth },
            item.width !== undefined && { width: item.width },
            item.wrapperStyle,
          ]}
        >
          {item.detailContentItems?.length ? (
            <Details item={item} />
          ) : (
            <>
              {Boolean(item.title) && !item.hideTitle && (
                <EText
                  numberOfLines={item.numberOfLines ?? numberOfLine}
                  style={[styles.label, item.titleStlye]}
                >
                  {item.title}
                </EText>
              )}
              <ContentValue item={item} />
            </>
          )}
        </View>
      ))}
    </View>
  );
}

/** A fact that is made up of others: a press lists them. */
function Details({ item }: { item: ContentItem }) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { colors, fontFunScaling } = useTheme();
  const details = item.detailContentItems ?? [];
  return (
    <DropDownBase
      options={details.map(({ title, titleValue = '' }) => `${title} ${titleValue}`)}
      style={styles.details}
    >
      <EText style={styles.label}>{item.title}</EText>
      <EText style={[styles.value, item.titleValueStlye]}>{item.titleValue}</EText>
      <EText style={styles.label}>{t('particulars')}</EText>
      <IconFont name="unfold" size={fontFunScaling(12)} color={colors.secondaryInfoColor} />
    </DropDownBase>
  );
}

const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({
    content: { flexDirection: 'row', flexWrap: 'wrap', rowGap: 4 },
    item: { flexDirection: 'row', alignItems: 'baseline', gap: 4, maxWidth: '100%', paddingRight: 8 },
    label: { flexShrink: 0, maxWidth: '60%', fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    value: { flexShrink: 1, fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    details: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  });
