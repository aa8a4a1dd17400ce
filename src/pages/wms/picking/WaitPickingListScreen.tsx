/*
 * Shows the waiting goods of the user's warehouse and feeds the shared list component with
 * settings and rights from the global stores. The list reports its choice back through a ref, and
 * the header reads that ref to ask before the user leaves with unsaved changes.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { permissionMap } from '@client/contract/permissions';
import { WaitPickingSetting } from '@client/vek-wms-modules/waiting-picking/showSettingModal';
import { WaitingPickingGoodsList } from '@client/vek-wms-modules/waiting-picking/WaitingPickingGoodsList';
import { observer } from 'mobx-react-lite';
import { useRef } from 'react';
import { askBeforeLeaving, type Editor } from '@/components/navigation-header/askBeforeLeaving';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { UserStore } from '@/core/session/UserStore';
import { allowsOrderSwitch } from './allowsOrderSwitch';

const { sendDirectly, assignPicker } = permissionMap.warehouse.picking;

/** The goods that the user's warehouse has to pick. */
export const WaitPickingList = observer(function WaitPickingList() {
  const bizParams = useGlobalData(BizParamsStore);
  const permissions = useGlobalData(PermissionSvc);
  const { user } = useGlobalData(UserStore);
  // The list gets this as `choiceRef`. As a ref it can change without rendering the screen again.
  const choice = useRef<Editor>(null);
  const editor: Editor = {
    // The getter looks at the ref when it is asked, since the choice changes after this render. A
    // plain value would keep the state from render time. An empty ref counts as no changes.
    get hasChanges() {
      return Boolean(choice.current?.hasChanges);
    },
  };
  // A user without a warehouse gives the list an empty id and name instead of undefined.
  return (
    <HeaderPage
      titleItem={i18n.t('toPickStatus')}
      rightItem={<WaitPickingSetting />}
      onGoBack={askBeforeLeaving(editor)}
    >
      <WaitingPickingGoodsList
        choiceRef={choice}
        isWmsMode={bizParams.isWmsMode()}
        defaultFold={bizParams.defaultFold()}
        isSaleSeparate={bizParams.getUseSaleSeparate()}
        invInfo={{ id: user?.invid ?? '', name: user?.invname ?? '' }}
        allowOrderSwitch={allowsOrderSwitch(bizParams)}
        permission={{
          hasSendGoodsPermission: permissions.hasPermission(sendDirectly.id),
          canAssignPicker: permissions.hasPermission(assignPicker.id),
        }}
      />
    </HeaderPage>
  );
});
