/*
 * Lets the user check and uncheck functions in a slide modal. The choice lives in local state that
 * starts from the caller's keys, and it reaches the caller only through the confirm button;
 * closing the modal drops it.
 */
import { slideModal } from '@client/base/dialogs/slideModal';
import { useTranslation } from '@client/base/i18n/localization';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { ModalWrap } from '@client/vek-component/dialogs/ModalWrap';
import { useState } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { Button } from '@/components/button/Button';
import { FootBar } from '@/components/foot-bar/FootBar';
import { FunctionSectionCard } from '../functions/FunctionCard';
import { offeredFunctions } from '../functions/functionRights';
import { getFunctionSections } from '../functions/functionTable';

interface FunctionChoiceProps {
  checkedKeys: string[];
  /** Receives the keys that stayed checked in their order, then the new ones in the order of checking. */
  onConfirm(itemKeys: string[]): void;
}

function FunctionChoice({ checkedKeys, onConfirm }: FunctionChoiceProps) {
  const { t } = useTranslation();
  const { height } = useWindowDimensions();
  // The prop is read only for the first render. Keys that the list does not offer cannot be
  // toggled, so they stay in the state and go back to the caller.
  const [keys, setKeys] = useState(checkedKeys);
  // Keeps the order of checking: with ['Scan', 'SaleBillList'], toggling 'Scan' gives
  // ['SaleBillList'], and toggling it again gives ['SaleBillList', 'Scan'].
  const toggle = (key: string) =>
    setKeys(keys.includes(key) ? keys.filter((other) => other !== key) : [...keys, key]);
  function confirm() {
    onConfirm(keys);
    return slideModal.hide();
  }
  return (
    <ModalWrap
      title={t('addFunction')}
      onClose={slideModal.hide}
      style={{ width: '100%', height: height * 0.8 }}
      bottomWrapStyle={styles.body}
    >
      <ScrollView>
        <FunctionSectionCard
          checkMode
          sections={getFunctionSections(offeredFunctions())}
          checkedJudge={({ key }) => keys.includes(key)}
          onItemClick={({ key }) => toggle(key)}
        />
      </ScrollView>
      <FootBar>
        <Button kind="main" text={t('confirmButton')} onPress={confirm} />
      </FootBar>
    </ModalWrap>
  );
}

export function showSelectFunctionItemsModal(props: FunctionChoiceProps): void {
  slideModal.show(<FunctionChoice {...props} />);
}

const styles = StyleSheet.create({ body: { flex: 1 } });
