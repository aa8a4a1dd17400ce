/*
 * Draws the panel that guides the user through a tag-reading pass. One function maps the reader
 * and the flow's scan state to an icon, texts and buttons; the observer component renders that
 * content and adds details of tags that are already bound. The presses call back into the flow,
 * whose changes make the panel render again, so the panel keeps no state of its own.
 */
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { slideModal } from '@client/base/dialogs/slideModal';
import { i18n } from '@client/base/i18n/i18n';
import { useTranslation } from '@client/base/i18n/localization';
import { punctuate } from '@client/base/i18n/punctuate';
import type { BoundTags } from '@client/contract/rfid';
import { TallSheet } from '@client/vek-component/dialogs/TallSheet';
import { IconFont } from '@client/vek-component/icon/IconFont';
import type { GlyphName } from '@client/vek-component/icon/svgData';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { Pressable, StyleSheet, View } from 'react-native';
import type { ButtonProps } from '@/components/button/Button';
import { ButtonRow } from '@/components/button/ButtonRow';
import { TagCount } from '@/components/rfid/TagCount';
import { ScanStateType } from '@/core/rfid/ScanStateType';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { BoundTagsList } from '../BoundTagsList';
import { type BindScanFlow, READING_KEY } from './BindScanFlow';

/**
 * The list is the one handed over at the press, and the sheet doesn't follow later changes of the
 * flow.
 */
function showRFIDScanWarnView(dataList: readonly BoundTags[]) {
  slideModal.show(
    <TallSheet title={i18n.t('checkTags')} onClose={slideModal.hide}>
      <BoundTagsList dataList={dataList} />
    </TallSheet>,
    { slideModalType: 'bottom' },
  );
}

/**
 * Without an icon the panel shows the running tag count in its place. The texts also serve as
 * React keys, so they must differ from each other within one state.
 */
interface PanelContent {
  icon?: GlyphName;
  texts: string[];
  buttons: ButtonProps[];
}

/**
 * Called while the observer renders, so the MobX values read here are tracked. An obstacle comes
 * before any scan state: without a usable reader, no button would have an effect.
 */
function contentOf(flow: BindScanFlow): PanelContent {
  const { t } = i18n;
  const { reader, store } = flow;
  const retry = { text: t('retryScan'), onPress: () => flow.retryScan() };
  if (reader.obstacle) return { icon: 'rfid', texts: [reader.obstacle], buttons: [] };

  switch (flow.scanState) {
    case ScanStateType.wait: {
      // Outside a reading mode a pass belongs to a row of goods, so it is started from there and
      // not by a button here.
      if (!flow.isReadingMode) return { icon: 'rfid', texts: [t('chooseGoodsThenScanTags')], buttons: [] };
      const start: ButtonProps = {
        kind: 'main',
        text: t('startBindScan'),
        // A reading mode has no rows; this key stands in for the row that would otherwise collect
        // the tags.
        onPress: () => flow.selectSkuItem(READING_KEY),
      };
      return {
        icon: 'rfid',
        texts: [store.unbindMode ? t('scanTagsToUnlink') : t('bringTagsCloseToReader')],
        buttons: [start],
      };
    }
    case ScanStateType.fail:
      return { icon: 'warning', texts: [t('collectFail'), t('noScanData')], buttons: [retry] };
    // The pass has met tags that are already bound. If a row holds three tags and two of them are
    // bound elsewhere, the first text shows 3 and the second 2. The user can drop the pass, keep
    // the tags after a further confirmation, or scan again.
    case ScanStateType.waring: {
      const accept = () => alertHelper.alertConfirm(t('bindTip'), () => flow.confirmBindSku());
      return {
        icon: 'warning',
        texts: [
          punctuate`${t('checkTags')}  ${t('tagsScanned')}：${store.epcData().length}`,
          t('checkRFIDTip', { name: flow.boundCount }),
        ],
        buttons: [
          { text: t('cancel'), onPress: () => flow.cancelPass() },
          { text: t('linkAnyway'), onPress: accept },
          retry,
        ],
      };
    }
    default: {
      // Both buttons are locked together while the reader doesn't accept commands. The same
      // condition doesn't apply to the retry button of the other states.
      const disabled = !reader.areControlsEnabled;
      // A timeout adds a hint under the count but leaves the buttons as they are, so the pass can
      // still be stopped or repeated.
      return {
        texts: reader.isTimedOut ? [t('noNewTags')] : [],
        buttons: [
          { ...retry, disabled },
          { kind: 'main', text: t('stopScan'), disabled, onPress: () => flow.stopScan() },
        ],
      };
    }
  }
}

/** The dark panel with the state of the reader. In a reading mode it is the whole page. */
export const BindPanel = observer(function BindPanel({
  flow,
  isLandscape,
}: {
  flow: BindScanFlow;
  isLandscape: boolean;
}) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { icon, texts, buttons } = contentOf(flow);
  const isWarning = flow.scanState === ScanStateType.waring;
  // A reading mode fills the page whatever the orientation. Otherwise the panel takes 30% of the
  // width in landscape, or at least 30% of the height in portrait.
  const size = flow.isReadingMode ? styles.whole : isLandscape ? styles.beside : styles.above;

  return (
    <View style={[styles.panel, size]}>
      <View style={styles.content}>
        {icon ? (
          <IconFont name={icon} size={40} color={styles.text.color} />
        ) : (
          <TagCount
            count={flow.store.epcData().length}
            fontSize={isLandscape || flow.isReadingMode ? 54 : 40}
          />
        )}
        {texts.map((text) => (
          <EText key={text} style={styles.text}>
            {text}
          </EText>
        ))}
        {isWarning && !isLandscape && (
          <Pressable role="button" hitSlop={12} onPress={() => showRFIDScanWarnView(flow.warnings)}>
            <EText style={[styles.text, styles.link]}>{t('seeTagDetails')}</EText>
          </Pressable>
        )}
      </View>
      {isWarning && isLandscape && <BoundTagsList dataList={flow.warnings} />}
      {buttons.length > 0 && <ButtonRow buttons={buttons} />}
    </View>
  );
});

/**
 * `primaryInfoColor`, elsewhere a text colour, is the background here, so the texts and icon need
 * `depthBgInfoColor` to stay legible.
 */
const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    panel: { gap: 8, padding: space.hSpacingSm, backgroundColor: colors.primaryInfoColor },
    whole: { flex: 1 },
    beside: { width: '30%' },
    above: { minHeight: '30%' },
    content: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 8 },
    text: { fontSize: fonts.sizeBase, textAlign: 'center', color: colors.depthBgInfoColor },
    link: { textDecorationLine: 'underline' },
  });
