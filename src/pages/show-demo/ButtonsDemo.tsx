/*
 * Shows the buttons, switches and text controls on one page, in their normal, busy and disabled
 * states. Most of it is static; the only state is the one behind the first two switches. The texts
 * come from the translations, so their lengths change with the language, and the tip used in
 * several places shows how a control copes with a sentence.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { Switch } from '@client/ui/switch/Switch';
import { DividerLineH } from '@client/vek-component/layout/dividers';
import { EText } from '@client/vek-component/text/EText';
import { ETextInput } from '@client/vek-component/text/ETextInput';
import { useState } from 'react';
import { View } from 'react-native';
import { BottomActionBtn } from '@/components/bottom-action-btn/BottomActionBtn';
import { Button } from '@/components/button/Button';
import { ButtonRow } from '@/components/button/ButtonRow';
import { LighText } from '@/components/ligh-text/LighText';
import { getStyles as getInputStyles } from '@/theme/textInputStyles';
import { useStyles } from '@/theme/withPropsStyles';
import { DemoPage } from './DemoPage';

/**
 * Contains `A` as well as `a`, so the highlighted text below shows how the key word treats case.
 */
const SAMPLE = 'Aurora Boutique, Casablanca';

/**
 * Gives the buttons a press handler that stays pending for 1.5 seconds and then resolves, in place
 * of real work.
 */
const second = () => new Promise((resolve) => setTimeout(resolve, 1500));

export function ButtonsDemo() {
  const { t } = useTranslation();
  // Drives two switches, the second inverted: while this is true the second is off, and turning
  // that one on sets this to false. They therefore always show opposite values.
  const [on, setOn] = useState(true);
  const input = useStyles(getInputStyles);
  // `as const` keeps `'row'` a literal type; widened to `string` it would not fit the style of a
  // `View`.
  const row = { flexDirection: 'row', gap: 8 } as const;
  const share = { flex: 1 };
  return (
    <DemoPage title={t('_billing.saleBill')}>
      <View style={row}>
        <Button kind="main" text={t('save')} style={share} onPress={second} />
        <Button kind="main" text={t('save')} style={share} busy />
        <Button kind="main" text={t('save')} style={share} disabled />
      </View>
      <View style={row}>
        <Button text={t('print')} style={share} onPress={second} />
        <Button kind="word" text={t('clear')} style={share} />
        <Button kind="delete" text={t('delete')} style={share} />
      </View>
      <ButtonRow buttons={[{ text: t('cancel') }, { kind: 'main', text: t('confirm').trim() }]} />
      <ButtonRow
        buttons={[{ text: t('splitView.emptyTip') }, { kind: 'main', text: t('selectFromLibrary') }]}
      />
      <BottomActionBtn text={t('confirm')} onPress={second} />
      <BottomActionBtn text={t('confirm')} onPress={second} disabled />
      <BottomActionBtn text={t('splitView.emptyTip')} onPress={second} />
      <DividerLineH />
      <View style={row}>
        <Switch value={on} onChange={setOn} />
        <Switch value={!on} onChange={(value) => setOn(!value)} />
        <Switch value disabled />
        <Switch disabled />
      </View>
      <LighText keyWord="a" textStyle={{ fontSize: 15 }}>
        {SAMPLE}
      </LighText>
      <EText>{t('splitView.emptyTip')}</EText>
      <View style={row}>
        <ETextInput style={input.textInputStyle} placeholder={t('search')} />
      </View>
    </DemoPage>
  );
}
