/*
 * Collects a new password, and the current one where asked, and hands them to `onSubmit` once they
 * pass the local checks. The page that uses the form decides what saving means; its promise
 * decides what happens next. When it resolves, the form reports success and goes back, and when it
 * fails, the form stays open with what was typed.
 */
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { EText } from '@client/vek-component/text/EText';
import { ETextInput } from '@client/vek-component/text/ETextInput';
import type { PropsWithChildren } from 'react';
import { useState } from 'react';
import { BottomActionBtn } from '@/components/bottom-action-btn/BottomActionBtn';
import { askBeforeLeaving } from '@/components/navigation-header/askBeforeLeaving';
import { SettingCard } from '@/components/setting-rows/SettingCard';
import { SettingRow } from '@/components/setting-rows/SettingRow';
import { SettingsPage } from '@/components/setting-rows/SettingsPage';
import { settingScreenStyles } from '@/components/setting-rows/settingScreenStyles';
import { useNavigation } from '@/core/navigation/useNavigation';
import { useStyles } from '@/theme/withPropsStyles';

interface PasswordFormProps {
  asksOldPassword?: boolean;
  /**
   * Both arguments are strings, so a swapped order would still compile: the new password comes
   * first. Without `asksOldPassword` the old one is empty.
   */
  onSubmit(newPassword: string, oldPassword: string): Promise<void>;
}

/**
 * Takes 6 to 20 characters without whitespace or double quotes: "abc123" passes, "abc12" is too
 * short and "abc 123" fails on its space.
 */
const VALID_PASSWORD = /^[^\s"]{6,20}$/;

/** The form of both password pages. Children are rows above the fields. */
export function PasswordForm({ asksOldPassword, onSubmit, children }: PropsWithChildren<PasswordFormProps>) {
  const { t } = useTranslation();
  const styles = useStyles(settingScreenStyles);
  const navigation = useNavigation();
  const [typed, setTyped] = useState({ old: '', next: '', repeated: '' });

  // Called as a plain function, not rendered as a component. A component defined in here would be
  // a new type on each render, and its input would be mounted again and lose focus with each typed
  // character.
  const field = (name: keyof typeof typed, label: string) => (
    <SettingRow label={label}>
      <ETextInput
        aria-label={label}
        placeholder="••••••"
        secureTextEntry
        autoCapitalize="none"
        autoComplete={name === 'old' ? 'current-password' : 'new-password'}
        style={styles.input}
        value={typed[name]}
        onChangeText={(text) => setTyped((before) => ({ ...before, [name]: text }))}
      />
    </SettingRow>
  );

  // The checks run in order and the first failure shows its toast and stops, so `onSubmit` never
  // sees an invalid or mistyped new password. The old one is only checked for being present.
  async function save() {
    if (asksOldPassword && !typed.old) return toast.show(t('_settings.needOldPassword'));
    if (!VALID_PASSWORD.test(typed.next)) return toast.show(t('_settings.passwordRule'));
    if (typed.repeated !== typed.next) return toast.show(t('_settings.passwordsDiffer'));
    const { ok } = await runWithLoading(() => onSubmit(typed.next, typed.old), {
      success: t('changesSaved'),
    });
    if (ok) navigation.goBack();
  }

  // Leaving counts as losing changes as soon as one of the three fields holds text.
  return (
    <SettingsPage
      title={t('editPwd')}
      onGoBack={askBeforeLeaving({ hasChanges: Object.values(typed).some(Boolean) })}
    >
      <SettingCard>
        {children}
        {asksOldPassword && field('old', t('_settings.oldPassword'))}
        {field('next', t('_settings.newPassword'))}
        {field('repeated', t('_settings.repeatPassword'))}
      </SettingCard>
      <EText style={[styles.note, styles.caption]}>{t('_settings.passwordRule')}</EText>
      <BottomActionBtn text={t('save')} style={styles.button} onPress={save} />
    </SettingsPage>
  );
}
