/*
 * Renders the head of one group on the wait-deliver list as a row that can be swiped to delete.
 * Names, sums and the note are read from the group and the store at each render, and as an
 * observer the component renders again when observable values it has read change. It holds no
 * state of its own: a typed note goes straight to the store, and a deletion is left to the caller.
 */
import { joinTexts } from '@client/base/i18n/joinTexts';
import { useTranslation } from '@client/base/i18n/localization';
import type { WaitDeliverGroup, WaitDeliverLine } from '@client/contract/owedGoods';
import { SwipeCell } from '@client/vek-component/list/SwipeCell';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { CustomerLink } from './CustomerLink';
import { NoteField } from './NoteField';
import { linesIn, type SaleWaitDeliverListStore } from './SaleWaitDeliverListStore';

interface WaitingHeadProps {
  store: SaleWaitDeliverListStore;
  group: WaitDeliverGroup;
  /**
   * Receives the lines that linesIn gave for the group at the latest render. Nothing is removed in
   * this component.
   */
  onDelete(lines: readonly WaitDeliverLine[]): void;
}

/** The customer that goods are set aside for, with the note of the delivery. */
export const WaitingHeadView = observer(function WaitingHeadView({
  store,
  group,
  onDelete,
}: WaitingHeadProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { dwId, dwName, shopName, proDate } = group;
  const lines = linesIn(group);
  const { sold, owed } = store.sumsOf(group);
  // An order shows its day and what is still owed, while a sale shows sold and owed side by side.
  // Cutting proDate to 10 characters keeps the day and drops a time that follows it.
  const summary = store.isOrder
    ? joinTexts([proDate?.slice(0, 10), `${t('_statistics.unDeliver')} ${owed}`], ' · ')
    : `${t('_list._tag.sale')}${sold} / ${t('owedGoodsPrefix')}${owed}`;
  // The note can be changed only while the group is checked. Otherwise onChangeText is undefined,
  // and the field just gets the stored remark.
  return (
    <SwipeCell
      rightItems={[{ text: t('delete'), key: 'delete', type: 'delete', onPress: () => onDelete(lines) }]}
      resetKey={dwId}
      contentViewStyle={styles.head}
    >
      <CustomerLink id={dwId} name={dwName}>
        <EText numberOfLines={2} style={styles.name}>
          {joinTexts([dwName, shopName && `(${shopName})`])}
        </EText>
        <EText style={styles.summary}>{summary}</EText>
      </CustomerLink>
      <View>
        <NoteField
          value={store.remarkOf(group)}
          onChangeText={store.isChecked(group) ? (text) => store.updataRem(group, text) : undefined}
        />
      </View>
    </SwipeCell>
  );
});

const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({
    head: { gap: 4, backgroundColor: colors.primaryBackgroundColor },
    name: { fontSize: fonts.sizeBase, fontWeight: '600', color: colors.primaryInfoColor },
    summary: { fontSize: fonts.sizeAssist, color: colors.navKeyInfoColor },
  });
