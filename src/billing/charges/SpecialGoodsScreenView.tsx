/*
 * Lets the user enter an amount for each charge of a bill. The route's parameters go into the
 * store, which makes the rows from the bill's own charges, the loaded kinds and the typed texts;
 * each change of an input goes to `setAmount` and comes back as the row's value. The charges leave
 * either through the confirm button, or through a caller that passed in its own store and reads
 * them there. The button first calls `checkAmounts`, and hands nothing over while an amount is
 * unreadable.
 */
import { container, useGlobalData } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import { useEvent } from '@client/base/events/useEvent';
import { useTranslation } from '@client/base/i18n/localization';
import { useLatestCallback } from '@client/base/util/useLatestCallback';
import { KeyboardAwareScrollView } from '@client/platform/keyboard';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { EText } from '@client/vek-component/text/EText';
import { ETextInput } from '@client/vek-component/text/ETextInput';
import { observer } from 'mobx-react-lite';
import { useLayoutEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from '@/components/button/Button';
import { FootBar } from '@/components/foot-bar/FootBar';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { ChargeKindRow, isTakenOff } from './ChargeKindRow';
import type { SpecialGoodsParams } from './chargeParams';
import { chargeKey, SpecialGoodsStore } from './SpecialGoodsStore';
import { useKindsLoad } from './useKindsLoad';

interface Props {
  /** Its parameters are read once, on mount. */
  route: { params: SpecialGoodsParams };
  /** Default: a store of the view's own. */
  store?: SpecialGoodsStore;
  /** Shows a button that hands the charges to `completeHanlder`. */
  showConfirmButton?: boolean;
}

/** The other charges of a bill, with an amount input each. */
export const SpecialGoodsScreenView = observer(function SpecialGoodsScreenView(props: Props) {
  const { params } = props.route;
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const bizParams = useGlobalData(BizParamsStore);
  // Held in state so that one store, with the amounts typed so far, lasts as long as the view. A
  // different `props.store` on a later render has no effect. A store made here is not visible to
  // the caller, who then needs the confirm button to get the charges.
  const [store] = useState(() => props.store ?? container.resolve(SpecialGoodsStore));

  const takeParams = useLatestCallback(() => store.setParams(params));
  // `setParams` also clears the typed texts, so a second run would lose what the user has entered.
  // As a layout effect it puts the charges already on the bill into the rows before the first
  // paint.
  useLayoutEffect(() => takeParams(), [takeParams]);
  const { hasFailed, load } = useKindsLoad(store);
  // Replaces the kinds while the bill is being edited. Typed texts are stored by `chargeKey` apart
  // from the kinds, so they outlast the reload. If it fails, the user is told and the former kinds
  // stay.
  useEvent(EventBus, EventTypes.SpecialGoodsChanged, () => store.load().catch(alertHelper.alert));

  // The failed view depends on missing kinds, not on missing rows, so it can stand below charges
  // that the bill already carries. A row with a `limit` shows it as its note, and `setAmount`
  // lowers a higher entry to it: 333 points at a ratio of 0.015 make 4.995, cut to 4.99, so typing
  // 5 puts 4.99 in the input, unless the bill already holds a larger amount.
  return (
    <View style={styles.page}>
      <KeyboardAwareScrollView keyboardShouldPersistTaps="handled">
        {store.rows.map((row) => (
          <ChargeKindRow
            key={chargeKey(row)}
            kind={row}
            lowersReceived={params.lowersReceived}
            note={
              row.limit === undefined
                ? undefined
                : t('chargePointsLimit', { score: store.score, amount: bizParams.moneyText(row.limit) })
            }
          >
            <EText style={styles.sign}>{isTakenOff(row, params.lowersReceived) ? '−' : '+'}</EText>
            <ETextInput
              aria-label={row.name}
              value={String(row.value)}
              placeholder="0"
              keyboardType="decimal-pad"
              selectTextOnFocus
              onChangeText={(text) => store.setAmount(row, text)}
              style={styles.input}
            />
          </ChargeKindRow>
        ))}
        {hasFailed && !store.kinds && (
          <EmptyView emptyViewType="FAILED" actionTitle={t('retry')} onActionHandler={load} />
        )}
        {store.kinds && !store.rows.length && <EmptyView />}
      </KeyboardAwareScrollView>
      {props.showConfirmButton && (
        <FootBar underForm>
          <Button
            kind="main"
            text={t('confirm')}
            onPress={() => store.checkAmounts() && params.completeHanlder?.(store.getAvailableItems())}
          />
        </FootBar>
      )}
    </View>
  );
});

/**
 * Digits of equal width and right alignment keep the amounts of the rows in line. The input's size
 * goes through `fontFunScaling`, so it is not fixed at 108 by 36.
 */
const getStyles = ({ colors, fonts, radius, fontFunScaling }: Theme) =>
  StyleSheet.create({
    page: { flex: 1, backgroundColor: colors.primaryBackgroundColor },
    sign: { fontSize: fonts.sizeBase, color: colors.secondaryInfoColor },
    input: {
      width: fontFunScaling(108),
      minHeight: fontFunScaling(36),
      paddingVertical: 0,
      paddingHorizontal: 8,
      borderRadius: radius.radiusXs,
      backgroundColor: colors.primaryGroupBackgroundColor,
      textAlign: 'right',
      fontSize: fonts.sizeBase,
      fontVariant: ['tabular-nums'],
      color: colors.primaryInfoColor,
    },
  });
