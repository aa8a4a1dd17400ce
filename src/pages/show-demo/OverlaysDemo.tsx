/*
 * Offers a button for each kind of overlay, such as sheets, pickers, modals and a notification.
 * They share the same four translated captions, either as plain `options` or as `rows` with more
 * fields. Answers come back through callbacks, many of them through `told`, and are shown as
 * toasts. `DropDownBase` differs in that it wraps its trigger and is not opened by a call.
 */
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { slideModal } from '@client/base/dialogs/slideModal';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { punctuate } from '@client/base/i18n/punctuate';
import { actionSheet } from '@client/ui/action-sheet/actionSheet';
import { DropDownBase } from '@client/ui/drop-down/dropDownBase';
import { showBottomModalMenus } from '@client/vek-component/bottom-menus/showBottomModalMenus';
import { optionPickerModal } from '@client/vek-component/option-picker/optionPickerModal';
import { EText } from '@client/vek-component/text/EText';
import { View } from 'react-native';
import { Button } from '@/components/button/Button';
import { showInstructionModal } from '@/components/instruction-modal/showInstructionModal';
import { ModalSelectList } from '@/components/modal-select-list/ModalSelectList';
import { ModalWrap } from '@/components/modal-wrap/ModalWrap';
import { TopNotifacationView } from '@/components/top-notifacation/TopNotifacationView';
import { DemoPage } from './DemoPage';

/**
 * The picture is inlined, so it needs no file or request. The encoding is required because a raw
 * `#` in the fill colour would start a URL fragment and cut the image off. Its 300 by 500 size
 * matches the 0.6 given as `radio` further down.
 */
const DRAWING = `data:image/svg+xml,${encodeURIComponent(
  '<svg xmlns="http://www.w3.org/2000/svg" width="300" height="500"><rect width="300" height="500" fill="#cde"/></svg>',
)}`;
/**
 * The order matters, because other values refer to positions: `destructiveIndex: 3` means
 * `saveAllPictures`, and the row checked at the start is index 1, `shareAllPictures`.
 */
const keys = [
  'shareSelectedPictures',
  'shareAllPictures',
  'saveSelectedPictures',
  'saveAllPictures',
] as const;

export function OverlaysDemo() {
  const { t } = useTranslation();
  const options = keys.map((key) => t(key));
  // Receives a number and not a caption, so choosing the first option shows `0`.
  const told = (index: number) => toast.show(String(index));
  // Index 0 is falsy, so only the first row has a subtitle. `data` carries the index so that a
  // handler can tell which row was picked.
  const rows = options.map((title, index) => ({
    title,
    subTitle: index ? '' : t('cancel'),
    checked: index === 1,
    data: index,
  }));
  // The bottom menu appends two captions to the shared four, so the indexes that `told` can get
  // from it run from 0 to 5.
  return (
    <DemoPage title={t('more')}>
      <DropDownBase options={options} onSelect={told}>
        <EText>{options[0]}</EText>
      </DropDownBase>
      <Button
        text="actionSheet"
        onPress={() =>
          actionSheet.showActionSheetWithOptions(
            { title: t('splitView.emptyTip'), options, cancelText: t('cancel'), destructiveIndex: 3 },
            told,
          )
        }
      />
      <Button
        text="showBottomModalMenus"
        onPress={() =>
          showBottomModalMenus({ topTitle: t('more'), options: [...options, t('print'), t('save')] }, told)
        }
      />
      <Button
        text="optionPickerModal"
        onPress={() =>
          optionPickerModal.show({
            scale: 0.45,
            viewTitle: t('change'),
            des: t('selectGoodsMark'),
            optionItems: rows,
            // `data` is the index stored in the row, which makes the toast the same as that of the
            // plain option lists.
            confirmHandler: ({ data }) => told(data),
            cancelHandler: () => toast.show(t('cancel')),
          })
        }
      />
      <Button
        text="showInstructionModal"
        onPress={() =>
          showInstructionModal({
            configs: [
              {
                title: t('showQuantitiesOnBill'),
                desc: `${t('quantitiesShownWhenOn')}\n${t('quantitiesAddedWhenOff')}`,
                img: { source: DRAWING, radio: 0.6 },
              },
              {
                title: t('whenQuantitiesNotShown'),
                desc: options.map((text, index) => `${index + 1}. ${text}`).join('\n'),
              },
            ],
            // `content` is a ref, and `?.` covers the time when nothing is mounted in it. Pressing
            // the question scrolls the instructions to their end.
            rightHeader: (content) => (
              <EText
                onPress={() => content.current?.scrollToEnd()}
              >{punctuate`${t('whyNoQuantitiesShown')}？`}</EText>
            ),
          })
        }
      />
      <Button
        text="ModalSelectList"
        onPress={() =>
          ModalSelectList.show({
            title: t('more'),
            multipleSelect: true,
            datas: [...rows, ...rows],
            // Reports how many items came back, not which. The list holds the same four rows
            // twice, so it has eight entries, two of them checked, and titles and `data` repeat.
            onConfirm: ({ items }) => told(items.length),
          })
        }
      />
      <Button
        text="ModalWrap"
        onPress={() =>
          slideModal.show(
            <View style={{ height: 400, width: '100%' }}>
              <ModalWrap title={t('more')} onClose={() => slideModal.hide()} />
            </View>,
          )
        }
      />
      <Button
        text="TopNotifacationView"
        onPress={() =>
          TopNotifacationView.show({
            title: t('newMessage'),
            time: '12-24 09:30',
            content: t('splitView.emptyTip'),
            // The 1 is a fixed value here and not the index of an option.
            onClick: () => told(1),
          })
        }
      />
      <Button text="alertConfirm" onPress={() => alertHelper.alertConfirm(t('splitView.emptyTip'))} />
    </DemoPage>
  );
}
