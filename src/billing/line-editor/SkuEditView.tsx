import { useGlobalData } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { KeyboardAwareScrollView } from '@client/platform/keyboard';
import { pageColumn } from '@client/ui/theme/pageColumn';
import { ModalWrap } from '@client/vek-component/dialogs/ModalWrap';
import { useState } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import { Button } from '@/components/button/Button';
import { FOOT_BAR_SPACE, FootBar } from '@/components/foot-bar/FootBar';
import { askBeforeLeaving } from '@/components/navigation-header/askBeforeLeaving';
import { NavigationHeader } from '@/components/navigation-header/NavigationHeader';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { pageRules } from './editorRules';
import { LineEditor } from './LineEditor';
import { LineFieldRows } from './LineFieldRows';
import { LineSummary } from './LineSummary';
import type { SkuEditParams } from './SkuEditParams';

interface SkuEditProps {
  params: SkuEditParams;
  onClose(): void;
}

/** The page on which one line of a bill is edited. */
export function SkuEditView({ route, navigation }: ScreenProps<'SkuEditView'>) {
  // A pane reuses the page for the next line that is pressed.
  const [shown, setShown] = useState({ sku: route.params.sku, key: 0 });
  if (shown.sku !== route.params.sku) setShown({ sku: route.params.sku, key: shown.key + 1 });
  return <SkuEditPage key={shown.key} params={route.params} onClose={() => navigation.goBack()} />;
}

function SkuEditPage(props: SkuEditProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const editor = useLineEditor(props.params);
  return (
    <View style={styles.page}>
      <NavigationHeader needHomeBackItem={false} titleItem={t('edit')} onGoBack={askBeforeLeaving(editor)} />
      <SkuEditForm {...props} editor={editor} isPage />
    </View>
  );
}

/** The same editor as the content of a modal. */
export function SkuEditModal({ params, onClose }: SkuEditProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { width, height } = useWindowDimensions();
  const editor = useLineEditor(params);
  return (
    <ModalWrap
      title={t('edit')}
      style={[styles.modal, { width: 0.9 * width, height: 0.6 * height }]}
      onClose={onClose}
    >
      <SkuEditForm {...{ params, onClose, editor }} />
    </ModalWrap>
  );
}

function useLineEditor(params: SkuEditParams): LineEditor {
  const bizParams = useGlobalData(BizParamsStore);
  return useState(() => new LineEditor(params, pageRules(params, bizParams)))[0];
}

function SkuEditForm({
  params,
  onClose,
  editor,
  isPage,
}: SkuEditProps & { editor: LineEditor; isPage?: boolean }) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);

  function save() {
    Keyboard.dismiss();
    const line = params.onConfirm && editor.result();
    if (!line) return;
    params.onConfirm?.(line);
    onClose();
  }

  return (
    <>
      <KeyboardAwareScrollView
        bottomOffset={isPage ? FOOT_BAR_SPACE : 0}
        style={styles.body}
        contentContainerStyle={styles.column}
        keyboardShouldPersistTaps="handled"
      >
        <LineSummary sku={params.sku} invid={params.invid} />
        <LineFieldRows editor={editor} foldsDiscount />
      </KeyboardAwareScrollView>
      <FootBar followsKeyboard={isPage}>
        <Button kind="main" text={t('save')} testID="line_save" style={styles.column} onPress={save} />
      </FootBar>
    </>
  );
}

const getStyles = ({ colors, radius }: Theme) =>
  StyleSheet.create({
    page: { flex: 1, backgroundColor: colors.primaryGroupBackgroundColor },
    modal: { maxWidth: 720, borderRadius: radius.radiusModal },
    body: { flex: 1 },
    column: pageColumn,
  });
