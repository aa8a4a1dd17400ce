import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { clipboard } from '@client/platform/clipboard';
import { actionSheet } from '@client/ui/action-sheet/actionSheet';
import type { ETextProps } from '@client/vek-component/text/EText';
import { Linking, Platform, StyleSheet, type TextStyle } from 'react-native';
import { HighlightedText, type HighlightProps } from './HighlightedText';

interface LabelPhoneProps extends Omit<ETextProps, 'children'>, HighlightProps {
  /** The formatted number. */
  value: string;
  disablePhoneAction?: boolean;
  CopyText?: string;
  CallText?: string;
  showCall?: boolean;
}

const LINK = '#4096ff';

/** A phone number that can be copied or called. */
export function LabelPhone(props: LabelPhoneProps) {
  const { value, disablePhoneAction, CopyText, CallText, showCall = true, style, ...rest } = props;
  const { t } = useTranslation();
  if (disablePhoneAction) return <HighlightedText {...rest} text={value} style={style} />;

  async function copy() {
    await clipboard.copy(value.replace(/\s/g, ''));
    toast.show(t('phoneCopied'));
  }

  async function call() {
    const scheme = Platform.OS === 'android' ? 'tel:' : 'tel://';
    await Linking.openURL(scheme + value).catch(() => toast.show(t('phoneCallUnavailable')));
  }

  function choose() {
    const options = [CopyText ?? t('copy'), ...(showCall ? [CallText ?? t('call')] : [])];
    actionSheet.showActionSheetWithOptions({ options, cancelText: t('cancel') }, (index) => {
      if (index === 0) copy().catch((error: Error) => toast.show(error.message));
      else if (index < options.length) call();
    });
  }

  const own: TextStyle = StyleSheet.flatten(style) ?? {};
  const underline = rest.hightLightText ? (own.color ?? rest.color ?? LINK) : LINK;
  return (
    <HighlightedText
      {...rest}
      role="button"
      text={value}
      style={[{ color: LINK, textDecorationLine: 'underline', textDecorationColor: underline }, style]}
      onPress={choose}
    />
  );
}
