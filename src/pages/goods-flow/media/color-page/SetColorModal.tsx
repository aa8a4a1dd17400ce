/*
 * Lists a style's colours as radio tiles for one picture and reports the pressed colour. It keeps
 * no state: the mark and the badge are worked out from `colorDocs` on each render, so the caller
 * has to update the links in `onChange` for the choice to show, and has to close the sheet itself.
 */
import { useTranslation } from '@client/base/i18n/localization';
import type { ColorDoc } from '@client/contract/goods';
import { EText } from '@client/vek-component/text/EText';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { ModalWrap } from '@/components/modal-wrap/ModalWrap';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { StyleColor } from '../mediaList';

interface SetColorModalProps {
  /** The picture that gets a colour. */
  docId: string;
  /**
   * Needs the links of the other pictures too, otherwise no tile could show that its colour is
   * taken.
   */
  colorDocs: readonly ColorDoc[];
  colorItems: readonly StyleColor[];
  height: number;
  onClose(): void;
  /**
   * Also called for the colour that is already chosen, and for one that belongs to another
   * picture. What happens to the old link is up to the caller.
   */
  onChange(colorId: string): void;
}

export function SetColorModal({
  docId,
  colorDocs,
  colorItems,
  height,
  onClose,
  onChange,
}: SetColorModalProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  return (
    <View style={{ height }} testID="color-sheet">
      <ModalWrap title={t('setColor')} onClose={onClose} safeArea>
        <ScrollView contentContainerStyle={styles.tiles}>
          {!colorItems.length && <EText style={styles.empty}>{t('_media.noColors')}</EText>}
          {colorItems.map(({ sid, name }) => {
            // Ids are compared as text, because a link's id may be a number while `sid` is a
            // string.
            const link = colorDocs.find(({ colorId }) => String(colorId) === sid);
            // If colour 7 is linked to picture 12, its tile is marked when the sheet is open for
            // 12. For picture 15 it carries the badge instead, but can still be pressed.
            const isChosen = String(link?.docId) === docId;
            return (
              <Pressable
                key={sid}
                role="radio"
                aria-checked={isChosen}
                style={[styles.tile, isChosen && styles.chosen]}
                onPress={() => onChange(sid)}
              >
                <EText numberOfLines={1} style={[styles.name, isChosen && styles.chosenName]}>
                  {name}
                </EText>
                {link && !isChosen && <EText style={styles.badge}>{t('_media.hasPicture')}</EText>}
              </Pressable>
            );
          })}
        </ScrollView>
      </ModalWrap>
    </View>
  );
}

/**
 * The badge sits in the tile's top right corner, where `overflow` clips it to the rounded edge.
 */
const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({
    tiles: { flexDirection: 'row', flexWrap: 'wrap', gap: 10, padding: 20, paddingTop: 8 },
    empty: {
      flex: 1,
      paddingTop: 24,
      textAlign: 'center',
      fontSize: fonts.sizeBase,
      color: colors.secondaryInfoColor,
    },
    tile: {
      minHeight: 44,
      minWidth: 104,
      maxWidth: '100%',
      paddingHorizontal: 12,
      alignItems: 'center',
      justifyContent: 'center',
      overflow: 'hidden',
      borderRadius: 8,
      backgroundColor: colors.primaryGroupBackgroundColor,
    },
    chosen: { backgroundColor: colors.lightOrangeBackgColor },
    name: { fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    chosenName: { fontWeight: '600', color: colors.navKeyInfoColor },
    badge: {
      position: 'absolute',
      top: 0,
      right: 0,
      paddingHorizontal: 4,
      borderBottomLeftRadius: 6,
      fontSize: 10,
      color: colors.orangeColor,
      backgroundColor: colors.lightOrangeBackgColor,
    },
  });
