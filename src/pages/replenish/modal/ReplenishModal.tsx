/*
 * Lets the user enter a quantity for each SKU of one style and writes the result to the cart. On
 * opening, the SKUs are fetched once and each gets a starting quantity from the cart or from the
 * proposal; edits then live only in this component's state. Positive numbers are pieces to buy and
 * negative ones pieces to return. Confirming sends the relevant rows through the shared cart store
 * and closes the sheet after success, while leaving first compares the rows with their starting
 * quantities.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { useLayerGuard } from '@client/base/dialogs/useLayerGuard';
import { joinTexts } from '@client/base/i18n/joinTexts';
import { useTranslation } from '@client/base/i18n/localization';
import { numberOf } from '@client/base/math/numberOf';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import type { ReplenishSku, ReplenishStyle } from '@client/contract/replenish';
import { ModalWrap } from '@client/vek-component/dialogs/ModalWrap';
import { batchCreatInputInfo } from '@client/vek-component/number-input/batchCreatInputInfo';
import { NumberInput } from '@client/vek-component/number-input/NumberInput';
import { NumberInputProvider } from '@client/vek-component/number-input/NumberInputProvider';
import { quantityAfterChange } from '@client/vek-component/number-input/numberChange';
import { RefreshListView } from '@client/vek-component/refresh-list/RefreshListView';
import { EText } from '@client/vek-component/text/EText';
import { useEffect, useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { ButtonRow } from '@/components/button/ButtonRow';
import { FootBar } from '@/components/foot-bar/FootBar';
import { askToDropChanges } from '@/components/navigation-header/askBeforeLeaving';
import type { Navigation } from '@/core/navigation/Navigation';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { ReplenishCartStore } from '../cart/ReplenishCartStore';
import { SkuQuantityRow } from '../cart/SkuQuantityRow';
import { GoodsListItem } from '../list/GoodsListItem';
import { ReplenishApi } from '../ReplenishApi';
import { chosenQuantities } from './chosenQuantities';
import { proposedQuantity } from './proposedQuantity';

export interface ReplenishModalProps {
  style: ReplenishStyle;
  showSales: boolean;
  /** The list's filters by shop and by stock shops. */
  invId: string;
  /**
   * Sent along with `invId` when the SKUs are fetched, so the sheet asks with the same shops as
   * the list.
   */
  stockInvIds: string;
  /** Which quantity is proposed: a `ReplenishType`. */
  replenishType: string;
  navigation: Navigation;
  onClose(): void;
}

/**
 * Extends the server's row with the state of the input. `purePreNum` keeps the value from the
 * server, which is needed later to tell whether a zero has to be sent.
 */
interface ChosenSku extends ReplenishSku {
  __chooseNum: number;
  /** What `__chooseNum` was when the sheet opened. */
  __startNum: number;
}

/** Puts SKUs of one style into the cart, or takes those that are set to 0 out of it. */
export function ReplenishModal(props: ReplenishModalProps) {
  const { style, invId, stockInvIds, replenishType, navigation, onClose } = props;
  const { t } = useTranslation();
  const params = useGlobalData(BizParamsStore);
  const { height } = useWindowDimensions();
  const api = useGlobalData(ReplenishApi);
  const cart = useGlobalData(ReplenishCartStore);
  const styles = useStyles(getStyles);
  const [skus, setSkus] = useState<readonly ChosenSku[]>([]);
  // The entries of `infoArr` are matched to the rows by index, so they must be built from the same
  // array that the list draws.
  const inputs = useMemo(() => batchCreatInputInfo(skus), [skus]);
  // Derived anew at each render, so the totals can't drift from the inputs. Quantities 3, 4 and -2
  // give 7 to buy and 2 to return.
  const { replenish, back } = chosenQuantities(skus.map(({ __chooseNum }) => __chooseNum));

  // The sheet shows one style as it was opened.
  // biome-ignore lint/correctness/useExhaustiveDependencies: a later change of the props must not drop what was typed
  useEffect(() => {
    // Guards against an answer that arrives after the sheet was closed; the cleanup below sets it
    // to false and the answer is dropped.
    let isOpen = true;
    void runWithLoading(async () => {
      const jsonParam = { styleId: style.styleId, stockInvIds, invId };
      const { data } = await api.fetchPreReplenishSkuList({ jsonParam });
      if (!isOpen) return;
      setSkus(
        (data?.rows ?? []).map((sku) => {
          // The order of the sources matters. A quantity known to the cart store wins, and `??`
          // lets even a 0 from there count. Next comes the quantity from the server, where `||`
          // makes 0 fall through to the proposal. Example: nothing in the cart store, `purePreNum`
          // 0, type shortage and -3 available give a start of 3.
          const __startNum =
            cart.enteredQuantity(sku.matId) ??
            (numberOf(sku.purePreNum) || proposedQuantity(replenishType, sku));
          // Both numbers start equal, so a proposed quantity alone is not a change that the user
          // made.
          return { ...sku, __startNum, __chooseNum: __startNum };
        }),
      );
    });
    return () => {
      isOpen = false;
    };
  }, []);

  async function leave() {
    // Compares values, not keystrokes: a row that went from 3 to 5 and back to 3 counts as
    // unchanged.
    const hasChanges = skus.some(({ __chooseNum, __startNum }) => __chooseNum !== __startNum);
    if (await askToDropChanges({ hasChanges })) onClose();
  }
  // Uses the same function as the close handler of the sheet, so both ways out ask about typed
  // quantities.
  useLayerGuard(leave);

  async function handleAddReplenishList(opensCart: boolean) {
    // A row is sent if it has a quantity now or had one on the server. With `purePreNum` 4 and an
    // input of 0 it goes out as 0, which takes the SKU out of the cart; with 0 in both places it
    // is left out.
    const entries = skus
      .filter(({ __chooseNum, purePreNum }) => __chooseNum !== 0 || numberOf(purePreNum) !== 0)
      .map(({ matId, __chooseNum }) => ({
        styleId: style.styleId,
        dwId: style.dwId,
        matId,
        purePreNum: __chooseNum,
      }));
    // Nothing is entered and nothing is to be removed, so the user gets a hint and the sheet stays
    // open.
    if (!entries.length) return toast.show(t('enterQuantityAboveZero'));
    // No success message is shown when the cart opens next. Otherwise the text depends on the
    // totals: if both are 0, the entries consist of zeros only and the message speaks of removal.
    const { ok } = await runWithLoading(() => cart.put(entries), {
      success: opensCart ? undefined : t(replenish || back ? 'added' : 'recordOrGoodsDeleted'),
      failure: 'toast',
    });
    // After a failure the sheet stays open and keeps the typed quantities for another try.
    if (!ok) return;
    onClose();
    // Comes after the sheet has been told to close, so that it does not remain above the cart
    // page.
    if (opensCart) navigation.navigate('ReplenishList');
  }

  // A total of 0 yields `false`, which the filter removes. The footer text disappears altogether
  // when both totals are 0.
  const totals = [
    replenish !== 0 && `${t('restockPrefix')}${replenish}`,
    back !== 0 && `${t('returnPrefix')}${back}`,
  ].filter(Boolean);

  // The sheet takes 80 percent of the window height, 640 of 800, and follows a resize. In the list
  // below, `onChange` maps the latest rows passed in by `setSkus` and finds its own by `matId`, so
  // quick successive edits in several inputs don't overwrite one another.
  return (
    <ModalWrap title={t('restockStyle')} style={{ height: 0.8 * height }} onClose={leave}>
      <GoodsListItem style={style} showSales={props.showSales} />
      <SkuQuantityRow
        isTitle
        colorAndSize={`${params.getColorName()} / ${params.getSizeName()}`}
        unsend={t('quantityToDeliver')}
        availableInv={t('availableStock')}
        chooseNum={t('replenishQuantity')}
      />
      <View style={styles.list}>
        <NumberInputProvider info={inputs}>
          <RefreshListView
            hasNumberInputs
            data={skus}
            keyExtractor={({ matId }) => matId}
            renderItem={({ item: sku, index }) => (
              <SkuQuantityRow
                colorAndSize={joinTexts([sku.colorName, sku.sizeName], ' / ')}
                unsend={sku.oweNum}
                availableInv={sku.availableInvNum}
                chooseNum={
                  <NumberInput
                    isNarrow
                    isFastToNext
                    fieldKey={sku.matId}
                    accessibilityLabel={joinTexts([sku.colorName, sku.sizeName], ' / ')}
                    inputInfo={inputs.infoArr[index]}
                    value={sku.__chooseNum}
                    onChange={(change) =>
                      setSkus((rows) =>
                        rows.map((row) =>
                          row.matId === sku.matId
                            ? { ...row, __chooseNum: quantityAfterChange(row.__chooseNum, change) }
                            : row,
                        ),
                      )
                    }
                  />
                }
              />
            )}
          />
        </NumberInputProvider>
      </View>
      <FootBar>
        {totals.length > 0 && <EText style={styles.totals}>{totals.join(' · ')}</EText>}
        <ButtonRow
          buttons={[
            { text: t('_replenish.addAndOpen'), onPress: () => handleAddReplenishList(true) },
            { text: t('_replenish.add'), kind: 'main', onPress: () => handleAddReplenishList(false) },
          ]}
        />
      </FootBar>
    </ModalWrap>
  );
}

/**
 * `flex: 1` gives the list the height that the header and the footer leave over, so the buttons
 * stay in view while the rows scroll.
 */
const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({
    list: { flex: 1 },
    totals: {
      paddingBottom: 6,
      fontSize: fonts.sizeBase,
      fontWeight: '600',
      textAlign: 'right',
      color: colors.primaryInfoColor,
    },
  });
