/*
 * Shows a sheet that lists which colour and size took the place of which, with the number of
 * pieces. A caller either hands over finished rows, which are shown at once, or names an order
 * line, whose rows are fetched first. Only the second way gives the sheet a handler to cancel the
 * change. That handler asks the user, sends the cancellation, hides the sheet and then tells the
 * caller, in this order.
 */
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { slideModal } from '@client/base/dialogs/slideModal';
import { i18n } from '@client/base/i18n/i18n';
import { joinTexts } from '@client/base/i18n/joinTexts';
import { type Theme, useStyles } from '@client/base/theme/theme';
import type { SkuChange } from '@client/contract/ordersToPick';
import type { Id } from '@client/contract/session';
import { ActionButton } from '@client/vek-component/controls/ActionButton';
import { TallSheet } from '@client/vek-component/dialogs/TallSheet';
import { StyleHead } from '@client/vek-component/line-choice/StyleHead';
import { EText } from '@client/vek-component/text/EText';
import { StyleSheet, View } from 'react-native';
import { WmsApi } from '../WmsApi';

type ChangedSku = Pick<SkuChange, 'chgNum' | 'color' | 'size'> & { __preColorName?: string };

interface ChangeSkus {
  skuInfo: { fileid?: string; code?: string; name?: string };
  dataList: readonly ChangedSku[];
}

/** A line of an order to pick, whose change can be cancelled. */
interface ChangedLine {
  orderId: Id;
  orderDetId: Id;
  onCancelSuccess(): void;
}

type ChangedSkuResult = ChangedLine | { changeSkus: ChangeSkus };

/** Shows which colours and sizes have taken the place of others. */
export async function showChangedSkuResultModal(result: ChangedSkuResult): Promise<void> {
  // The presence of `changeSkus` tells the two forms of the argument apart; the finished rows need
  // no request.
  if ('changeSkus' in result) return show(result.changeSkus);
  const jsonParam = { orderId: result.orderId, orderDetId: result.orderDetId };
  const { value } = await runWithLoading(() => WmsApi.findPickingOrderChgSku({ jsonParam }));
  // A request without a result and an answer without rows both leave `first` undefined, and then
  // no sheet opens.
  const [first, ...others] = value?.data?.rows ?? [];
  if (!first) return;
  // The sheet has a single head for all rows, filled from the first one.
  const { fileid, styleCode: code, styleName: name } = first;

  async function cancel() {
    if (!(await askToConfirm(i18n.t('_waitPicking.cancelChangeQuestion')))) return;
    // Sends the same two ids as the query above, so the cancellation names the order line and not
    // a single row of the sheet.
    const { ok } = await runWithLoading(() => WmsApi.cancelPickingOrderChgSku({ jsonParam }), {
      success: i18n.t('warehouseChangesSaved'),
    });
    // After a failure the sheet stays open for another attempt, and the caller is not told of a
    // success.
    if (!ok) return;
    void slideModal.hide();
    // TypeScript does not carry the narrowing above into a function declaration, hence the cast.
    // It holds because the form with `changeSkus` has already returned.
    (result as ChangedLine).onCancelSuccess();
  }

  show({ skuInfo: { fileid, code, name }, dataList: [first, ...others] }, cancel);
}

/**
 * Without `onCancel` the sheet has no button to cancel, as for rows that the caller handed over.
 */
function show(changeSkus: ChangeSkus, onCancel?: () => unknown) {
  slideModal.show(<ChangedSkuResultModal {...changeSkus} onCancel={onCancel} />, { maskClosable: false });
}

function ChangedSkuResultModal({ skuInfo, dataList, onCancel }: ChangeSkus & { onCancel?(): unknown }) {
  const styles = useStyles(getStyles);
  const { fileid, code, name } = skuInfo;
  return (
    <TallSheet
      title={i18n.t('_waitPicking.changeResult')}
      style={styles.sheet}
      onClose={() => void slideModal.hide()}
    >
      <View style={styles.body}>
        <StyleHead picture={{ docIDs: fileid }} code={code} name={name} />
        {dataList.map(({ __preColorName, color, size, chgNum }) => (
          <View key={`${__preColorName}_${color}_${size}`} style={styles.row}>
            <EText style={styles.skus}>
              {joinTexts([__preColorName, joinTexts([color, size], ' / ')], ' → ')}
            </EText>
            <EText style={styles.num}>{chgNum}</EText>
          </View>
        ))}
        {onCancel && (
          <ActionButton
            type="danger"
            size="large"
            title={i18n.t('_waitPicking.cancelChange')}
            onPress={onCancel}
          />
        )}
      </View>
    </TallSheet>
  );
}

const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    sheet: { height: 'auto' },
    body: { gap: 12, padding: space.hSpacingSm },
    row: {
      minHeight: 44,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 8,
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderBottomColor: colors.divideLineColor,
    },
    skus: { flex: 1, fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    num: {
      fontSize: fonts.sizeSum,
      fontWeight: '600',
      color: colors.primaryInfoColor,
      fontVariant: ['tabular-nums'],
    },
  });
