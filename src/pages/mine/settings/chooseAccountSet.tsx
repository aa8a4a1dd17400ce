import { container } from '@client/base/container/storeContainer';
import { modalPortal } from '@client/base/dialogs/modalPortal';
import { UserStore } from '@/core/session/UserStore';
import { onChangeEpId } from '@/pages/login-flow/account-set/onChangeEpId';
import { PopListViewType, PoplistView } from '@/pages/login-flow/account-set/PoplistView';

export function chooseAccountSet(): void {
  const { epList } = container.resolve(UserStore);
  modalPortal.show(
    <PoplistView data={epList} callback={onChangeEpId} type={PopListViewType.PopListViewTypeEp} />,
    { maskClosable: false, animation: false },
  );
}
