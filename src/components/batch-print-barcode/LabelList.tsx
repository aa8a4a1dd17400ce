import { useTranslation } from '@client/base/i18n/localization';
import { pageColumn } from '@client/ui/theme/pageColumn';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { FocusChain } from '@client/vek-component/number-keys/FocusChain';
import { KeyboardAvoidScrollView } from '@client/vek-component/number-keys/KeyboardAvoidScrollView';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { type ReactElement, useState } from 'react';
import { Pressable, View } from 'react-native';
import { Button } from '@/components/button/Button';
import { FootBar } from '@/components/foot-bar/FootBar';
import { useStyles } from '@/theme/withPropsStyles';
import { type LabelRow, type LabelStyle, totalOf } from './labelRows';
import { labelStyles } from './labelStyles';
import type { PrintBarCodeByCodeStore } from './PrintBarCodeByCodeStore';
import { PrintBarCodeSPUHeader } from './PrintBarCodeSPUHeader';
import { SKUListCell } from './SKUListCell';

type Item = { style: LabelStyle; row?: undefined; isAll?: boolean } | { row: LabelRow; index: number };

interface LabelListProps {
  store: PrintBarCodeByCodeStore;
  isCompact?: boolean;
  /** Shown in place of an empty list. Leave it out while the rows are loading. */
  empty?: ReactElement;
  onPrinted?(): void;
}

/** The styles with their label quantities, above the print button. */
export const LabelList = observer(function LabelList({ store, isCompact, empty, onPrinted }: LabelListProps) {
  const { t } = useTranslation();
  const styles = useStyles(labelStyles);
  const [chain] = useState(() => new FocusChain());
  const items = store.spus.flatMap((style): Item[] => [
    { style },
    ...(style.isExpand && style.details.length > 1 ? [{ style, isAll: true }] : []),
    ...(style.isExpand ? style.details.map((row, index) => ({ row, index })) : []),
  ]);

  const allKey = (style: LabelStyle) => `all_${store.getSPUKey(style)}`;
  const keyOf = (item: Item) => {
    if (item.row) return item.row.key;
    return item.isAll ? allKey(item.style) : store.getSPUKey(item.style);
  };
  // Without "All": the confirm key must not lead to it, since it replaces the quantities of all sizes.
  const rows = items.flatMap(({ row }) => row ?? []);

  function renderStyle(style: LabelStyle) {
    const key = store.getSPUKey(style);
    return (
      <>
        <PrintBarCodeSPUHeader
          spu={style}
          totalNum={totalOf(style.details)}
          isCompact={isCompact}
          onDeleteClick={() => store.deleteSPU(key)}
        />
        <Pressable
          role="button"
          aria-expanded={style.isExpand}
          hitSlop={6}
          style={styles.head}
          onPress={() => store.changeSPUExpand(key)}
        >
          <EText
            style={[styles.headText, styles.headName]}
          >{`${store.colorPropName}/${store.sizePropName}`}</EText>
          <EText style={styles.headText}>{t('num')}</EText>
          <IconFont name={style.isExpand ? 'unfold' : 'open'} size={16} color={styles.headText.color} />
        </Pressable>
      </>
    );
  }

  function renderAll(style: LabelStyle) {
    const [first, ...others] = style.details;
    const num = others.every((row) => row.num === first?.num) ? first?.num : undefined;
    return (
      <SKUListCell
        item={{ key: allKey(style), num }}
        title={t('all')}
        chain={chain}
        rows={() => style.details}
        onChange={(value, replace) => store.changeStyleNum(style, value, replace)}
      />
    );
  }

  const renderItem = ({ item }: { item: Item }) =>
    item.row ? (
      <SKUListCell
        item={item.row}
        fact={item.row.invnum === undefined ? undefined : `${t('stock')} ${item.row.invnum}`}
        chain={chain}
        rows={() => rows}
        onChange={(value, replace) => store.onChangeSkuNum(item.row, value, replace)}
        onDeleteOneDetailItem={() => store.deleteSKUAtIndex(item.row, item.index)}
      />
    ) : (
      (item.isAll ? renderAll : renderStyle)(item.style)
    );

  return (
    <>
      <View style={styles.list}>
        {items.length ? (
          <KeyboardAvoidScrollView
            data={items}
            keyExtractor={keyOf}
            getItemType={(item) => (item.row || item.isAll ? 'row' : 'style')}
            renderItem={renderItem}
            contentContainerStyle={pageColumn}
          />
        ) : (
          empty
        )}
      </View>
      <FootBar>
        <Button
          kind="main"
          testID="labels_print"
          text={t('labelCount', { label: t('print'), count: totalOf(store.skus) })}
          style={styles.foot}
          onPress={() => store.printLabels(onPrinted)}
        />
      </FootBar>
    </>
  );
});
