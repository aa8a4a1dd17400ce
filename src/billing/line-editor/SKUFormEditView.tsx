import { useGlobalData } from '@client/base/container/storeContainer';
import { slideModal } from '@client/base/dialogs/slideModal';
import { useTranslation } from '@client/base/i18n/localization';
import { sheetColumn } from '@client/ui/theme/sheetColumn';
import { ModalWrap } from '@client/vek-component/dialogs/ModalWrap';
import { useState } from 'react';
import { Keyboard, ScrollView, StyleSheet } from 'react-native';
import { ButtonRow } from '@/components/button/ButtonRow';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { sheetRules } from './editorRules';
import { LineEditor } from './LineEditor';
import { LineFieldRows } from './LineFieldRows';
import type { LineEditorOptions } from './lineFields';

export function show(props: LineEditorOptions): void {
  slideModal.show(<SKUFormEditView {...props} />, { maskClosable: false, containerStyle: sheetColumn });
}

export const dismiss = (): Promise<void> => slideModal.hide();

/** The small line editor of the delivery forms, in a bottom sheet. */
export default function SKUFormEditView(props: LineEditorOptions) {
  const { sku, onConfirm } = props;
  const { t } = useTranslation();
  const params = useGlobalData(BizParamsStore);
  const [editor] = useState(() => new LineEditor(props, sheetRules(props, params)));
  const names = [sku.show_mat_propdres_styleid, sku.show_mat_propdres_colorid, sku.show_mat_propdres_sizeid];

  function confirm() {
    Keyboard.dismiss();
    const line = onConfirm && editor.result();
    if (onConfirm && !line) return;
    // Closed first: `dismiss` closes the topmost sheet, and the caller may open another one.
    void dismiss();
    if (line) onConfirm?.(line);
  }

  return (
    <ModalWrap title={names.filter(Boolean).join(' ')} showMenuSeparate={false}>
      <ScrollView keyboardShouldPersistTaps="handled">
        <LineFieldRows editor={editor} />
      </ScrollView>
      <ButtonRow
        style={styles.buttons}
        buttons={[
          { text: t('cancel'), onPress: () => void dismiss() },
          { text: t('confirm'), kind: 'main', onPress: confirm },
        ]}
      />
    </ModalWrap>
  );
}

const styles = StyleSheet.create({ buttons: { margin: 10 } });
