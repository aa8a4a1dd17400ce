import { useLocalStore } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { PrintType } from '@client/contract/printTypes';
import { CheckBox } from '@client/vek-component/controls/CheckBox';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { Pressable, StyleSheet, View } from 'react-native';
import { Button } from '@/components/button/Button';
import { FootBar } from '@/components/foot-bar/FootBar';
import { useNavigation } from '@/core/navigation/useNavigation';
import { PrintSvc } from '@/core/print/PrintSvc';
import { useCurrentStore } from '@/hooks/useCurrentStore';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { StorageAdminStore } from './StorageAdminStore';

/** Marks all locations, and prints the labels of the marked ones. */
export const PrintCodeBar = observer(function PrintCodeBar() {
  const store = useLocalStore<StorageAdminStore>();
  const printSvc = useCurrentStore(PrintSvc);
  const navigation = useNavigation();
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { isCheckAll, checkedLocationIds, printCount, printedIds } = store;

  const askCopies = () =>
    alertHelper.alertInput({
      title: t('printCopies'),
      defaultValue: String(printCount),
      keyboardType: 'numeric',
      maxLength: 2,
      confirmHandler(text) {
        const count = Number(text);
        if (Number.isInteger(count) && count > 0) store.setPrintCount(count);
        else toast.show(`${t('printCopies')}${t('stockFieldEmptySuffix')}`);
      },
    });
  function print() {
    const param = { locatIds: printedIds };
    const printed = new Promise<void>((callback) =>
      printSvc.printBill({ printType: PrintType.PrintWarehouseBarcode_WMS, param, callback }, navigation),
    );
    void store.checked.uncheckAfter(printed);
  }

  return (
    <FootBar>
      <View style={styles.bar}>
        <Pressable
          role="checkbox"
          aria-checked={isCheckAll}
          style={styles.all}
          onPress={() => store.checkAll()}
        >
          <CheckBox checked={isCheckAll} size={20} />
          <EText style={styles.text}>{t('selectAllRows')}</EText>
        </Pressable>
        <View style={styles.facts}>
          <Pressable role="button" hitSlop={8} onPress={askCopies}>
            <EText style={styles.text}>
              {`${t('printCopies')} `}
              <EText style={styles.copies}>{printCount}</EText>
            </EText>
          </Pressable>
          <EText style={styles.text}>{`${t('selectedLocationsPrefix')}${checkedLocationIds.length}`}</EText>
        </View>
        <Button
          kind="main"
          text={t('printCheckedLocations')}
          disabled={checkedLocationIds.length === 0}
          onPress={print}
        />
      </View>
    </FootBar>
  );
});

const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({
    bar: { flexDirection: 'row', alignItems: 'center', gap: 12 },
    all: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 6 },
    facts: { flex: 1, alignItems: 'flex-end', gap: 4 },
    text: { fontSize: fonts.sizeAssist, color: colors.primaryInfoColor },
    copies: { textDecorationLine: 'underline', fontWeight: '600' },
  });
