import { container, useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { useTranslation } from '@client/base/i18n/localization';
import { punctuate } from '@client/base/i18n/punctuate';
import { Switch } from '@client/ui/switch/Switch';
import { ModalWrap } from '@client/vek-component/dialogs/ModalWrap';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { DividerLineH } from '@client/vek-component/layout/dividers';
import { HeaderWord } from '@client/vek-component/navigation/HeaderWord';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { showInstructionModal } from '@/components/instruction-modal/showInstructionModal';
import { BuryingPointSvc } from '@/core/usage/BuryingPointSvc';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { BillType } from '../BillType';
import type { CoreBillFormStore } from '../CoreBillFormStore';
import { feedbacktextsMap } from '../goods/feedbacktextsMap';
import { useTwoPanes } from '../landscape/useTwoPanes';
import { BillToolAlertStore, type ToolTile } from './BillToolAlertStore';
import { showBatchModifyModal } from './batch/showBatchModifyModal';
import quantitiesOnPad from './quantitiesOnPad.png';
import quantitiesOnPhone from './quantitiesOnPhone.png';

interface SwitchRow {
  title: string;
  value: boolean;
  isShown: boolean;
  onChange(isOn: boolean): void;
  onHelp?(): void;
}

function track(eventType: string, eventLabel: string, isOn?: boolean) {
  const path1 = isOn === undefined ? undefined : isOn ? i18n.t('switchedOn') : i18n.t('close');
  container.resolve(BuryingPointSvc).send({ eventType, eventLabel, path1 });
}

function explainTakeOver(hasTwoPanes: boolean) {
  track('take_select_count_instruction', '点击开单回显选款数参数说明');
  const reasons = Object.values(feedbacktextsMap).map((text, index) => `${index + 1}. ${text}`);
  showInstructionModal({
    configs: [
      {
        title: i18n.t('showQuantitiesOnBill'),
        desc: `${i18n.t('quantitiesShownWhenOn')}\n${i18n.t('quantitiesAddedWhenOff')}`,
        // Drawings without words, which fit every language.
        img: hasTwoPanes
          ? { source: quantitiesOnPad, radio: 1.2 }
          : { source: quantitiesOnPhone, radio: 0.6 },
      },
      { title: i18n.t('whenQuantitiesNotShown'), desc: reasons.join('\n') },
    ],
    rightHeader: (content) => (
      <HeaderWord
        text={punctuate`${i18n.t('whyNoQuantitiesShown')}？`}
        onPress={() => content.current?.scrollToEnd()}
      />
    ),
  });
}

const switchValues = (
  store: BillToolAlertStore,
  bill: CoreBillFormStore,
  hasTwoPanes: boolean,
): SwitchRow[] => [
  {
    title: i18n.t('sizesAcrossTop'),
    value: store.isSizeHeader,
    // Beside the goods list, a bill always has one row per line.
    isShown: store.canShowTakeSelectCount && store.isKind(BillType.Sale) && !hasTwoPanes,
    onChange(isOn) {
      track('enable_size_header', '点击开启尺码表头样式', isOn);
      store.setSizeHeaderVal(isOn);
    },
  },
  {
    title: i18n.t('showQuantitiesOnBill'),
    value: store.takeSelectCount,
    isShown: store.canShowTakeSelectCount && store.isSales,
    onChange(isOn) {
      track('take_select_count_switch', '点击开单回显选款数参数开关', isOn);
      store.setTakeSelectCount(isOn);
    },
    onHelp: () => explainTakeOver(hasTwoPanes),
  },
  {
    title: bill.isScanByGroup ? i18n.t('scanByPack') : i18n.t('scanByPiece'),
    value: bill.isScanByGroup,
    isShown: store.bizParamsStore.isScanAddByGroup() && !store.userStore.horizontalMode,
    onChange: (isOn) => bill.setScanByGroup(isOn),
  },
  {
    title: i18n.t('fillInLastLocation'),
    value: store.fillLastShelfLocation,
    isShown: bill.isReturnRestocked,
    onChange: (isOn) => void store.setFillLastShelfLocation(isOn),
  },
];

interface BillToolAlertProps {
  billFormStore: CoreBillFormStore;
  onClose(): void;
}

const ToolSheet = observer(function ToolSheet({ billFormStore, onClose }: BillToolAlertProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const styles = useStyles(getStyles);
  const store = useLocalStore<BillToolAlertStore>();
  useEffect(() => void store.setSaleBillStore(billFormStore), [store, billFormStore]);
  const rows = switchValues(store, billFormStore, useTwoPanes()).filter(({ isShown }) => isShown);

  const askToTurn = (question: string, turn: () => void) =>
    alertHelper.alertConfirm(question, () => {
      turn();
      toast.show(t('quantitiesChanged'));
      onClose();
    });

  function handleClickItem({ key }: ToolTile) {
    if (!billFormStore.spus.length) return toast.show(t('addGoodsToBillFirst'));
    if (key === 'toPositiveNumber') return askToTurn(t('confirmAllPositive'), () => store.toPositiveNum());
    if (key === 'toNegativeNumber' && !billFormStore.isAllowReturnGoods)
      return toast.show(t('quantityBelowZero'));
    if (key === 'toNegativeNumber') return askToTurn(t('confirmAllNegative'), () => store.toNegativeNum());
    if (key === 'modifyPrice' && !store.canModifyPrice) return toast.show(t('notPermitted'));
    onClose();
    showBatchModifyModal({ billFormStore, modifyType: key });
  }

  return (
    <ModalWrap
      title={t('billTools')}
      showMenuSeparate={false}
      style={{ minHeight: 230 + 40 * rows.length }}
      onClose={onClose}
    >
      <View style={styles.tiles}>
        {store.menus.map((tile) => (
          <View key={tile.key} style={styles.third}>
            <Pressable role="button" style={styles.tile} onPress={() => handleClickItem(tile)}>
              <EText style={styles.tileText}>{tile.title}</EText>
            </Pressable>
          </View>
        ))}
      </View>
      {rows.length > 0 && <DividerLineH />}
      {rows.map(({ title, value, onChange, onHelp }) => (
        <View key={title} style={styles.row}>
          <EText style={styles.title}>{title}</EText>
          {onHelp && (
            <Pressable role="button" aria-label={t('howItWorks')} hitSlop={14} onPress={onHelp}>
              <IconFont name="shuoming" size={15} color={colors.secondaryInfoColor} />
            </Pressable>
          )}
          <View style={styles.control}>
            <Switch aria-label={title} value={value} onChange={onChange} />
          </View>
        </View>
      ))}
    </ModalWrap>
  );
});

export const BillToolAlert = withLocalStore(ToolSheet, BillToolAlertStore);

const getStyles = ({ colors, fonts, radius }: Theme) =>
  StyleSheet.create({
    tiles: { flexDirection: 'row', flexWrap: 'wrap', padding: 10 },
    third: { width: '33.33%', padding: 5 },
    tile: {
      flexGrow: 1,
      minHeight: 44,
      padding: 4,
      justifyContent: 'center',
      borderRadius: radius.radiusSm,
      backgroundColor: colors.primaryGroupBackgroundColor,
    },
    tileText: { textAlign: 'center', fontSize: fonts.sizeAssist, color: colors.primaryInfoColor },
    row: { minHeight: 44, paddingHorizontal: 15, flexDirection: 'row', alignItems: 'center', gap: 6 },
    title: { flexShrink: 1, fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    control: { marginLeft: 'auto' },
  });
