/*
 * Shows what a bill still owes, grouped by style, and lets the user end some or all of those
 * pieces. The bill's id and type come from the route and go into the store before it loads; the
 * type then decides the texts on the screen and the requests behind them. Quantities and checks
 * live in the store's `choice`, which the list edits, the bar counts and the question before
 * leaving looks at. After a confirmed submission the screen closes itself.
 */
import { useGlobalData, useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { sumField } from '@client/base/math/sumField';
import { useLoaded } from '@client/vek-component/hooks/useLoaded';
import { LineChoiceList } from '@client/vek-component/line-choice/LineChoiceList';
import { StyleHead } from '@client/vek-component/line-choice/StyleHead';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { LoadStatus } from '@client/vek-component/list/LoadStatus';
import { observer } from 'mobx-react-lite';
import { useLayoutEffect } from 'react';
import { kindOf } from '@/billing/kinds/allKinds';
import { saleKind } from '@/billing/kinds/sale';
import { useBillChanges } from '@/billing/kinds/useBillChanges';
import { CheckBar } from '@/components/check-bar/CheckBar';
import { askBeforeLeaving } from '@/components/navigation-header/askBeforeLeaving';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { UserStore } from '@/core/session/UserStore';
import type { EndableLine } from './endableKinds';
import { SaleFinshOweStore } from './SaleFinshOweStore';

/** Ends a part of what a bill still owes. */
export const SaleFinishOweScreen = withLocalStore(
  observer(function SaleFinishOwe({ navigation, route: { params } }: ScreenProps<'SaleFinishOwe'>) {
    const { t } = useTranslation();
    const store = useLocalStore<SaleFinshOweStore>();
    const bizParams = useGlobalData(BizParamsStore);
    const { horizontalMode } = useGlobalData(UserStore);
    // The store starts with the type of a sales bill, so a load before this step would ask for the
    // wrong kind. Layout effects run ahead of the passive effects of the same commit.
    useLayoutEffect(() => store.setBill(params.billId, params.billType), [store, params]);
    const { error, reload } = useLoaded(() => store.load());
    // A failed reload is only logged. `load` replaces the lines after a successful answer, so the
    // ones on screen stay.
    useBillChanges(saleKind, () => void store.load().catch((reason) => kwlog(`load the bill: ${reason}`)), {
      sendsBills: true,
    });
    const { choice, kind } = store;
    const sold = t(kind.sold).trim();
    const open = t(kind.open).trim();

    async function finish() {
      // The negated comparison refuses a total that is not a number as well as 0.
      if (!(choice.checkedTotalNum > 0)) return toast.show(t('selectGoodsFirst'), 2);
      // The wording belongs to the kind of bill. A kind without a question ends here and nothing
      // is sent.
      const question = kindOf(params.billType)?.detail?.finish?.question;
      if (!question || !(await askToConfirm(t(question)))) return;
      const { ok, value: hasEnded } = await runWithLoading(() => store.finsh());
      // After a failure the screen stays open with the choice untouched, so the user can submit
      // again.
      if (!ok) return;
      // False means that an earlier attempt was stored and the user already knows, so there is no
      // second message; the screen closes all the same.
      if (hasEnded) toast.success(t('owedGoodsEnded'));
      // On a phone the bill's detail page closes, too.
      navigation.pop(horizontalMode ? 1 : 2);
    }

    const renderStyle = (lines: readonly EndableLine[]) => {
      // Groups are formed from existing lines, so each has a first one, and its style stands for
      // the whole group.
      const { styleFileId, styleCode, styleName } = lines[0]!;
      // These sums cover the whole style, whether its lines are checked or not: totals of 10 and 5
      // with 4 and 2 open add up to 15 and 6.
      const facts = `${sold} ${sumField(lines, 'totalNum')} / ${open} ${sumField(lines, 'restNum')}`;
      const picture = { docIDs: styleFileId, isFetch: true };
      return <StyleHead picture={picture} code={styleCode} name={styleName} facts={[facts]} />;
    };

    // A bill with nothing open has an empty array, which is truthy and leads to `EmptyView`.
    // `LoadStatus` appears only while `lines` is unset.
    return (
      <HeaderPage titleItem={t(kind.title)} onGoBack={askBeforeLeaving(choice)}>
        {store.lines ? (
          <>
            <LineChoiceList
              choice={choice}
              titles={{
                colorName: bizParams.getColorName(),
                sizeName: bizParams.getSizeName(),
                invNum: sold,
                num: open,
              }}
              renderHead={renderStyle}
              lineProps={({ color, size, totalNum, restNum }) => ({
                textAttr: { colorName: color, sizeName: size, invNum: totalNum, num: restNum },
              })}
              onRefused={({ tooHigh }) =>
                toast.show(t(tooHigh.length ? 'overQuantityAllowed' : 'numCompare0'), 2)
              }
              ListEmptyComponent={<EmptyView />}
            />
            <CheckBar
              count={choice.checkedTotalNum}
              isAllChecked={choice.checkedAll}
              onCheckAll={() => choice.checkAll()}
              checkAllTestID="finish_owe_select_all_btn"
              actions={[{ title: t('_billing.end'), testID: 'finish_owe_submit_btn', run: finish }]}
            />
          </>
        ) : (
          <LoadStatus error={error} onRetry={reload} />
        )}
      </HeaderPage>
    );
  }),
  SaleFinshOweStore,
);
