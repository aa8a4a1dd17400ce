/*
 * Closes the goods list with a bar that depends on the mode. Without a mode it shows the total
 * quantity and finishes through flow.onDone; for a multiple choice it counts the ticked styles and
 * runs the store's first action.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { useInsets } from '@client/base/window/useInsets';
import { observer } from 'mobx-react-lite';
import { View } from 'react-native';
import { BillFormBottomBar } from '@/billing/widgets/BillFormBottomBar';
import { Button } from '@/components/button/Button';
import type { SelectMatsFlow } from './SelectMatsFlow';

/**
 * The picked quantity and "done", or the confirmation of several chosen styles. The other modes have no bar, but keep the
 * last row clear of the bottom edge.
 */
export const GoodsListFootBar = observer(function GoodsListFootBar({ flow }: { flow: SelectMatsFlow }) {
  const { t } = useTranslation();
  const { store } = flow;
  const { mode } = flow.params;
  const { bottom } = useInsets();
  // Modes such as "tablet" and "singleChoose" pass this by and end at the spacer below, which is
  // as high as the bottom inset.
  if (!mode) {
    return (
      <BillFormBottomBar
        items={[[{ title: `${t('totalNum')}:`, value: store.totalNumOfCheckedSKUs }]]}
        personFontSizeControl
        confirmTitle={t(flow.isQuick ? 'addButton' : 'done')}
        onConfimClick={() => flow.onDone()}
      />
    );
  }
  // flow.start sets this action for "multiChoose"; its handler passes the ticked rows to onChoose
  // and closes the list.
  const [confirm] = store.actionItems;
  if (mode !== 'multiChoose' || !confirm) return <View style={{ height: bottom }} />;
  // every() is true for an empty array, so without the length check an empty list would offer
  // "clear". With 2 of 3 rows ticked the button offers "selectAll" and ticks the rest.
  const isAllChecked = store.items.length > 0 && store.items.every(({ checked }) => checked);
  return (
    <BillFormBottomBar
      leftComponent={
        <Button
          key={String(isAllChecked)}
          kind="word"
          text={t(isAllChecked ? 'clear' : 'selectAll')}
          onPress={() => store.checkAll(!isAllChecked)}
        />
      }
      items={[[{ title: `${t('hasSelect')}:`, value: store.checkedRows.length }]]}
      confirmTitle={confirm.title}
      onConfimClick={confirm.handler}
    />
  );
});
