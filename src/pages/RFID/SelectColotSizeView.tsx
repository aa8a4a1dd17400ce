/*
 * Lets the user pick colours and sizes of one style in a sheet and hands the result to the caller.
 * The style and its entries are read from the local database by id; two independent choices, one
 * for colours and one for sizes, keep what was pressed. The header shows the current choice as
 * text, and confirming passes on the style with the chosen entries in place of the full lists. The
 * exported openers place the sheet at the right or at the bottom.
 */
import { container, useGlobalData } from '@client/base/container/storeContainer';
import { modalPortal } from '@client/base/dialogs/modalPortal';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { punctuate } from '@client/base/i18n/punctuate';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import type { Id } from '@client/contract/session';
import { OptionChips } from '@client/vek-component/drop-sheet/OptionChips';
import { EText } from '@client/vek-component/text/EText';
import { useEffect, useState } from 'react';
import { ScrollView, View } from 'react-native';
import { idsOf } from '@/billing/lines/billLine';
import { Button } from '@/components/button/Button';
import { ModalWrap } from '@/components/modal-wrap/ModalWrap';
import { getRfidStyles } from '@/components/rfid/rfidStyles';
import { openOnce, showSheet } from '@/components/rfid/showSheet';
import { ColorSizeDao } from '@/core/database/dao/ColorSizeDao';
import { GoodsDao } from '@/core/database/dao/GoodsDao';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { UserStore } from '@/core/session/UserStore';
import { useStyles } from '@/theme/withPropsStyles';
import type { ChosenSkus } from './boundGoods';
import { GoodsHeader } from './GoodsHeader';

const LEAST_PANEL_WIDTH = 320;

/**
 * `matModel` needs only the id, since the rest is loaded here. Its `imagesrc` is carried through
 * to the result.
 */
interface SelectColotSizeProps {
  matModel: { id: Id; imagesrc?: string };
  /** At most one colour and one size. */
  isSingle?: boolean;
  onSelectItem(result: ChosenSkus): void;
}

type Entry = { sid: Id; name: string };

/**
 * Red and Blue with size M give both colour names joined by the list mark, then ` / M`. A side
 * with nothing chosen is dropped, so no stray slash remains.
 */
export const skuTextOf = ({ colorItems, sizeItems }: { colorItems: Entry[]; sizeItems: Entry[] }): string =>
  [colorItems, sizeItems]
    .map((entries) => entries.map(({ name }) => name).join(punctuate`、`))
    .filter(Boolean)
    .join(' / ');

/** The style with all its colours and sizes. */
async function loadStyle(id: Id): Promise<ChosenSkus | undefined> {
  const goods = await container.resolve(GoodsDao).getGoodsWithID(id);
  // The sheet then stays without entries, and confirming keeps asking for a choice.
  if (!goods) return undefined;
  const dao = container.resolve(ColorSizeDao);
  // The two lookups don't depend on each other and run together; if one fails, the whole load
  // fails.
  const [colorItems, sizeItems] = await Promise.all([
    dao.getColorItemsWithSids(idsOf(goods.colorids)),
    dao.getSizeItemsWithSids(idsOf(goods.sizeids)),
  ]);
  return { ...goods, colorItems, sizeItems };
}

/** The chosen entries, ordered by `sid`. An only entry starts chosen. */
function useChoice<Item extends Entry>(entries: readonly Item[] = [], isSingle = false) {
  // Undefined means that nothing has been pressed yet, which differs from an empty list. The
  // entries arrive after the first render, so the preselection of an only entry is derived on each
  // render; once the user has cleared it, the empty list keeps it cleared.
  const [picked, setPicked] = useState<readonly Item[]>();
  const chosen = picked ?? (entries.length === 1 ? entries : []);

  // With 1 and 2 chosen, pressing 2 leaves `others` shorter than `chosen`, so 1 remains; pressing
  // 3 leaves the length at two, so 3 is added. In single mode the pressed entry replaces the
  // choice, and pressing it again keeps it.
  function toggle(sid: Id) {
    const entry = entries.filter((each) => each.sid === sid);
    const others = chosen.filter((each) => each.sid !== sid);
    if (isSingle) setPicked(entry);
    else setPicked(others.length < chosen.length ? others : [...others, ...entry]);
  }

  // `includes` compares by reference, which works because the chosen items are taken from this
  // same `entries` array.
  const options = entries.map((entry) => ({
    value: entry.sid,
    title: entry.name,
    checked: chosen.includes(entry),
  }));
  // The copy matters because `sort` works in place and would reorder the state or the loaded
  // entries. Ids that aren't numeric give NaN, which `|| 0` turns into a tie, so such a pair keeps
  // its order.
  return {
    chosen: [...chosen].sort((a, b) => Number(a.sid) - Number(b.sid) || 0),
    chips: <OptionChips multiple={!isSingle} options={options} onPress={toggle} />,
  };
}

export function SelectColotSizeView({ matModel, isSingle, onSelectItem }: SelectColotSizeProps) {
  const { t } = useTranslation();
  const styles = useStyles(getRfidStyles);
  const params = useGlobalData(BizParamsStore);
  const { horizontalMode } = useGlobalData(UserStore);
  const { width, height } = useWindowDimensions();
  const [style, setStyle] = useState<ChosenSkus>();
  const colors = useChoice(style?.colorItems, isSingle);
  const sizes = useChoice(style?.sizeItems, isSingle);
  const choice = { imagesrc: matModel.imagesrc, colorItems: colors.chosen, sizeItems: sizes.chosen };

  // A failed load is logged and leaves `style` as it was.
  useEffect(() => {
    loadStyle(matModel.id).then(setStyle, (error) => kwlog(`loadStyle ${matModel.id}: ${error}`));
  }, [matModel.id]);

  // `style` holds all colours and sizes, so `choice` must be spread last to replace them with the
  // picked ones. With either side empty, the sheet stays open and a toast asks for the choice.
  function confirm() {
    if (!style || !colors.chosen.length || !sizes.chosen.length) return toast.show(t('selectSpec'));
    onSelectItem({ ...style, ...choice });
    return modalPortal.hide();
  }

  // At a window width of 1000, 30% would be 300, so the panel takes 320; at 1200 it takes 360.
  const panel = { width: Math.max(LEAST_PANEL_WIDTH, 0.3 * width), height };
  return (
    <ModalWrap
      safeArea
      title={t('selectSpec')}
      style={horizontalMode ? panel : { width, height: 0.9 * height }}
      onClose={modalPortal.hide}
    >
      <GoodsHeader
        name={style?.name}
        code={style?.code}
        imagesrc={matModel.imagesrc}
        fileid={style?.fileid}
        skuText={skuTextOf(choice)}
      />
      <ScrollView style={styles.fill} contentContainerStyle={styles.padded}>
        <EText style={styles.fact}>{params.getColorName()}</EText>
        {colors.chips}
        <EText style={styles.fact}>{params.getSizeName()}</EText>
        {sizes.chips}
      </ScrollView>
      <View style={styles.padded}>
        <Button kind="main" text={t('confirm')} testID="rfid_skus_confirm" onPress={confirm} />
      </View>
    </ModalWrap>
  );
}

export const showHorizonSelectGoodsSkuView = openOnce((props: SelectColotSizeProps) =>
  showSheet(<SelectColotSizeView {...props} />, 'right', { maskClosable: true }),
);

/**
 * The layout is read at the moment of opening, so a later change of mode doesn't move a sheet that
 * is already open.
 */
export const showSelectGoodsSkuView = openOnce((props: SelectColotSizeProps) =>
  container.resolve(UserStore).horizontalMode
    ? showHorizonSelectGoodsSkuView(props)
    : showSheet(<SelectColotSizeView {...props} />, 'bottom'),
);
