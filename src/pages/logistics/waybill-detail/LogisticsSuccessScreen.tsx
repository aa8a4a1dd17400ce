/*
 * Shows the result of an order from the route's params alone, without loading the bill again.
 * `OrderTab` puts this page in place of the form, so "done" goes back to the page before the form.
 * The facts are drawn by `WaybillFacts`, which fetches the track itself.
 */
import { useTranslation } from '@client/base/i18n/localization';
import type { LogisticsAddressItem } from '@client/contract/logistics';
import type { Id } from '@client/contract/session';
import { ScrollView, View } from 'react-native';
import { ButtonRow } from '@/components/button/ButtonRow';
import { FootBar } from '@/components/foot-bar/FootBar';
import { NavigationHeader } from '@/components/navigation-header/NavigationHeader';
import { settingScreenStyles } from '@/components/setting-rows/settingScreenStyles';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { useStyles } from '@/theme/withPropsStyles';
import { printWaybill } from '../printWaybill';
import { WaybillFacts } from './WaybillFacts';

export interface LogisticsSuccessParams {
  /** The bill, or the bills of a batch, joined by ",". */
  id?: string;
  /**
   * This and the fields below, apart from `logisticsBillId`, go to `WaybillFacts` under the same
   * names, so renaming one here means renaming it there.
   */
  providerId?: Id;
  logisticsBillCode: string;
  logisticsBillId: Id;
  sendItem?: LogisticsAddressItem;
  receiveItem?: LogisticsAddressItem;
  checkPhoneNo?: string;
}

/** Confirms a waybill that has just been ordered. */
export function LogisticsSuccessScreen({ navigation, route }: ScreenProps<'LogisticsSuccess'>) {
  const { t } = useTranslation();
  const styles = useStyles(settingScreenStyles);
  // Takes out the two ids that `WaybillFacts` has no prop for. `id` is kept for printing, which
  // does nothing if it is missing or empty.
  const { id, logisticsBillId: _, ...waybill } = route.params;
  return (
    <View style={styles.page}>
      <NavigationHeader titleItem={t('_logistics.ordered')} />
      <ScrollView contentContainerStyle={[styles.column, { paddingBottom: 16 }]}>
        <WaybillFacts {...waybill} />
      </ScrollView>
      <FootBar underForm>
        <ButtonRow
          buttons={[
            { text: t('done'), onPress: () => navigation.goBack() },
            { kind: 'main', text: t('_logistics.print'), onPress: () => id && printWaybill(id, navigation) },
          ]}
        />
      </FootBar>
    </View>
  );
}
