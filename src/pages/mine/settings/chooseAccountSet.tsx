/*
 * Opens a picker over the user's account sets and switches to the one picked. The switch itself
 * happens in onChangeEpId, once mayDropUploads has agreed.
 */
import { container } from '@client/base/container/storeContainer';
import { modalPortal } from '@client/base/dialogs/modalPortal';
import type { AccountSet } from '@client/contract/accountSets';
import { UserStore } from '@/core/session/UserStore';
import { mayDropUploads } from '@/pages/goods-flow/upload-queue/mayDropUploads';
import { onChangeEpId } from '@/pages/login-flow/account-set/onChangeEpId';
import { PopListViewType, PoplistView } from '@/pages/login-flow/account-set/PoplistView';

async function change(accountSet: AccountSet) {
  // If mayDropUploads resolves to false, nothing else runs and the current account set stays in
  // use.
  if (await mayDropUploads()) await onChangeEpId(accountSet);
}

export function chooseAccountSet(): void {
  const { epList } = container.resolve(UserStore);
  modalPortal.show(<PoplistView data={epList} callback={change} type={PopListViewType.PopListViewTypeEp} />, {
    maskClosable: false,
    animation: false,
  });
}
