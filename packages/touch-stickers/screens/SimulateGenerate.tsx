/*
 * Starts generating when it mounts and shows the text as it grows, with a spinner until the end is
 * reported. An error puts a general message in the text's place, even if part of it had already
 * arrived. Closing hides the dialog through the modal portal.
 */
import { modalPortal } from '@client/base/dialogs/modalPortal';
import { i18n } from '@client/base/i18n/i18n';
import { EText } from '@client/vek-component/text/EText';
import { useEffect, useState } from 'react';
import { ActivityIndicator, ScrollView, View } from 'react-native';
import type { SSEConfig } from '../contract/records';
import { ThrottleButton } from '../controls/ThrottleButton';
import { generateText } from '../generateText';
import { useThemedStyles } from '../theme/createThemedStyles';
import { createSimulateGenerateStyle } from '../theme/styles/simulateGenerateStyle';

/** A dialog in which a sample text appears as it is generated. */
export function SimulateGenerate({ title, source }: { title: string; source: SSEConfig }) {
  const styles = useThemedStyles(createSimulateGenerateStyle);
  const [text, setText] = useState('');
  // Undefined means still running. The object is needed because a successful end has no error: {
  // error: undefined } is truthy and stops the spinner.
  const [end, setEnd] = useState<{ error?: Error }>();

  // What generateText returns becomes the effect's cleanup, run on unmount or when source is
  // another object. setText replaces the text, so each onText call has to carry everything
  // generated so far.
  useEffect(() => generateText(source, { onText: setText, onEnd: (error) => setEnd({ error }) }), [source]);

  return (
    <View style={styles.card}>
      <EText role="heading" style={styles.title}>
        {title}
      </EText>
      <ScrollView style={styles.box}>
        <EText style={styles.text}>{end?.error ? i18n.t('loadFailedRetry') : text}</EText>
        {!end && <ActivityIndicator size="small" color={styles.closeText.color} />}
      </ScrollView>
      <ThrottleButton style={styles.close} onPress={() => modalPortal.hide()}>
        <EText style={styles.closeText}>{i18n.t('close')}</EText>
      </ThrottleButton>
    </View>
  );
}
