import { useGlobalData } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { observer } from 'mobx-react-lite';
import { ScrollView } from 'react-native';
import { useNavigation } from '@/core/navigation/useNavigation';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { useTheme } from '@/theme/useTheme';
import { FunctionCard } from './FunctionCard';
import { isOffered } from './functionRights';
import { handleFunctionItemClick } from './handleFunctionItemClick';

/** Every function available to the user. */
export const OfferedFunctions = observer(function OfferedFunctions() {
  const bizParamsStore = useGlobalData(BizParamsStore);
  const permissionSvc = useGlobalData(PermissionSvc);
  const navigation = useNavigation();
  const { t } = useTranslation();
  const { colors } = useTheme();
  const rights = { bizParamsStore, permissionSvc };
  return (
    <ScrollView style={{ backgroundColor: colors.primaryGroupBackgroundColor }}>
      <FunctionCard
        items={bizParamsStore.functionList.filter((item) => isOffered(item, rights))}
        onItemClick={(item) => handleFunctionItemClick(item, { ...rights, navigation, t })}
      />
    </ScrollView>
  );
});
