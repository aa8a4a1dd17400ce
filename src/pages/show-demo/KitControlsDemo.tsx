/*
 * Collects the kit's controls and dialogs on one page: a grid of buttons, a radio group, progress,
 * info rows, a swipe cell and buttons that open dialogs. The page keeps no state of its own, so
 * choices and answers are reported by toasts. The sheet is opened through `slideModal` and has to
 * be hidden through it as well.
 */
import { slideModal } from '@client/base/dialogs/slideModal';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { ActionButton } from '@client/vek-component/controls/ActionButton';
import { Radio } from '@client/vek-component/controls/Radio';
import { alertConfirmAsync, alertInput } from '@client/vek-component/dialogs/kitAlert';
import { ModalWrap } from '@client/vek-component/dialogs/ModalWrap';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { InfoRow } from '@client/vek-component/layout/InfoRow';
import { Row } from '@client/vek-component/layout/Row';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { SwipeCell } from '@client/vek-component/list/SwipeCell';
import { NavigationHeader } from '@client/vek-component/navigation/NavigationHeader';
import { EText } from '@client/vek-component/text/EText';
import { StyleSheet, View } from 'react-native';
import { ProgressView } from '@/pages/wms/ProgressView';
import { DemoPage } from './DemoPage';

/**
 * The literal types from `as const` let the values pass as the button's `type` and `size`. With
 * the two disabled buttons added to each row, the grid has 3 × (4 + 2) = 18 buttons.
 */
const types = ['primary', 'danger', 'filled', 'outlined'] as const;
const sizes = ['small', 'medium', 'large'] as const;

export function KitControlsDemo() {
  const { t } = useTranslation();
  // Only the first status starts as selected. The radio group gets these two, then a separator
  // entry without a title, then one more option; that is why its change handler falls back to an
  // empty string.
  const statuses = [t('stateEnabled'), t('stateDisabled')].map((title, index) => ({
    title,
    isSelected: index === 0,
  }));
  // Closing the wrap and pressing the action of the empty view both end in `slideModal.hide()`.
  // The text in `leftNode` carries no press handler of its own.
  const sheet = () =>
    slideModal.show(
      <ModalWrap
        title={t('customerCategoryPlaceholder')}
        style={styles.sheet}
        leftNode={<EText style={styles.left}>{t('cancel')}</EText>}
        onClose={() => slideModal.hide()}
      >
        <EmptyView
          emptyViewType="SEARCH"
          actionTitle={t('retry')}
          onActionHandler={() => slideModal.hide()}
        />
      </ModalWrap>,
    );
  // The last button of each size is both disabled and given a green `buttonStyle`, which shows how
  // the two combine. The progress matches its captions: 5 of 8 is 62.5 percent. The info rows mix
  // strings, a number and an element as values, and the long text asks for the full width. The
  // result of `alertConfirmAsync` is turned into a string because the toast shows text.
  return (
    <DemoPage title={t('more')}>
      <NavigationHeader
        titleItem={t('customerCategoryPlaceholder')}
        alwaysShowBackItem
        rightItem={<IconFont name="saomaruku" size={24} />}
      />
      {sizes.map((size) => (
        <View key={size} style={styles.buttons}>
          {types.map((type) => (
            <ActionButton key={type} type={type} size={size} title={t('save')} />
          ))}
          <ActionButton size={size} title={t('save')} disabled />
          <ActionButton size={size} type="outlined" title={t('save')} buttonStyle={styles.green} disabled />
        </View>
      ))}
      <Radio
        datas={[...statuses, { isSeparate: true }, { title: t('more') }]}
        onSelectChanged={({ title }) => toast.show(title ?? '')}
      />
      <ProgressView progress={62.5} leftTitle="5" rightTitle="8" />
      <View style={styles.card}>
        <InfoRow
          infos={[
            { title: t('shopField'), value: 'Aurora Boutique, Casablanca' },
            { title: t('staffField'), value: 'Anna' },
            {
              title: t('styleNo'),
              value: 'A-1029, linen shirt with a long name and a collar',
              width: 'full',
            },
            { title: t('sizeField'), value: 1250 },
            { title: t('brandField'), value: <IconFont name="xuanzhong" size={18} color="#16772F" /> },
          ]}
        />
      </View>
      <SwipeCell
        rightItems={[{ text: t('edit') }, { text: t('delete'), type: 'delete' }]}
        onSwipeItemClick={({ text }) => toast.show(text)}
      >
        <View style={styles.card}>
          <EText>SwipeCell</EText>
        </View>
      </SwipeCell>
      <Row style={styles.buttons}>
        <ActionButton title="ModalWrap" onPress={sheet} />
        <ActionButton
          title="alertConfirmAsync"
          onPress={async () =>
            toast.show(String(await alertConfirmAsync({ message: t('splitView.emptyTip') })))
          }
        />
        <ActionButton
          title="alertInput"
          onPress={() => alertInput({ title: t('enterName'), confirmHandler: (text) => toast.show(text) })}
        />
        <ActionButton
          title="confirmConfig"
          buttonProps={{
            confirmConfig: {
              message: t('splitView.emptyTip'),
              triggerClickTimes: 1,
              // The button has no `onPress`; its action is this handler, which belongs to the
              // confirmation described beside it.
              onOk: () => toast.show('ok'),
            },
          }}
        />
      </Row>
      <EmptyView />
    </DemoPage>
  );
}

/**
 * `buttons` serves both the size rows and the row of dialog buttons; `flexWrap` moves those that
 * do not fit to the next line. The fixed height of `sheet` applies to the modal wrap, not to this
 * page.
 */
const styles = StyleSheet.create({
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  green: { backgroundColor: '#16772F' },
  card: { padding: 12, borderRadius: 8, backgroundColor: '#fff' },
  sheet: { height: 400 },
  left: { paddingLeft: 12 },
});
