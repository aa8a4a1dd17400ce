/*
 * Edits the sale prices of one received style, with a cell for each price type the user may
 * select. The texts live in local state under the keys of the price rules, so that prices derived
 * by a rule can be merged straight in. Only on confirming are they checked, rounded and translated
 * to the field names of the line. The result goes to the handler from the route, together with the
 * key of the style.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { punctuate } from '@client/base/i18n/punctuate';
import { decimalMath } from '@client/base/math/decimalMath';
import { numberUtil } from '@client/base/math/numberUtil';
import type { PriceType } from '@client/contract/session';
import { KeyboardAwareScrollView } from '@client/platform/keyboard';
import { pageColumn } from '@client/ui/theme/pageColumn';
import { FormEditCell } from '@client/vek-component/form-edit-cell/FormEditCell';
import { InputValidatorType } from '@client/vek-component/form-edit-cell/InputValidatorType';
import { DividerLineH } from '@client/vek-component/layout/dividers';
import { useState } from 'react';
import { View } from 'react-native';
import { CommonSvc } from '@/billing/goods/CommonSvc';
import { askBeforeLeaving } from '@/components/navigation-header/askBeforeLeaving';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { linkagePrices, priceKeyOf } from '@/core/price-rules/priceRules';
import { ConfirmBar } from '@/pages/goods-flow/form/sku-table/ConfirmBar';
import { priceFieldOf, priceNameFieldOf } from '../salePriceFields';

/** The sale prices of a received style. Prices that the user leaves empty stay as they are. */
export function ScanInStorageSalePriceEditScreen({ route }: ScreenProps<'ScanInStorageSalePriceEdit'>) {
  const { spu, priceTypeItems, editSpuPriceCompleteHandler } = route.params;
  const { t } = useTranslation();
  const bizParams = useGlobalData(BizParamsStore);
  const priceTypes = useGlobalData(CommonSvc).selectablePriceTypes;
  // Computed once, on the first render, and kept as the base for telling changes. A style without
  // a price of some type has `undefined` there.
  const [known] = useState<Partial<Record<string, string>>>(() =>
    Object.fromEntries(priceTypes.map(({ sid }) => [priceKeyOf(sid), spu[priceFieldOf(sid)]])),
  );
  const [prices, setPrices] = useState(known);
  // A missing price counts as empty, so typing into an empty cell and clearing it again is no
  // change.
  const hasChanges = Object.entries(prices).some(([key, price = '']) => price !== (known[key] ?? ''));

  function change({ sid }: PriceType, text: string) {
    // Other prices follow only while the text is a number. Otherwise they keep their last value,
    // and the text itself is still stored so that the cell shows it.
    const following = numberUtil.isNumber(text)
      ? linkagePrices(sid, Number(text), priceTypeItems, bizParams.getPriceNumber())
      : [];
    // The derived prices are spread last, so they replace what was there, even a price the user
    // typed before. Building on `old` keeps the prices that no rule touches.
    setPrices((old) => ({
      ...old,
      [priceKeyOf(sid)]: text,
      ...Object.fromEntries(following.map(({ propKey, props }) => [propKey, props.value])),
    }));
  }

  function confirm() {
    // Takes each price that is not empty, whether typed, derived or unchanged. The text "0" counts
    // as entered.
    const entered = priceTypes.filter(({ sid }) => prices[priceKeyOf(sid)]);
    const wrong = entered.find(({ sid }) => !numberUtil.isNumber(prices[priceKeyOf(sid)]!));
    // The first wrong price is named and nothing is handed over, not even the correct ones.
    if (wrong) {
      toast.show(punctuate`${wrong.name}：${t('enterNumberForGoods')}`);
      return false;
    }
    // Rounding waits until here, so the cells keep the text as typed. Each price travels with the
    // name of its type, for example `price3` "100.46" with `priceName3`.
    const fields = entered.flatMap(({ sid, name }) => {
      const price = numberUtil.toFixed(prices[priceKeyOf(sid)]!, bizParams.getPriceRound());
      return [
        [priceFieldOf(sid), decimalMath.toText(price)],
        [priceNameFieldOf(sid), name],
      ];
    });
    editSpuPriceCompleteHandler(spu.key, Object.fromEntries(fields));
    return true;
  }

  return (
    <HeaderPage
      titleItem={t('salesPrice')}
      onGoBack={askBeforeLeaving({ hasChanges })}
      footer={<ConfirmBar onConfirm={confirm} />}
    >
      <KeyboardAwareScrollView
        style={{ flex: 1 }}
        contentContainerStyle={pageColumn}
        keyboardShouldPersistTaps="handled"
      >
        {priceTypes.map((type) => (
          <View key={type.sid}>
            <FormEditCell
              title={type.name}
              type="input"
              keyboardType="numeric"
              validatorType={InputValidatorType.money}
              placeholder={t('inputOne', { name: type.name })}
              value={prices[priceKeyOf(type.sid)]}
              onInput={(text) => change(type, text)}
            />
            <DividerLineH />
          </View>
        ))}
      </KeyboardAwareScrollView>
    </HeaderPage>
  );
}
