/*
 * Shows a page of the web application in a sheet that hides when the WebView calls onClose.
 * showDetailPage mounts DetailPage, which joins the props shared by all such pages with the person
 * and the scope of one query.
 */
import { slideModal } from '@client/base/dialogs/slideModal';
import { useInsets } from '@client/base/window/useInsets';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { COMMISSION_DETAIL_ROUTE, type CommissionScope } from '@client/contract/commission';
import type { Id } from '@client/contract/session';
import { WebView } from '@client/vek-component/web-view/WebView';
import { StyleSheet } from 'react-native';
import type { WebApp } from '../WebAppContext';

interface DetailPageProps {
  webApp: WebApp;
  /** A staff member, or a designer if the scope says so. */
  staffId?: Id;
  scope: CommissionScope;
}

/** Opens the web application's page with one person's commission in a bottom sheet. */
export function showDetailPage(props: DetailPageProps): void {
  const sheet = slideModal.show(<DetailPage {...props} onClose={() => sheet.hide()} />);
}

function DetailPage({ webApp, staffId, scope, onClose }: DetailPageProps & { onClose(): void }) {
  // Both hooks run in the sheet itself, so its size follows the window. A window of 844 by 400
  // with side insets of 47 gives a panel of 750 by 280.
  const { width, height } = useWindowDimensions();
  const { left, right } = useInsets();
  // Renames the fields of the query to the parameters that are sent to the page, so prodate1 goes
  // out as dateStart.
  const { ruleType, shopid: shopId, prodate1: dateStart, prodate2: dateEnd } = scope;
  return (
    <WebView
      {...webApp}
      route={COMMISSION_DETAIL_ROUTE}
      bizParams={{ staffId, inSlide: '1', ruleType, shopId, dateStart, dateEnd }}
      style={[styles.panel, { width: width - left - right, height: 0.7 * height }]}
      onClose={onClose}
    />
  );
}

/**
 * Without the hidden overflow, the web page would cover the rounded top corners.
 */
const styles = StyleSheet.create({
  panel: {
    alignSelf: 'center',
    overflow: 'hidden',
    borderTopLeftRadius: 6,
    borderTopRightRadius: 6,
    backgroundColor: '#fff',
  },
});
