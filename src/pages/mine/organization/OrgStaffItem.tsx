/*
 * Draws a staff member as a row with a menu button, and leaves opening, editing and switching to
 * the caller's callbacks.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { punctuate } from '@client/base/i18n/punctuate';
import type { ShopStaff } from '@client/contract/shops';
import { HeaderIcon } from '@client/vek-component/navigation/HeaderIcon';
import { CustomerAvatar } from '@/components/customer-avatar/CustomerAvatar';
import { useTheme } from '@/theme/useTheme';
import { type Operation, showRecordMenu } from './enabling';
import { OrgRow } from './OrgRow';

interface OrgStaffItemProps {
  data: ShopStaff;
  onClick(): void;
  onEditClick(): void;
  /**
   * The menu derives the operation from the staff member's current state, so the caller needn't
   * work it out.
   */
  onOperateClick(operation: Operation): void;
}

export function OrgStaffItem({ data, onClick, onEditClick, onOperateClick }: OrgStaffItemProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  // The bare id is the key for the highlight. Role names arrive joined by commas, so "A,B" is
  // shown as "A, B". A missing code or role is dropped by OrgRow.
  return (
    <OrgRow
      record={data}
      rowKey={String(data.id)}
      picture={
        <CustomerAvatar name={data.name} bgColor={colors.grayColor} titleColor={colors.secondaryInfoColor} />
      }
      facts={[data.code, data.roleNames?.replaceAll(',', ', ')]}
      onPress={onClick}
    >
      <HeaderIcon
        name="more"
        color={colors.secondaryInfoColor}
        label={punctuate`${t('more')}：${data.name}`}
        onPress={() => showRecordMenu(data, onEditClick, onOperateClick)}
      />
    </OrgRow>
  );
}
