/*
 * Lets the user choose one of three font levels with a slider or by pressing a level's name, and
 * previews it on sample home tiles. While the slider moves, the level is held in local state and
 * only this page shows it. On release or on a press it goes to the font scale provider and the
 * local state is cleared. The preview and the level names compute their sizes from a given level,
 * so they can differ from the scale the client uses at present.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { FontScaleLevel, numberWithFontScale } from '@client/base/theme/fontScale';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import Slider from '@react-native-community/slider';
import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { SettingCard } from '@/components/setting-rows/SettingCard';
import { SettingsPage } from '@/components/setting-rows/SettingsPage';
import { useFontScale } from '@/theme/FontScaleProvider';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { convertFontScaleToName } from './convertFontScaleToName';

/**
 * Must be in the order of the slider, which runs from Standard to Huge in steps of 1. The levels
 * have to be consecutive numbers for the thumb to stop under the names.
 */
const LEVELS = [FontScaleLevel.Standard, FontScaleLevel.Big, FontScaleLevel.Huge];
/**
 * The thumb width that the slider's margins are worked out from.
 */
const THUMB = 20;

/** A few home functions at a font level. */
function HomePreview({ level }: { level: FontScaleLevel }) {
  const { t } = useTranslation();
  const { colors, fonts } = useTheme();
  const styles = useStyles(getStyles);
  const tiles = [
    { icon: 'bill', name: t('billing') },
    { icon: 'goods', name: t('goods') },
    { icon: 'customer', name: t('customer') },
  ] as const;
  return (
    <View style={styles.preview}>
      {tiles.map(({ icon, name }) => (
        <View key={icon} style={styles.tile}>
          <IconFont name={icon} size={numberWithFontScale(level, 28)} color={colors.primaryThemeColor} />
          <EText
            disableScale
            style={[styles.tileName, { fontSize: numberWithFontScale(level, fonts.sizeBase) }]}
          >
            {name}
          </EText>
        </View>
      ))}
    </View>
  );
}

/** The preview follows the slider; the whole client follows when it is released. */
export function PersonalFontSettingScreen() {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const styles = useStyles(getStyles);
  const { fontScale, setFontScale } = useFontScale();
  const [dragged, setDragged] = useState<FontScaleLevel>();
  // Undefined means that no drag is going on. With || in place of ??, a dragged level of 0 would
  // be passed over.
  const shown = dragged ?? fontScale;

  // Both the slider's release and a press on a name end here. Clearing the dragged level hands the
  // display back to fontScale; if it stayed, it would cover later changes of the scale.
  const choose = (level: FontScaleLevel) => {
    setDragged(undefined);
    setFontScale(level);
  };

  // The slider's value is fontScale and not the shown level, so a drag does not feed its own steps
  // back into the slider.
  return (
    <SettingsPage title={t('_settings.fontSize')}>
      <SettingCard>
        <HomePreview level={shown} />
      </SettingCard>
      <SettingCard>
        <View style={styles.control}>
          <View role="radiogroup" style={styles.stops}>
            {LEVELS.map((level) => (
              <Pressable
                key={level}
                role="radio"
                aria-checked={level === shown}
                style={styles.stop}
                onPress={() => choose(level)}
              >
                <EText
                  disableScale
                  style={[
                    styles.stopName,
                    { fontSize: numberWithFontScale(level, 13) },
                    level === shown && styles.chosen,
                  ]}
                >
                  {convertFontScaleToName(level)}
                </EText>
                <View style={styles.tick} />
              </Pressable>
            ))}
          </View>
          <View style={styles.track}>
            <Slider
              accessibilityLabel={t('_settings.fontSize')}
              aria-valuenow={shown}
              style={styles.slider}
              minimumValue={FontScaleLevel.Standard}
              maximumValue={FontScaleLevel.Huge}
              step={1}
              value={fontScale}
              minimumTrackTintColor={colors.borderColor}
              maximumTrackTintColor={colors.borderColor}
              thumbTintColor={colors.primaryThemeColor}
              onValueChange={setDragged}
              onSlidingComplete={choose}
            />
          </View>
        </View>
      </SettingCard>
    </SettingsPage>
  );
}

/**
 * The three stops take a third of the width each, so their middles lie at 1/6, 3/6 and 5/6, and
 * the track between the outer ones spans 4/6, about 66.7%. With four levels it would have to be
 * 3/4. The slider reaches half a thumb, 10, beyond the track on both sides, so that the middle of
 * the thumb and not its edge meets the outer stops.
 */
const getStyles = ({ colors, space }: Theme) =>
  StyleSheet.create({
    preview: { minHeight: 140, flexDirection: 'row', alignItems: 'center', padding: space.hSpacingSm },
    tile: { flex: 1, alignItems: 'center', gap: 8 },
    tileName: { textAlign: 'center', color: colors.primaryInfoColor },
    control: { paddingVertical: space.vSpacingXs },
    stops: { flexDirection: 'row' },
    stop: { flex: 1, minHeight: 56, alignItems: 'center', justifyContent: 'flex-end', gap: 8 },
    stopName: { textAlign: 'center', color: colors.secondaryInfoColor },
    chosen: { fontWeight: '600', color: colors.navKeyInfoColor },
    tick: { width: 1, height: 8, backgroundColor: colors.secondaryInfoColor },
    // Runs from the middle of the first stop to the middle of the last.
    track: { width: `${200 / 3}%`, alignSelf: 'center' },
    slider: { height: 40, marginHorizontal: -THUMB / 2 },
  });
