import { container, useGlobalData } from '@client/base/container/storeContainer';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { numberOf } from '@client/base/math/numberOf';
import { Submission } from '@client/base/request/Submission';
import { pageColumn } from '@client/ui/theme/pageColumn';
import { Form, FormItem } from '@client/vek-component/form/Form';
import { InputForm } from '@client/vek-component/form/InputForm';
import { NumberInputForm, RangeInputForm, type TextRange } from '@client/vek-component/form/numberForms';
import { useCustomForm } from '@client/vek-component/form/useCustomForm';
import { HeaderIcon } from '@client/vek-component/navigation/HeaderIcon';
import { EText } from '@client/vek-component/text/EText';
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { Button } from '@/components/button/Button';
import { FootBar } from '@/components/foot-bar/FootBar';
import { showInstructionModal } from '@/components/instruction-modal/showInstructionModal';
import { askBeforeLeaving } from '@/components/navigation-header/askBeforeLeaving';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import { LocatApi } from '@/core/api/LocatApi';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { UserStore } from '@/core/session/UserStore';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

interface NewLocationsForm {
  areaCode?: string;
  numbers?: TextRange;
  capacity?: string;
}

/** What the request takes, or nothing while the entries make no locations. */
function readForm({ areaCode = '', numbers, capacity }: NewLocationsForm) {
  const area = areaCode.trim();
  const startNo = numberOf(numbers?.start);
  // One number alone makes one location.
  const endNo = numberOf(numbers?.end || numbers?.start);
  const isRange = [startNo, endNo].every(Number.isInteger) && startNo >= 1 && endNo >= startNo;
  return area && isRange ? { areaCode: area, startNo, endNo, capacity: numberOf(capacity) } : undefined;
}

const nameOf = (area: string, number: number) => `${area}-${String(number).padStart(2, '0')}`;

export function LocFormScreen({ route, navigation }: ScreenProps<'VAVUzo_LocForm'>) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { user } = useGlobalData(UserStore);
  const [form] = useCustomForm<NewLocationsForm>();
  const [values, setValues] = useState<NewLocationsForm>({});
  const [submission] = useState(() => new Submission());
  const wanted = readForm(values);

  async function save() {
    if (!wanted) {
      toast.show(t('_location.checkRange'));
      return;
    }
    const fields = { ...wanted, invId: user?.invid };
    const api = container.resolve(LocatApi);
    const marks = [nameOf(wanted.areaCode, wanted.startNo)];
    const { ok } = await runWithLoading(
      () => submission.send(fields, (jsonParam) => api.createInvLocats({ jsonParam }), { marks }),
      { success: t('saved') },
    );
    if (!ok) return;
    route.params?.refresh?.(wanted.areaCode);
    navigation.goBack();
  }

  const help = () =>
    showInstructionModal({
      configs: [
        { title: t('_location.helpNames'), desc: t('_location.helpNamesText') },
        { title: t('_location.helpCapacity'), desc: t('_location.helpCapacityText') },
      ],
    });

  return (
    <HeaderPage
      titleItem={t('_location.create')}
      onGoBack={askBeforeLeaving({
        hasChanges: Object.values(values).some(Boolean),
        // Read at the press: a save does not render the page.
        get mayBeStored() {
          return submission.mayBeStored;
        },
      })}
      rightItem={<HeaderIcon name="shuoming" label={t('howItWorks')} onPress={help} />}
      footer={
        <FootBar underForm>
          <Button kind="main" text={t('save')} onPress={save} />
        </FootBar>
      }
    >
      <ScrollView keyboardShouldPersistTaps="handled">
        <View style={styles.form}>
          <Form form={form} onValuesChange={(_, all) => setValues(all)}>
            <FormItem name="areaCode" label={t('_location.area')} required>
              <InputForm placeholder={t('enterPrefix')} accessibilityLabel={t('_location.area')} />
            </FormItem>
            <FormItem name="numbers" label={t('_location.numbers')} required>
              <RangeInputForm min={0} />
            </FormItem>
            <FormItem name="capacity" label={t('capacity')}>
              <NumberInputForm min={0} placeholder={t('enterPrefix')} />
            </FormItem>
          </Form>
          {wanted && (
            <EText role="status" style={styles.preview}>
              {t('_location.preview', {
                first: nameOf(wanted.areaCode, wanted.startNo),
                last: nameOf(wanted.areaCode, wanted.endNo),
              })}
            </EText>
          )}
        </View>
      </ScrollView>
    </HeaderPage>
  );
}

const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    form: { ...pageColumn, backgroundColor: colors.primaryBackgroundColor },
    preview: { padding: space.hSpacingSm, fontSize: fonts.sizeBase, color: colors.secondaryInfoColor },
  });
