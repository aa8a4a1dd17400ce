/*
 * Draws one history record as a card: the date and a chip with the kind of operation, a title,
 * then the head fields and the changed lines. The texts for the last two are worked out in
 * `changeTexts` from the card and the page it is on, so that the component just lays them out.
 * With `onDetailPress` the title row becomes a link; without it the row is plain.
 */
import { joinTexts } from '@client/base/i18n/joinTexts';
import { useTranslation } from '@client/base/i18n/localization';
import { punctuate } from '@client/base/i18n/punctuate';
import { OpType } from '@client/contract/billHistory';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { Pressable, StyleSheet, View } from 'react-native';
import { StatusChips } from '@/components/table-list-cell/StatusChips';
import type { BizParamsStore } from '@/core/params/BizParamsStore';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { changedLines, type HistoryPage, headFields } from './changeTexts';
import { getOptypeName, type RecordCard } from './recordCard';

/**
 * Typed as plain strings so that `includes` accepts the `opType` of a card.
 */
const BLUE_KINDS: readonly string[] = [OpType.create, OpType.deliverSale];

/**
 * `page` matters for the texts alone; the layout is the same on both history pages.
 */
interface RecordCardViewProps {
  card: RecordCard;
  page: HistoryPage;
  params: BizParamsStore;
  /** Makes the title a link to the record's details. */
  onDetailPress?(): void;
}

/** One record of a bill's history: when, who, and what changed. */
export function RecordCardView({ card, page, params, onDetailPress }: RecordCardViewProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const styles = useStyles(getStyles);
  // Used twice: to choose the head fields, and to hide the chip on share records.
  const tab = getOptypeName(card.opType);
  const fields = headFields(card, tab, page);
  const lines = changedLines(card, page, params);
  // Creation and sale deliveries get a blue chip, other records an orange one.
  const color = BLUE_KINDS.includes(card.opType) ? colors.blueColor : colors.orangeColor;
  // Built once for both the link and the plain row. A keyword "A1" is shown as "#A1" with the
  // name; without a keyword there is no stray "#".
  const title = (
    <EText style={styles.title}>{joinTexts([card.keyword && `#${card.keyword}`, card.name])}</EText>
  );

  // The two blocks are left out when empty, since each draws a dividing line at its top. A head
  // field without a label shows its value alone. Label and value together form the key, so a card
  // should not repeat the same pair. The press handler is wrapped so that `onDetailPress` does not
  // receive the press event.
  return (
    <View style={styles.card} testID="history-record">
      <View style={styles.row}>
        <EText style={styles.label}>{card.updatedDate}</EText>
        <StatusChips
          tags={[{ title: card.opTypeName || t('_detail.changes'), hide: tab === 'share', style: { color } }]}
        />
      </View>
      {onDetailPress ? (
        <Pressable role="link" hitSlop={8} style={styles.row} onPress={() => onDetailPress()}>
          {title}
          <EText style={[styles.label, styles.link]}>{t('detail')}</EText>
          <IconFont name="open" size={14} color={colors.navKeyInfoColor} />
        </Pressable>
      ) : (
        <View style={styles.row}>{title}</View>
      )}
      {fields.length > 0 && (
        <View style={styles.block}>
          {fields.map(({ label, value }) => (
            <EText key={`${label}${value}`} style={styles.label}>
              {label ? punctuate`${label}：` : ''}
              <EText style={styles.modified}>{value}</EText>
            </EText>
          ))}
        </View>
      )}
      {lines.length > 0 && (
        <View style={styles.block}>
          {lines.map(({ kind, texts }, index) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: the lines have no id, and never move
            <EText key={index} style={styles[kind]}>
              {texts.join('\n')}
            </EText>
          ))}
        </View>
      )}
    </View>
  );
}

/**
 * `added`, `modified` and `deleted` are looked up by the `kind` of a changed line, so renaming
 * one, or adding a kind without a style, leaves such lines unstyled. `modified` also colours the
 * values of the head fields.
 */
const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    card: {
      marginBottom: 8,
      paddingVertical: 8,
      paddingHorizontal: space.hSpacingSm,
      backgroundColor: colors.primaryBackgroundColor,
    },
    row: { minHeight: 28, flexDirection: 'row', alignItems: 'center', gap: 6 },
    title: { flex: 1, fontSize: fonts.sizeBase, fontWeight: '600', color: colors.primaryInfoColor },
    label: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    link: { color: colors.navKeyInfoColor },
    block: {
      gap: 6,
      marginTop: 6,
      paddingTop: 8,
      borderTopWidth: StyleSheet.hairlineWidth,
      borderColor: colors.divideLineColor,
    },
    added: { fontSize: fonts.sizeAssist, color: colors.defaultTagColor },
    modified: { fontSize: fonts.sizeAssist, color: colors.orangeColor },
    deleted: {
      fontSize: fonts.sizeAssist,
      color: colors.tertiaryInfoColor,
      textDecorationLine: 'line-through',
    },
  });
