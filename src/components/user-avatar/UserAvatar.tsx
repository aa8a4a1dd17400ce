/*
 * Finds the image address of the shop's logo in the global stores and hands it to the shared
 * avatar component. Being an observer, it renders again when observable data that it reads
 * changes.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { UserAvatar as Avatar } from '@client/vek-component/controls/UserAvatar';
import { observer } from 'mobx-react-lite';
import type { ImageStyle, StyleProp } from 'react-native';
import { DocSvc } from '@/core/documents/DocSvc';
import { UserStore } from '@/core/session/UserStore';

interface UserAvatarProps {
  /** Applied to both the button and the image. */
  style?: StyleProp<ImageStyle>;
  onClick?(): void;
}

/** The logo of the user's shop. A button if `onClick` is set. */
export const UserAvatar = observer(function UserAvatar({ style, onClick }: UserAvatarProps) {
  const { t } = useTranslation();
  const { user } = useGlobalData(UserStore);
  const docSvc = useGlobalData(DocSvc);
  // Both are undefined while there is no user or no shop details. The signed address goes first;
  // if it is empty or absent, a thumbnail address is built from the file id.
  const { logofileid, logofileidSigned } = user?.shopDetailsMessage ?? {};
  return (
    <Avatar
      testID="home_avatar_btn"
      accessibilityLabel={t('_mine.title')}
      uri={logofileidSigned || docSvc.docURLThumbFromFileIDs(logofileid)}
      hitSlop={{ top: 10, bottom: 10, left: 20, right: 20 }}
      style={style}
      imageStyle={style}
      onClick={onClick}
    />
  );
});
