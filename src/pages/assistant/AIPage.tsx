import { useGlobalData } from '@client/base/container/storeContainer';
import { ShareTarget } from '@client/platform/chat-app/types';
import { AI } from '@client/vek-ai/AI';
import { useMemo } from 'react';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { UserStore } from '@/core/session/UserStore';
import { shareText } from '@/core/share/sharing';
import { BuryingPointSvc } from '@/core/usage/BuryingPointSvc';

/** The AI assistant, with what it needs of the client. */
export function AIPage({ navigation }: ScreenProps<'AIPage'>) {
  const { user } = useGlobalData(UserStore);
  const tracking = useGlobalData(BuryingPointSvc);
  const bizParams = useMemo(
    () => ({
      zrCode: user?.mac,
      userId: user?.id,
      shopId: user?.invid,
      shareToTimeline: (text: string) => shareText({ type: ShareTarget.timeline, text }),
      shareToWechat: (text: string) => shareText({ type: ShareTarget.chat, text }),
      funcBuryingPoint: (eventType: string, eventLabel: string) => tracking.send({ eventType, eventLabel }),
    }),
    [user, tracking],
  );
  return <AI bizParams={bizParams} onBack={() => navigation.goBack()} />;
}
