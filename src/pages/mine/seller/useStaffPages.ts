/*
 * Offers a screen three ways into the staff pages: an empty form, an edit form and a detail page,
 * each behind its own right. A save in either form goes to `onSaved` first and then leaves the
 * form. A change on the detail page is passed on in the same shape, but nothing here navigates
 * away from it.
 */
import { permissionMap } from '@client/contract/permissions';
import { useOpenRowDetail } from '@/components/split-view/useOpenRowDetail';
import { useNavigation } from '@/core/navigation/useNavigation';
import { checkRight } from '../organization/checkRight';
import type { SellerAddParams } from './SellerAddParams';

const rights = permissionMap.basicMessage.staff;

/** Opens the staff pages if the user has the right. `onSaved` is called when one of them saves a staff member. */
export function useStaffPages(onSaved: (staff: { id: string; depid: string }) => void) {
  const navigation = useNavigation();
  const openRow = useOpenRowDetail();

  const openForm = (params: SellerAddParams) =>
    navigation.navigate('SellerAdd', {
      ...params,
      completeHandler(staff) {
        onSaved(staff);
        navigation.goBack();
      },
    });

  return {
    add(depid?: string) {
      if (checkRight(rights.add)) openForm({ depid });
    },
    edit(id: string) {
      if (checkRight(rights.edit, 'hasNoPermissionEditGoodsProps')) openForm({ id });
    },
    openDetail(id: string, depname?: string) {
      if (!checkRight(rights.detail, 'hasNoPermissionCheckGoodsProps')) return;
      // The callback takes only `depid` from the page, so the id is added here.
      openRow('SellerDetail', { id, depname, onStaffChange: ({ depid }) => onSaved({ id, depid }) }, id);
    },
  };
}
