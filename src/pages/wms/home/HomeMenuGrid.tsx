import { useTranslation } from '@client/base/i18n/localization';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { StyleSheet, View } from 'react-native';
import { FunctionCell, useCellLayout } from '@/pages/home/functions/FunctionCell';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { HomeMenu } from './HomeMenu';

const ICON_SIZE = 56;

type Tile = Pick<HomeMenu, 'menuPermissionId' | 'title' | 'iconName'> & { tip?: string };

interface HomeMenuGridProps<Menu> {
  menus: readonly Menu[];
  /** The text of a tile's badge; nothing if it has none. */
  badgeOf?(menu: Menu): string | undefined;
  onPress(menu: Menu): void;
}

/** The tiles of a warehouse home. */
export function HomeMenuGrid<Menu extends Tile>({ menus, badgeOf, onPress }: HomeMenuGridProps<Menu>) {
  const styles = useStyles(getStyles);
  const { colors } = useTheme();
  // Re-renders the names after a language change.
  useTranslation();
  const names = menus.map(({ title }) => title);
  const usual = useCellLayout(names);
  const wide = useCellLayout(names, { columns: 3 });
  // Long words get wider tiles, so that they don't break.
  const { width, fontSize } = usual.fits ? usual : wide;
  return (
    <View style={styles.grid}>
      {menus.map((menu) => {
        const { menuPermissionId, title, iconName, tip } = menu;
        const badge = badgeOf?.(menu);
        return (
          <FunctionCell
            key={menuPermissionId}
            name={title}
            width={width}
            fontSize={fontSize}
            onPress={() => onPress(menu)}
          >
            <View style={styles.icon}>
              <IconFont name={iconName} size={30} color={colors.navKeyInfoColor} />
            </View>
            {tip && (
              <View style={styles.tip}>
                <IconFont name="qingzhuyi" size={10} color={colors.secondaryInfoColor} />
                <EText style={styles.tipText}>{tip}</EText>
              </View>
            )}
            {badge && (
              <View style={styles.badge}>
                <EText disableScale style={styles.badgeText}>
                  {badge}
                </EText>
              </View>
            )}
          </FunctionCell>
        );
      })}
    </View>
  );
}

const getStyles = ({ colors, fonts, radius }: Theme) =>
  StyleSheet.create({
    grid: { flexDirection: 'row', flexWrap: 'wrap' },
    icon: {
      width: ICON_SIZE,
      height: ICON_SIZE,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: radius.radiusCard,
      backgroundColor: colors.lightOrangeBackgColor,
    },
    tip: { position: 'absolute', top: 0, left: 0, flexDirection: 'row', alignItems: 'center' },
    tipText: { fontSize: fonts.sizeIcontext, color: colors.secondaryInfoColor },
    badge: {
      position: 'absolute',
      top: 4,
      left: '50%',
      marginLeft: 10,
      minWidth: 18,
      height: 18,
      alignItems: 'center',
      justifyContent: 'center',
      paddingHorizontal: 5,
      borderRadius: 9,
      backgroundColor: '#FF5500',
    },
    badgeText: { fontSize: fonts.sizeSm, fontWeight: '700', color: '#fff' },
  });
