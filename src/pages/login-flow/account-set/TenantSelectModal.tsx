/*
 * Lets the user pick one account set from several tenants or demo accounts and confirm it. Unlike
 * `AccountSetTiles`, a tap only marks a tile; the button at the foot passes the marked account set
 * to the caller. The mark is local state of the sheet, so it is gone once the sheet closes.
 */
import type { LayerHandle } from '@client/base/dialogs/layers';
import { slideModal } from '@client/base/dialogs/slideModal';
import { useTranslation } from '@client/base/i18n/localization';
import { AuthType } from '@client/contract/values';
import { pageColumn } from '@client/ui/theme/pageColumn';
import { ModalWrap } from '@client/vek-component/dialogs/ModalWrap';
import { EText } from '@client/vek-component/text/EText';
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { Button } from '@/components/button/Button';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { DemoChoice, ErpChoice, ListedAccountSet } from '../LoginError';
import { AccountSetTile, getAccountSetStyles } from './AccountSetTile';
import { transAccountlist } from './transAccountlist';

interface TenantSelectProps {
  /** Tenants or demo accounts with their account sets. */
  groups: (ErpChoice & Partial<DemoChoice>)[];
  /**
   * Called by the button at the foot, not by a tap on a tile.
   */
  callback(accountSet: ListedAccountSet): unknown;
}

/**
 * Draws one captioned group for each tenant or demo account. The group's key joins `sn` and
 * `devType`, so groups may share an `sn` as long as their `devType` differs. A group without an
 * account list shows no tiles, and one without a name has no caption.
 */
export function TenantSelectModal({ groups, callback }: TenantSelectProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const shared = useStyles(getAccountSetStyles);
  // Empty until the first tap, which keeps the button disabled. Tiles compare by `key`, which is
  // unique across the groups, so choosing in one group clears the mark in another.
  const [chosen, setChosen] = useState<ListedAccountSet>();

  // The note that tells a tile's edition. All tiles of a group share it, since `devType` belongs
  // to the group and not to the account set.
  const editionOf = ({ devType }: Partial<DemoChoice>) => {
    // A group without `devType` gets no note instead of being taken for the standard edition.
    if (devType === undefined) return undefined;
    // `Number` lets a numeric string match as well as a number. The translation is a prefix, so
    // the space that would join it to a name is trimmed.
    return Number(devType) === AuthType.ProAuthType
      ? t('proEditionPrefix').trim()
      : t('_login.standardEdition');
  };

  return (
    <ModalWrap title={t('chooseCompanyToSignIn')} onClose={slideModal.hide} safeArea>
      <ScrollView style={shared.list} contentContainerStyle={shared.content}>
        {groups.map((group) => (
          <View key={`${group.sn}-${group.devType}`} style={styles.group}>
            {group.name && <EText style={styles.caption}>{group.name}</EText>}
            <View style={shared.tiles}>
              {transAccountlist(group.accountList ?? []).map((accountSet) => (
                <AccountSetTile
                  key={accountSet.key}
                  name={accountSet.shortName}
                  note={editionOf(group)}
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

/** Lets the user choose an account set among several tenants. The caller hides the sheet after the choice. */
export const showTenantSelectModal = (props: TenantSelectProps): LayerHandle =>
  slideModal.show(<TenantSelectModal {...props} />, { isSwipeable: false });

/**
 * Only what is special to this sheet; the list and the tiles take their layout from
 * `getAccountSetStyles`.
 */
const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    group: { gap: 10 },
    caption: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    foot: { ...pageColumn, padding: space.hSpacingSm },
  });
