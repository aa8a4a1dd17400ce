/*
 * Applies the mode, font scale and language from `demoSettings`, then mounts the demo stack.
 * Nothing is rendered until the language promise resolves, so the pages first render after the
 * settings were applied.
 */
import { DeviceEventEmitter } from '@client/base/events/deviceEvents';
import { EventTypes } from '@client/base/events/EventTypes';
import { setLanguage } from '@client/base/i18n/i18n';
import { isLocaleTag } from '@client/base/i18n/locales';
import { useEffect, useState } from 'react';
import { useFontScale } from '@/theme/FontScaleProvider';
import { type DemoScreens, DemoStack } from './DemoStack';
import { demoModes, demoSettings } from './demoSettings';

/** The gallery of controls, in the mode, font size and language given in the URL. */
export function DemoRoot(screens: DemoScreens) {
  const { setFontScale } = useFontScale();
  const [ready, setReady] = useState(false);

  useEffect(() => {
    const { mode, font, language } = demoSettings;
    const flags = demoModes[mode];
    // A mode without an entry in `demoModes` emits nothing.
    if (flags) DeviceEventEmitter.emit(EventTypes.ThemeChanged, flags);
    setFontScale(font);
    // A tag that is not a known locale takes the resolved promise, so `ready` still becomes true.
    const chosen = isLocaleTag(language) ? setLanguage(language) : Promise.resolve();
    chosen.then(() => setReady(true));
  }, [setFontScale]);

  return ready && <DemoStack {...screens} />;
}
