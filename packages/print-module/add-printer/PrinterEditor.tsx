/*
 * Lays the template view over the add-printer screen and manages opening and closing it. The
 * printer passed to `chooseTemplate` is kept as state, and its presence is what shows the view.
 */
import { onBackKey } from '@client/base/dialogs/backKey';
import { useStyles } from '@client/base/theme/theme';
import type { PrinterConfig } from '@client/contract/printerConfig';
import { useEffect, useState } from 'react';
import { View } from 'react-native';
import { getAddStyles } from './addStyles';
import { type PrintBleAddDeviceProps, PrintBleAddDeviceView } from './PrintBleAddDeviceView';
import { PrintBleTemplateView } from './PrintBleTemplateView';

/**
 * The two omitted props are set by the editor itself, so a caller cannot override them.
 */
interface PrinterEditorProps extends Omit<PrintBleAddDeviceProps, 'chooseTemplate' | 'needNavi'> {
  onTemplateShown?(showTemplate: boolean): void;
}

/** The add-printer screen with its template view. The screen stays mounted below that view, and so keeps its entries. */
export function PrinterEditor({ onTemplateShown, ...props }: PrinterEditorProps) {
  const styles = useStyles(getAddStyles);
  const [templateFor, setTemplateFor] = useState<PrinterConfig>();
  const showTemplate = templateFor !== undefined;
  // Runs while the template view is open, when the back key closes that view and is reported as
  // handled. The cleanup also covers an unmount with the view open, so the parent gets its `false`
  // in that case too. `onTemplateShown` should keep its identity between renders, as a new
  // function makes the effect report `false` and then `true` again.
  useEffect(() => {
    if (!showTemplate) return undefined;
    onTemplateShown?.(true);
    const unsubscribe = onBackKey(() => {
      setTemplateFor(undefined);
      return true;
    });
    return () => {
      unsubscribe();
      onTemplateShown?.(false);
    };
  }, [showTemplate, onTemplateShown]);

  return (
    <View style={styles.fill}>
      <View style={styles.fill} aria-hidden={showTemplate}>
        <PrintBleAddDeviceView {...props} needNavi chooseTemplate={setTemplateFor} />
      </View>
      {templateFor && (
        <View style={styles.cover}>
          <PrintBleTemplateView
            needNavi
            configStore={props.configStore}
            deviceinfo={templateFor}
            onBack={() => setTemplateFor(undefined)}
          />
        </View>
      )}
    </View>
  );
}
