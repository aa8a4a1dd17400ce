import { useTranslation } from '@client/base/i18n/localization';
import { palettes } from '@client/base/theme/palettes';
import { hexToRGBA } from '@client/base/util/appUtils';
import { DEFAULT_LOCAT_ID } from '@client/contract/warehouse';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { Pressable, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useNavigation } from '@/core/navigation/useNavigation';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { PickingFigures } from './PickingFigures';
import { isOpenLocation, type PickingLocation } from './PickingStore';
import { totalsOf } from './pickedRows';

const { blueColor, greenColor } = palettes.default;

interface PickingLocatSectionHeaderProps {
  locat: PickingLocation;
  isCurrent: boolean;
  /** Whether goods can be put on the location from here. */
  canPutOn: boolean;
  /** Called for a press on the name. */
  onPress?(): void;
  style?: StyleProp<ViewStyle>;
}

/** A location with its progress. */
export const PickingLocatSectionHeader = observer(function PickingLocatSectionHeader({
  locat,
  isCurrent,
  canPutOn,
  onPress,
  style,
}: PickingLocatSectionHeaderProps) {
  const { t } = useTranslation();
  const navigation = useNavigation();
  const { colors } = useTheme();
  const styles = useStyles(getStyles);
  const { id, name, details } = locat;
  const tint = hexToRGBA(isOpenLocation(locat) ? blueColor : greenColor, 0.2);
  return (
    <View style={[styles.opaque, style]}>
      <View style={[styles.head, { backgroundColor: tint }, isCurrent && styles.current]}>
        <View style={styles.line}>
          <Pressable role={onPress && 'button'} disabled={!onPress} style={styles.title} onPress={onPress}>
            <EText numberOfLines={1} adjustsFontSizeToFit minimumFontScale={0.5} style={styles.name}>
              {name}
            </EText>
            {onPress && <IconFont name="zhankai" size={18} color={colors.primaryInfoColor} />}
          </Pressable>
          {canPutOn && Number(id) !== DEFAULT_LOCAT_ID && (
            <Pressable
              role="button"
              aria-label={t('_warehouse.putAway')}
              hitSlop={13}
              onPress={() =>
                navigation.navigate('VAVUzo_OnShellForm', {
                  locationId: id,
                  locatName: name,
                  viewType: 'create',
                })
              }
            >
              <IconFont name="kuaisushangjia-wmspro" size={18} color={colors.primaryInfoColor} />
            </Pressable>
          )}
        </View>
        <PickingFigures {...totalsOf(details)} />
      </View>
    </View>
  );
});

const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    // The tint alone would let rows shine through while the head sticks.
    opaque: { backgroundColor: colors.primaryBackgroundColor },
    head: {
      gap: 2,
      paddingVertical: 8,
      paddingHorizontal: space.hSpacingSm,
      borderWidth: 1,
      borderColor: colors.transparent,
    },
    current: { borderColor: colors.primaryThemeColor },
    line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
    title: { flex: 1, minHeight: 32, flexDirection: 'row', alignItems: 'center', gap: 4 },
    name: { flexShrink: 1, fontSize: fonts.sizeSum, fontWeight: '600', color: colors.primaryInfoColor },
  });
