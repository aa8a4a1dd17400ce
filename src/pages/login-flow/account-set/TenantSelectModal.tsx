import type { LayerHandle } from '@client/base/dialogs/layers';
import { slideModal } from '@client/base/dialogs/slideModal';
import { useTranslation } from '@client/base/i18n/localization';
import { AuthType } from '@client/contract/values';
import { ModalWrap } from '@client/vek-component/dialogs/ModalWrap';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { useState } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { Button } from '@/components/button/Button';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { DemoChoice, ErpChoice, ListedAccountSet } from '../LoginError';
import { transAccountlist } from './transAccountlist';

interface TenantSelectProps {
  /** Tenants or demo accounts with their account sets. */
  groups: (ErpChoice & Partial<DemoChoice>)[];
  callback(accountSet: ListedAccountSet): unknown;
}

export function TenantSelectModal({ groups, callback }: TenantSelectProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const [chosen, setChosen] = useState<ListedAccountSet>();

  const editionOf = ({ devType }: Partial<DemoChoice>) => {
    if (devType === undefined) return undefined;
    return Number(devType) === AuthType.ProAuthType ? t('y6Lapw').trim() : t('_login.standardEdition');
  };

  return (
    <ModalWrap title={t('vccn7ob')} onClose={slideModal.hide} safeArea>
      <ScrollView style={styles.list} contentContainerStyle={styles.content}>
        {groups.map((group) => (
          <View key={`${group.sn}-${group.devType}`} style={styles.group}>
            {group.name && <EText style={styles.caption}>{group.name}</EText>}
            <View style={styles.tiles}>
              {transAccountlist(group.accountList ?? []).map((accountSet) => (
                <Tile
                  key={accountSet.key}
                  name={accountSet.shortName}
                  edition={editionOf(group)}
                  isChosen={accountSet.key === chosen?.key}
                  onPress={() => setChosen(accountSet)}
                />
              ))}
            </View>
          </View>
        ))}
      </ScrollView>
      <View style={styles.foot}>
        <Button
          kind="main"
          text={t('_login.enter')}
          disabled={!chosen}
          onPress={() => chosen && callback(chosen)}
        />
      </View>
    </ModalWrap>
  );
}

interface TileProps {
  name: string;
  edition?: string;
  isChosen: boolean;
  onPress(): void;
}

function Tile({ name, edition, isChosen, onPress }: TileProps) {
  const styles = useStyles(getStyles);
  const { colors } = useTheme();
  return (
    <Pressable
      role="radio"
      aria-checked={isChosen}
      style={[styles.tile, isChosen && styles.chosen]}
      onPress={onPress}
    >
      <View style={styles.names}>
        <EText numberOfLines={2} style={[styles.name, isChosen && styles.chosenName]}>
          {name}
        </EText>
        {edition && <EText style={styles.edition}>{edition}</EText>}
      </View>
      {isChosen ? (
        <IconFont name="xuanzhong" size={20} color={colors.primaryThemeColor} />
      ) : (
        <View style={styles.unchosen} />
      )}
    </Pressable>
  );
}

/** Lets the user choose an account set among several tenants. The caller hides the sheet after the choice. */
export const showTenantSelectModal = (props: TenantSelectProps): LayerHandle =>
  slideModal.show(<TenantSelectModal {...props} />, { isSwipeable: false });

const getStyles = ({ colors, fonts, radius, space }: Theme) =>
  StyleSheet.create({
    list: { flexShrink: 1, maxHeight: 420 },
    content: { width: '100%', maxWidth: 720, alignSelf: 'center', padding: space.hSpacingMd, gap: 20 },
    group: { gap: 10 },
    caption: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    tiles: { flexDirection: 'row', flexWrap: 'wrap', gap: 10 },
    tile: {
      minWidth: 150,
      minHeight: 56,
      flexGrow: 1,
      flexBasis: '45%',
      flexDirection: 'row',
      alignItems: 'center',
      gap: 8,
      paddingHorizontal: 12,
      paddingVertical: 8,
      borderWidth: 1,
      borderColor: colors.borderColor,
      borderRadius: radius.radiusSm,
    },
    chosen: { borderColor: colors.primaryThemeColor, backgroundColor: colors.lightOrangeBackgColor },
    unchosen: {
      width: 16,
      height: 16,
      margin: 2,
      borderRadius: 8,
      borderWidth: 1,
      borderColor: colors.borderColor,
    },
    names: { flex: 1, gap: 2 },
    name: { fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    chosenName: { fontWeight: '600', color: colors.navKeyInfoColor },
    edition: { fontSize: fonts.sizeIcontext, color: colors.secondaryInfoColor },
    foot: { width: '100%', maxWidth: 720, alignSelf: 'center', padding: space.hSpacingSm },
  });
