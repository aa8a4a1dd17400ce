/*
 * Shows the top of a bill: its header fields, linked sales bills and status chips, then the
 * heading of the goods list with the totals and column titles. `BillHead` merges the loaded bill
 * with the few values the caller already knew, so something can be shown before the data arrives.
 * `headerItems` turns the result into items that `Field` draws one by one. `GoodsHeading` reads
 * the store by itself, and its switch is the one place here that writes to it, through
 * `saveOweSwitch`.
 */
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { punctuate } from '@client/base/i18n/punctuate';
import { numberOf } from '@client/base/math/numberOf';
import type { SalesBillInfo } from '@client/contract/saleDeliveries';
import { clipboard } from '@client/platform/clipboard';
import { Switch } from '@client/ui/switch/Switch';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { Pressable, StyleSheet, View } from 'react-native';
import { BillType } from '@/billing/BillType';
import { idsOf } from '@/billing/lines/billLine';
import { isSet, restOf } from '@/billing/SavedBill';
import { Figure } from '@/billing/widgets/goods/Figure';
import { ImageView } from '@/components/image-view/ImageView';
import { StatusChips } from '@/components/table-list-cell/StatusChips';
import { countState } from '@/pages/stock-count/countState';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { salesBillsOf } from '../salesBillsOf';
import type { BillDetailParams } from './BillDetailParams';
import type { BillDetailStore } from './BillDetailStore';
import { type HeaderItem, headerItems } from './headerItems';
import { sumOf } from './styleEntries';

export interface BillHeadProps {
  store: BillDetailStore;
  /**
   * Values known before the bill is loaded. They fill gaps only; what the store's data contains
   * takes precedence for the number, the print count and the shared mark.
   */
  known?: Pick<BillDetailParams, 'billno' | 'orderNo' | 'printCount' | 'shareCount' | 'salesBillInfos'>;
  /** "modal" where a page would open behind the bill. */
  browserMode?: 'modal';
  onPartnerPress(): void;
  onSalesBillPress(info: SalesBillInfo): void;
}

/** The bill's fields, and the heading of its goods. */
export const BillHead = observer(function BillHead({ known = {}, ...props }: BillHeadProps) {
  // `known` has been split off, so the rest can be spread into `Field` as it is.
  const { store } = props;
  const { t } = useTranslation();
  const { colors } = useTheme();
  const styles = useStyles(getStyles);
  // The order of the spread matters: loaded data overwrites the known number. Until `store.data`
  // is set, spreading it adds nothing and the object holds just `billno`, taken from `orderNo` if
  // no bill number was given.
  const bill = { billno: known.billno ?? known.orderNo, ...store.data };
  // `??` lets a loaded count of 0 win over a known count of 3, because only null and undefined
  // fall through.
  const printCount = numberOf(bill.printCount ?? known.printCount);
  // An empty list leaves out the whole row, including its label.
  const salesBills = salesBillsOf(bill.salesBillInfos, known.salesBillInfos);
  // A tag that does not apply is marked with `hide` rather than removed, so the check before
  // `StatusChips` must look at `hide` and not at the array's length.
  const tag = (title: string, isShown: boolean, color: string) => ({
    title,
    hide: !isShown,
    style: { color },
  });
  // Voided and pending exclude each other, since pending also requires that the bill is not
  // disabled. The `handleflag` chip is absent, not hidden, when the bill lacks that field. A print
  // count of 1 shows the plain title, 3 adds "× 3", and 0 hides the chip.
  const tags = [
    tag(t('voided'), store.isDisabled, colors.dangerColor),
    tag(t('_billing.pendingBill'), !store.isValid && !store.isDisabled, colors.orangeColor),
    // Of a sale it says that the goods are ready, and of other bills that they have been checked.
    tag(
      t(store.detail.actions.setInvdisflag ? 'allocated' : 'checkedStatus'),
      isSet(bill.invdisflag),
      colors.greenColor,
    ),
    ...(bill.handleflag === undefined ? [] : [countState({ handleflag: bill.handleflag }, colors)]),
    tag(t('_statistics.hasDeliver'), isSet(bill.mainextend_shipFlag), colors.greenColor),
    tag(`${t('hasPrint')}${printCount > 1 ? ` × ${printCount}` : ''}`, printCount > 0, colors.blueColor),
    tag(t('shared'), numberOf(bill.shareFlag ?? known.shareCount) > 0, colors.blueColor),
  ];

  return (
    <>
      <View style={styles.fields}>
        {headerItems(bill, store.detail.header).map((item) => (
          <Field key={item.key} {...props} item={item} />
        ))}
        {salesBills.length > 0 && (
          <View style={[styles.field, styles.full]}>
            <EText style={styles.label}>{punctuate`${t('salesBillNo')}： `}</EText>
            <View style={styles.wrapping}>
              {salesBills.map((info) => (
                <Pressable
                  key={info.salesBillId}
                  role="link"
                  hitSlop={12}
                  onPress={() => props.onSalesBillPress(info)}
                >
                  <EText style={[styles.value, styles.link]}>{info.salesBillNo ?? info.salesBillId}</EText>
                </Pressable>
              ))}
            </View>
          </View>
        )}
        {tags.some(({ hide }) => !hide) && <StatusChips tags={tags} style={styles.tags} />}
      </View>
      <GoodsHeading store={store} />
    </>
  );
});

/**
 * Draws one header item as a partner link, a row of pictures or selectable text, depending on its
 * key. It takes what it shows from `item` and does not read the store, so it needs no observer of
 * its own.
 */
function Field({ item, browserMode, onPartnerPress }: BillHeadProps & { item: HeaderItem }) {
  // `width` is used as the name of a style, so its values must exist as keys in `getStyles`.
  const { key, title, value, width } = item;
  const { t } = useTranslation();
  const { colors } = useTheme();
  const styles = useStyles(getStyles);

  // Both partner keys lead to the same link, which takes a full row whatever `width` says.
  if (key === 'dwid' || key === 'purdwid') {
    return (
      <Pressable role="link" style={[styles.full, styles.partner]} onPress={() => onPartnerPress()}>
        <EText style={[styles.label, styles.large]}>{punctuate`${title}： `}</EText>
        <EText numberOfLines={1} style={[styles.value, styles.large, styles.strong]}>
          {value}
        </EText>
        <IconFont name="open" size={16} color={colors.arrowBackgroundColor} />
      </Pressable>
    );
  }

  // Used for the address. The toast waits for the result and appears only if it is ok, so a failed
  // copy is not announced as done.
  async function copy() {
    if ((await runWithLoading(() => clipboard.copy(value))).ok) toast.show(t('copiedToClipboard'));
  }

  return (
    <View style={[styles.field, styles[width]]}>
      <EText style={styles.label}>{punctuate`${title}： `}</EText>
      {key === 'fileid' ? (
        <View style={styles.wrapping}>
          {idsOf(value).map((id, index) => (
            <ImageView
              key={id}
              isFetch
              docIDs={value}
              index={index}
              mode={browserMode}
              style={styles.picture}
            />
          ))}
        </View>
      ) : (
        <EText selectable style={styles.value}>
          {value}
        </EText>
      )}
      {key === 'addr' && (
        <Pressable role="button" aria-label={t('copy')} hitSlop={20} style={styles.copy} onPress={copy}>
          <IconFont name="copy" size={16} color={colors.secondaryInfoColor} />
        </Pressable>
      )}
    </View>
  );
}

/**
 * An observer of its own, so that flipping the switch can redraw this heading without going
 * through `BillHead`. It gets the store alone: the totals come from loaded data, never from
 * `known`.
 */
const GoodsHeading = observer(function GoodsHeading({ store }: Pick<BillHeadProps, 'store'>) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { data: bill = {}, billUnit: unit, bizParamStore } = store;
  // A missing total leaves the number blank while loading, whereas a real total of 0 is shown as
  // 0.
  const quantity = t('_detail.quantity', { num: bill.totalnum ?? '', unit });
  // The owed number is worked out for sale orders that are not disabled. For other bills `rest`
  // stays 0, which also hides its text.
  const isOwing = store.billType === BillType.SaleOrder && !store.isDisabled;
  const rest = isOwing ? sumOf(bill.details ?? [], restOf) : 0;
  // Serves as both the visible caption and the switch's `aria-label`, so the two cannot drift
  // apart.
  const showOpen = t('_detail.showNamed', { name: t(store.openLabel) });

  return (
    <>
      <View style={styles.heading}>
        <View style={styles.headingTexts}>
          <EText role="heading" style={[styles.value, styles.large, styles.strong]}>
            {t('goodsDetails')}
          </EText>
          <EText testID="bill-detail-total" style={styles.value}>
            {punctuate`${t('total')}：${quantity}  `}
            {/* One line, since browsers break a line between a minus and a currency sign. */}
            {store.showsAmounts && (
              <EText numberOfLines={1}>{bizParamStore.moneyText(bill.totalsum ?? '')}</EText>
            )}
            {'   '}
            {rest !== 0 && (
              <EText
                style={styles.owed}
              >{`${t('_list._tag.owe')} ${t('_detail.quantity', { num: rest, unit })}`}</EText>
            )}
          </EText>
        </View>
        {store.detail.finish && (
          <>
            <EText style={[styles.label, styles.switchLabel]}>{showOpen}</EText>
            <Switch
              aria-label={showOpen}
              value={store.showOwe}
              onChange={(isOn) => store.saveOweSwitch(isOn)}
            />
          </>
        )}
      </View>
      <View style={styles.columns}>
        <Figure column="num" value={t('num')} style={styles.column} />
        {store.hasMoney && <Figure column="price" value={t('price')} style={styles.column} />}
        {store.hasMoney && <Figure column="total" value={t('money')} style={styles.column} />}
      </View>
    </>
  );
});

const getStyles = ({ colors, fonts, radius, space }: Theme) => {
  // Shared by the fields, the heading and the column titles, so that their side padding and
  // background stay the same.
  const block = { paddingHorizontal: space.hSpacingSm, backgroundColor: colors.primaryBackgroundColor };
  return StyleSheet.create({
    fields: { ...block, flexDirection: 'row', flexWrap: 'wrap', paddingTop: 4, paddingBottom: 8 },
    field: { flexDirection: 'row', alignItems: 'center', paddingVertical: 4 },
    // A long value takes the whole row rather than wrapping within its half.
    half: { minWidth: '50%', maxWidth: '100%', paddingRight: 8 },
    full: { width: '100%' },
    partner: { minHeight: 40, flexDirection: 'row', alignItems: 'center', columnGap: 2 },
    label: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    value: { flexShrink: 1, fontSize: fonts.sizeAssist, color: colors.primaryInfoColor },
    large: { fontSize: fonts.sizeBase },
    strong: { fontWeight: '600' },
    link: { color: colors.navKeyInfoColor },
    wrapping: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
    picture: { width: 56, height: 56, borderRadius: radius.radiusXs },
    copy: { marginLeft: 8 },
    tags: { width: '100%', flexWrap: 'wrap', paddingVertical: 4 },
    heading: {
      ...block,
      marginTop: 8,
      paddingVertical: 8,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 8,
    },
    headingTexts: { flex: 1, gap: 2 },
    switchLabel: { maxWidth: '33%', textAlign: 'right' },
    owed: { color: colors.dangerColor },
    columns: { ...block, flexDirection: 'row', justifyContent: 'flex-end', paddingBottom: 6 },
    column: { fontSize: fonts.sizeSm, color: colors.secondaryInfoColor },
  });
};
