import { DeviceEventEmitter } from '@client/base/events/deviceEvents';
import { EventTypes } from '@client/base/events/EventTypes';
import { setLanguage } from '@client/base/i18n/i18n';
import { isLocaleTag } from '@client/base/i18n/locales';
import { VAREdavider } from '@client/vek-component/provider/VAREdavider';
import { useEffect, useMemo, useState } from 'react';
import { useFontScale } from '@/theme/FontScaleProvider';
import { useTheme } from '@/theme/useTheme';
import { DemoStack } from './DemoStack';
import { demoModes, demoSettings } from './demoSettings';

/** The gallery of controls, in the mode, font size and language that the address asks for. */
export function DemoRoot() {
  const { fontScale, setFontScale } = useFontScale();
  const { colors } = useTheme();
  const [ready, setReady] = useState(false);

  useEffect(() => {
    const { mode, font, language } = demoSettings;
    DeviceEventEmitter.emit(EventTypes.ThemeChanged, demoModes[mode]);
    setFontScale(font);
    const chosen = isLocaleTag(language) ? setLanguage(language) : Promise.resolve();
    chosen.then(() => setReady(true));
  }, [setFontScale]);

  const provider = useMemo(
    () => ({ fontScaleLevel: fontScale, theme: colors, isPDA: true }),
    [fontScale, colors],
  );
  return (
    ready && (
      <VAREdavider value={provider}>
        <DemoStack />
      </VAREdavider>
    )
  );
}
