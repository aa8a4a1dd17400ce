/*
 * Opens a bottom sheet with one staff member's commission for a period and optionally a single
 * shop. The opening function puts the component into the modal portal; the component then loads
 * its record through a hook and draws the person, a band of totals and one block per shop. Until
 * the answer arrives the record is an empty object, so each part has to cope with absent fields.
 * The hook also ties the loading toast to the request, so it goes away whether the request ends or
 * the sheet closes first.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import { dateUtil } from '@client/base/date/dateUtil';
import type { Period } from '@client/base/date/periods';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { modalPortal } from '@client/base/dialogs/modalPortal';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { punctuate } from '@client/base/i18n/punctuate';
import type { CommissionDetailRecord } from '@client/contract/commission';
import type { Id } from '@client/contract/session';
import { pageColumn } from '@client/ui/theme/pageColumn';
import { CommissionShopDetail } from '@client/vek-commission/CommissionShopDetail';
import { commissionStore } from '@client/vek-commission/commissionStore';
import { SUMMARY_FIGURES } from '@client/vek-commission/summaryFigures';
import { EText } from '@client/vek-component/text/EText';
import { useEffect, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { FigureBand } from '@/components/figure-band/FigureBand';
import { BottomModalLayout } from '@/components/form-edit/BottomModalLayout';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { StaffCommissionApi } from '../StaffCommissionApi';

interface CommissionDetailProps {
  deliverId: Id;
  dateRange: Period;
  /** Undefined for all shops. */
  shopId?: Id;
}

/**
 * `onDismiss` is taken out of the props because it belongs to the portal, which gets it as
 * `onModalDidHidden`; the remaining props describe what to load.
 */
export function show({ onDismiss, ...props }: CommissionDetailProps & { onDismiss?(): void }): void {
  modalPortal.show(<CommissionDetail {...props} />, {
    animationIn: 'slideInUp',
    animationOut: 'slideOutDown',
    unique: true,
    containerStyle: { justifyContent: 'flex-end', alignItems: 'stretch' },
    onModalDidHidden: onDismiss,
  });
}

export const hide = modalPortal.hide;

/**
 * Loads the record again when the staff member, the shop or either date changes. The old record
 * stays visible until the new one arrives, and also if the request fails, in which case an alert
 * shows the error.
 */
function useDetail({ deliverId, dateRange, shopId }: CommissionDetailProps): CommissionDetailRecord {
  const api = useGlobalData(StaffCommissionApi);
  const [detail, setDetail] = useState<CommissionDetailRecord>({});
  // The dates become strings before they reach the effect's dependencies. Strings compare by
  // value, so a parent that passes a new but equal `dateRange` object on each render does not
  // start a new request.
  const prodate1 = dateUtil.stringFromDate(dateRange.start);
  const prodate2 = dateUtil.stringFromDate(dateRange.end);

  useEffect(() => {
    // Belongs to one run of the effect. Whichever comes first, the answer, the error or the
    // cleanup, gets true from `finish` and hides the toast; a later call gets false and does
    // nothing. If the shop changes during a request, the old answer can therefore neither
    // overwrite the new record nor hide the new request's toast.
    let isPending = true;
    /** Whether the request was still awaited. */
    function finish(): boolean {
      if (!isPending) return false;
      isPending = false;
      toast.dismissLoading();
      return true;
    }
    toast.loading();
    api.getPerfInfoNew({ id: deliverId, shopid: shopId, prodate1, prodate2 }).then(
      ({ data }) => finish() && setDetail(data ?? {}),
      (error) => finish() && alertHelper.alert(error),
    );
    // Closing the sheet during a request also ends up here. Without this call the loading toast
    // would stay until the answer came.
    return () => void finish();
  }, [api, deliverId, shopId, prodate1, prodate2]);

  useEffect(() => {
    // Without the dictionaries the shop blocks only lack the description of the rule's kind.
    commissionStore.getDic(deliverId).catch(() => {});
  }, [deliverId]);

  return detail;
}

/** One staff member's commission in a period: the totals, and how they come about in each shop. */
export function CommissionDetail(props: CommissionDetailProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { isPadLayout } = useTheme();
  const detail = useDetail(props);
  // The code and the role default to empty strings, so the line of facts has text for both gaps
  // while the record is still loading.
  const { deliverName, deliverCode = '', deliverRole = '' } = detail;
  // With no shop or one shop, `hideSummary` is true; from two shops on, each block shows its own
  // summary. An absent figure in the band above is shown as 0.
  const shopDetails = detail.shopDetails ?? [];

  return (
    <BottomModalLayout title={t('commissionDetails')} childrenStyle={styles.column}>
      <View style={styles.person}>
        <EText style={styles.name}>{deliverName}</EText>
        <EText
          style={styles.facts}
        >{punctuate`${t('staffCode')}：${deliverCode} ${t('jobRole')}：${deliverRole}`}</EText>
      </View>
      <FigureBand
        columns={isPadLayout() ? 4 : 2}
        figures={SUMMARY_FIGURES.map(([field, label]) => ({ label: t(label), value: detail[field] ?? 0 }))}
      />
      <EText style={styles.caption}>{`- ${t('staffCommission.struct')} -`}</EText>
      <ScrollView>
        {shopDetails.map((shopDetail) => (
          <CommissionShopDetail
            key={shopDetail.shopId}
            shopDetail={shopDetail}
            hideSummary={shopDetails.length <= 1}
          />
        ))}
      </ScrollView>
    </BottomModalLayout>
  );
}

export const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    column: pageColumn,
    person: { paddingTop: space.hSpacingSm, paddingHorizontal: space.hSpacingSm, gap: 4 },
    name: { fontSize: fonts.sizeSum, fontWeight: '700', color: colors.primaryInfoColor },
    facts: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    caption: {
      paddingVertical: 8,
      textAlign: 'center',
      fontSize: fonts.sizeAssist,
      color: colors.secondaryInfoColor,
      backgroundColor: colors.primaryGroupBackgroundColor,
    },
  });
