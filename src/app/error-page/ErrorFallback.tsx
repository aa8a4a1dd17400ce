/*
 * Shows the name, message and stack of an error on a page of its own, and lets the user restart or
 * hand the error in. Handing in goes in a fixed order: the error is written to the log, the newest
 * log file is uploaded, an alert goes to the support group, and the client restarts after a pause.
 * If the upload fails, the later steps are skipped and the page stays open. Separately from the
 * buttons, an effect can log and report the error as soon as the page appears.
 */
import { container } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { loganLogger } from '@client/base/log/loganLogger';
import { useInsets } from '@client/base/window/useInsets';
import { appControl } from '@client/platform/app-control';
import { crashReport } from '@client/platform/crash-report';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { useEffect } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { ButtonRow } from '@/components/button/ButtonRow';
import { UserStore } from '@/core/session/UserStore';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { linesOf, RobotUtil } from './RobotUtil';

interface ErrorFallbackProps {
  error: Error;
  /** Reports the error automatically. */
  isAutoSubmmitLog?: boolean;
}

/**
 * Milliseconds between the message of success and the restart, which would otherwise cut it short.
 */
const TIME_TO_READ = 2000;

/**
 * Takes the first entry, so it relies on allFilesInfo listing the newest file first. With no file
 * it does nothing, and handIn carries on with the alert.
 */
async function uploadNewestLog() {
  const [newest] = await loganLogger.allFilesInfo();
  if (newest) await loganLogger.uploadLogFile(newest, 0);
}

/**
 * The text of success comes in already translated, because the translation function belongs to a
 * hook of the component.
 */
async function handIn({ message, stack }: Error, uploaded: string) {
  toast.loading();
  try {
    // Written before the upload, so that the uploaded log can contain the error. JSON.stringify
    // escapes the line breaks of the stack and keeps it on one line.
    kwlog(`errorType：${message}`);
    kwlog(`errorStack：${JSON.stringify(stack)}`);
    await uploadNewestLog();
  } catch (error) {
    // The loading sign must go before the alert is shown. The return leaves out both the message
    // to the group and the restart, so the user can try again.
    toast.dismiss();
    alertHelper.alert(error as Error);
    return;
  }
  const { appStore, user } = container.resolve(UserStore);
  // linesOf prints a missing stack as an empty value, so the label is there in either case.
  const report = linesOf([
    ['版本号', appStore.showAppVersion],
    ['errorType', message],
    ['errorStack', stack],
  ]);
  // Not awaited: a slow chat server doesn't hold up the restart, and as the call never rejects, no
  // rejection is left unhandled. The pause below gives it time to finish.
  RobotUtil.sendRobotMsg(report, user);
  toast.show(uploaded, 2);
  await new Promise((resolve) => setTimeout(resolve, TIME_TO_READ));
  await appControl.restart();
}

/** Shown after a render error. Both buttons restart the client. */
export function ErrorFallback({ error, isAutoSubmmitLog = false }: ErrorFallbackProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { colors } = useTheme();
  const { top, bottom } = useInsets();
  // The stack is optional on an Error; without one the box below is simply empty.
  const { name, message, stack } = error;

  // Runs after the page has appeared and again only if the error or the flag changes, so rendering
  // the page anew doesn't report the same error twice.
  useEffect(() => {
    if (!isAutoSubmmitLog) return;
    kwlog(`errorType：$${error.message}`);
    kwlog(`errorStack：$${JSON.stringify(error.stack)}`);
    crashReport.captureException(error, { fingerprint: ['business_error'], tags: { type: 'business' } });
  }, [error, isAutoSubmmitLog]);

  // The page covers its parent by absolute position, so it adds the window insets to its own
  // padding to keep the text and buttons clear of the screen's edges.
  return (
    <View style={[styles.page, { paddingTop: top + 24, paddingBottom: bottom + 8 }]}>
      <IconFont name="warning" size={40} color={colors.secondaryInfoColor} style={styles.picture} />
      <EText style={styles.name}>{name}</EText>
      <EText style={styles.message}>{message}</EText>
      <ScrollView style={styles.box} contentContainerStyle={styles.stack}>
        <EText style={styles.stackText}>{stack}</EText>
      </ScrollView>
      <ButtonRow
        buttons={[
          { text: t('back'), onPress: () => appControl.restart() },
          { kind: 'main', text: t('_setting.uploadLog'), onPress: () => handIn(error, t('uploaded')) },
        ]}
      />
    </View>
  );
}

/**
 * The box with the stack takes the height that is left over and scrolls inside it, so a long stack
 * can't push the buttons off the page.
 */
const getStyles = ({ colors, fonts, space, radius }: Theme) =>
  StyleSheet.create({
    page: {
      ...{ position: 'absolute', top: 0, right: 0, bottom: 0, left: 0 },
      gap: space.vSpacingXs,
      paddingHorizontal: space.hSpacingSm,
      backgroundColor: colors.primaryGroupBackgroundColor,
    },
    picture: { alignSelf: 'center' },
    name: {
      textAlign: 'center',
      fontSize: fonts.sizeHeading,
      fontWeight: '600',
      color: colors.primaryInfoColor,
    },
    message: { textAlign: 'center', fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    box: { flex: 1, borderRadius: radius.radiusSm, backgroundColor: colors.primaryBackgroundColor },
    stack: { padding: space.hSpacingSm },
    stackText: { fontSize: fonts.sizeSm, color: colors.secondaryInfoColor },
  });
