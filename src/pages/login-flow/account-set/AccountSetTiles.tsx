/*
 * Shows account sets as tiles and hands the tapped one to the caller straight away, with no
 * confirming step. The mark follows the session in `UserStore`, not the last tap, so it moves only
 * when the session itself changes.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { useGuardedHandler } from '@client/base/util/useGuardedHandler';
import type { AccountSet } from '@client/contract/accountSets';
import { ScrollView, View } from 'react-native';
import { AppLaunchState, UserStore } from '@/core/session/UserStore';
import { useStyles } from '@/theme/withPropsStyles';
import { AccountSetTile, getAccountSetStyles } from './AccountSetTile';
import { transAccountlist } from './transAccountlist';

interface AccountSetTilesProps {
  accountSets: readonly AccountSet[];
  /** Further taps are ignored while its promise is pending. */
  onChoose(accountSet: AccountSet): unknown;
}

/** Account sets to switch to, with the session's own marked. The tenant number tells equal names apart. */
export function AccountSetTiles({ accountSets, onChoose }: AccountSetTilesProps) {
  const styles = useStyles(getAccountSetStyles);
  const { launchState, epid } = useGlobalData(UserStore);
  // Undefined equals no account set's id, so without a login no tile is marked.
  const currentId = launchState === AppLaunchState.AppLaunchStateLogIn ? String(epid) : undefined;
  // One guarded handler serves all tiles, so a pending choice blocks the others too.
  const press = useGuardedHandler(onChoose);
  return (
    <ScrollView style={styles.list} contentContainerStyle={styles.content}>
      <View style={styles.tiles}>
        {transAccountlist(accountSets).map((accountSet) => {
          const { id, bizUnitId, bizTenantSn, shortName } = accountSet;
          // Both sides are compared as strings, because the ids can be numbers or strings: 1
          // matches "1". The current tile stays pressable, and its note reads like "88 · Current".
          const isCurrent = String(bizUnitId) === currentId;
          return (
            <AccountSetTile
              key={id}
              name={shortName}
              note={isCurrent ? `${bizTenantSn} · ${i18n.t('_login.currentCompany')}` : bizTenantSn}
              isChosen={isCurrent}
              onPress={() => press(accountSet)}
            />
          );
        })}
      </View>
    </ScrollView>
  );
}
