/*
 * Shows a sheet in which the quantity of one order line is divided among the style's colours and
 * sizes. A single map of quantities, keyed by colour and size, is the shared state, and the tabs
 * merely filter which SKUs are listed. Steppers and typed numbers go through the functions of
 * spreadQuantity, which return either a new map or a refusal. A new map replaces the state, while
 * a refusal becomes a toast. Nothing reaches the caller until the user confirms.
 */
import { slideModal } from '@client/base/dialogs/slideModal';
import { toast } from '@client/base/dialogs/toast';
import { joinTexts } from '@client/base/i18n/joinTexts';
import { useTranslation } from '@client/base/i18n/localization';
import { type Theme, useStyles } from '@client/base/theme/theme';
import { sameId } from '@client/base/util/sameId';
import type { Id } from '@client/contract/session';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { ActionButton } from '../controls/ActionButton';
import { TallSheet } from '../dialogs/TallSheet';
import { SkuListItem } from '../line-choice/SkuListItem';
import { StyleHead, type StyleHeadProps } from '../line-choice/StyleHead';
import { RefreshListView } from '../refresh-list/RefreshListView';
import { Tabs } from '../tabs/Tabs';
import { EText } from '../text/EText';
import {
  type SpreadQuantities,
  type SpreadResult,
  stepQuantities,
  totalOf,
  typeQuantities,
} from './spreadQuantity';

/**
 * The order of the members is the order of the tabs, and the values also serve as tab keys and in
 * the header's row key.
 */
export enum ChangeType {
  byColor = 'byColor',
  bySize = 'bySize',
  bySku = 'bySku',
}

export interface SpreadSku {
  colorId: Id;
  sizeId: Id;
  colorName: string;
  sizeName: string;
  /**
   * Only displayed, as 0 when absent. It puts no limit on the quantity that can be entered.
   */
  invnum?: number;
}

export interface SkuSpreadProps<Sku extends SpreadSku> {
  title: string;
  style: StyleHeadProps;
  /** The colour and size that the others replace. */
  colorId: Id;
  sizeId: Id;
  /** All colours and sizes of the style, with their stock. */
  skus: readonly Sku[];
  stockTitle: string;
  /** The quantity to spread. */
  num: number;
  /** Typed numbers may exceed it. */
  allowsExcess?: boolean;
  /** What was chosen before. */
  chosen?: readonly (Pick<SpreadSku, 'colorId' | 'sizeId'> & { chooseNum: number })[];
  /** Receives the SKUs with a quantity above 0. */
  onConfirm(chosen: (Sku & { chooseNum: number })[]): void;
}

/**
 * Links a SKU to its quantity, its list item and its row key. Colour 1 in size 0 gives '1_0',
 * whether the ids are numbers or strings.
 */
const keyOf = ({ colorId, sizeId }: Pick<SpreadSku, 'colorId' | 'sizeId'>) => `${colorId}_${sizeId}`;

/** A sheet that spreads a line's quantity over other colours and sizes. Its tabs show parts of the same quantities. */
export function SkuSpread<Sku extends SpreadSku>(props: SkuSpreadProps<Sku>) {
  const { skus, num, colorId, sizeId, stockTitle } = props;
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const [tab, setTab] = useState(ChangeType.byColor);
  // Read once, when the sheet mounts, so a later change of `chosen` has no effect. If a SKU occurs
  // twice in it, the last entry wins.
  const [quantities, setQuantities] = useState<SpreadQuantities>(
    () => new Map(props.chosen?.map((sku) => [keyOf(sku), sku.chooseNum])),
  );
  // Undefined if the line's own colour and size are not among `skus`; the head then gets no names
  // to join.
  const current = skus.find((sku) => sameId(sku.colorId, colorId) && sameId(sku.sizeId, sizeId));
  // The tab by colour holds the size fixed and lists its colours, and the tab by size does the
  // reverse. The line's own SKU stays in the list, so part of the quantity can remain on it.
  const shown = skus.filter(
    (sku) =>
      tab === ChangeType.bySku ||
      (tab === ChangeType.byColor ? sameId(sku.sizeId, sizeId) : sameId(sku.colorId, colorId)),
  );
  // The third tab has no entry here, because its title joins both names.
  const names = { [ChangeType.byColor]: t('color'), [ChangeType.bySize]: t('size') };

  // The single way to change the state after mounting. A refusal keeps the old map, so the rows go
  // on showing the previous values.
  function take(result: SpreadResult) {
    if ('refusal' in result) toast.show(t(result.refusal), 2);
    else setQuantities(result.quantities);
  }
  // A row passes its own key and the header passes the keys of all rows shown, so one header tap
  // is accepted or refused as a whole. With `num` 3, a total of 2 and two rows shown, a header
  // plus would reach 4 and changes nothing.
  const changing = (keys: readonly string[]) => ({
    // Checked against `num` even when `allowsExcess` is set. Once typed numbers have taken the
    // total past it, a plus is refused while a minus still works.
    onChange: (step: 1 | -1) => take(stepQuantities(quantities, keys, step, num)),
    onValueTyped: (text: string) =>
      take(
        typeQuantities(quantities, keys, Number(text), props.allowsExcess ? Number.POSITIVE_INFINITY : num),
      ),
  });

  function confirm() {
    // Hiding is started but not awaited, so `onConfirm` runs without waiting for the sheet to be
    // gone.
    void slideModal.hide();
    // Goes through `skus` and not the map, so the result covers the SKUs of all tabs, keeps their
    // order and carries their full data. It is an empty array when every quantity is 0.
    props.onConfirm(
      skus.flatMap((sku) => {
        const chooseNum = quantities.get(keyOf(sku)) ?? 0;
        return chooseNum > 0 ? { ...sku, chooseNum } : [];
      }),
    );
  }

  return (
    <TallSheet title={props.title} onClose={() => void slideModal.hide()}>
      <View style={styles.head}>
        <View style={styles.style}>
          <StyleHead {...props.style} facts={[joinTexts([current?.colorName, current?.sizeName], ' / ')]} />
        </View>
        <EText testID="spread-total" style={styles.total}>{`${totalOf(quantities)} / ${num}`}</EText>
      </View>
      <Tabs
        data={Object.values(ChangeType).map((key) => ({
          key,
          title: t('by', { name: key === ChangeType.bySku ? Object.values(names).join(' / ') : names[key] }),
        }))}
        contentContainerStyle={styles.tabs}
        onItemClick={(_, { key }) => setTab(key)}
      />
      <SkuListItem
        isHeader
        canEdit
        rowKey={`spread_${tab}`}
        textAttr={{ colorName: t('color'), sizeName: t('size'), invNum: stockTitle }}
        valueChangeOptions={changing(shown.map(keyOf))}
      />
      <RefreshListView<Sku>
        hasNumberInputs
        data={shown}
        extraData={quantities}
        keyExtractor={keyOf}
        renderItem={({ item: sku }) => (
          <SkuListItem
            canEdit
            rowKey={`spread_${keyOf(sku)}`}
            textAttr={{ colorName: sku.colorName, sizeName: sku.sizeName, invNum: sku.invnum ?? 0 }}
            valueChangeOptions={{ value: quantities.get(keyOf(sku)) ?? 0, ...changing([keyOf(sku)]) }}
          />
        )}
      />
      <ActionButton title={t('confirm').trim()} size="large" buttonStyle={styles.confirm} onPress={confirm} />
    </TallSheet>
  );
}

/** Only its close button and a confirmation close the sheet, so that a stray tap loses nothing. */
export const showSkuSpread = <Sku extends SpreadSku>(props: SkuSpreadProps<Sku>) =>
  slideModal.show(<SkuSpread {...props} />, { maskClosable: false });

const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    head: { flexDirection: 'row', alignItems: 'center', gap: 8, padding: space.hSpacingSm },
    style: { flex: 1 },
    total: { fontSize: fonts.sizeSum, fontWeight: '600', color: colors.dangerColor },
    tabs: { paddingHorizontal: space.hSpacingSm, paddingBottom: 8 },
    confirm: { margin: space.hSpacingSm },
  });
