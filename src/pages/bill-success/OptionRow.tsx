/*
 * Draws the row of follow-up links on the success page of a saved bill. It reads the bill's
 * configuration and state from the store, decides which links apply, and hands each press to the
 * matching function of the actions object. The row is an observer, so setting the logistics swaps
 * the truck for the parcel without any work by the page.
 */
import { joinWords } from '@client/base/i18n/joinWords';
import { useTranslation } from '@client/base/i18n/localization';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import type { ComponentProps } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { BillType } from '@/billing/BillType';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { BillSuccessStore } from './BillSuccessStore';
import type { SuccessActions } from './successActions';

interface OptionRowProps {
  store: BillSuccessStore;
  actions: SuccessActions;
}

/** Signing, logistics and sharing, as far as they apply to the bill. */
export const OptionRow = observer(function OptionRow({ store, actions }: OptionRowProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { billType } = store.config;
  const canSign = billType === BillType.Sale && store.appStore.isVEK;
  // The share action passes on one bill id, so a save that produced two delivery bills gets no
  // share link.
  const canShare = billType === BillType.SaleDeliver && store.billIds.length === 1;
  // Null keeps an empty coloured bar off the page. The return has to stay below the hooks, because
  // React needs the same hooks on each render.
  if (!canSign && !canShare && !store.showSetLogistics) return null;

  return (
    <View style={styles.row}>
      {canSign && <Option icon="edit" text={t('eSign')} onPress={actions.sign} />}
      {store.showSetLogistics && (
        <Option
          icon={store.isSetLogistics ? 'parcel' : 'truck'}
          text={store.isSetLogistics ? t('logisticsDetails') : t('bookShipment')}
          onPress={actions.openLogistics}
        />
      )}
      {canShare && (
        <Option
          icon="share"
          text={joinWords(t('share'), t('_table.deliverList'))}
          onPress={actions.shareDelivery}
        />
      )}
    </View>
  );
});

interface OptionProps {
  /**
   * Follows the name prop of IconFont, so the two types can't drift apart.
   */
  icon: ComponentProps<typeof IconFont>['name'];
  text: string;
  onPress(): void;
}

/**
 * Options share the row evenly through flex: 1, so two links get half the width each and a single
 * one gets all of it.
 */
function Option({ icon, text, onPress }: OptionProps) {
  const { colors } = useTheme();
  const styles = useStyles(getStyles);
  return (
    <Pressable role="button" style={styles.option} onPress={onPress}>
      <IconFont name={icon} size={20} color={colors.navKeyInfoColor} />
      <EText style={styles.text}>{text}</EText>
    </Pressable>
  );
}

const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({
    row: { flexDirection: 'row', backgroundColor: colors.primaryBackgroundColor },
    option: {
      flex: 1,
      minHeight: 50,
      paddingHorizontal: 8,
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'center',
      gap: 6,
    },
    text: { flexShrink: 1, fontSize: fonts.sizeBase, color: colors.navKeyInfoColor },
  });
