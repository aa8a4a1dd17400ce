import { DefaultConfig } from '@client/touch-stickers/contract/Config';
import { SampleHandler } from '@client/touch-stickers/sample/SampleHandler';
import { TouchStickerFlow } from '@client/touch-stickers/TouchStickerFlow';
import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { stickerServices } from '@/pages/scan/touch-stickers/stickerServices';

class SampleConfig extends DefaultConfig {
  override handler = new SampleHandler();
}

/** The sticker package in a host that offers all its operations. Start with the list of stickers. */
export function TouchStickersDemo() {
  const navigation = useNavigation();
  const [config] = useState(() => new SampleConfig());
  return (
    <TouchStickerFlow
      page="TouchStickerRecords"
      config={config}
      other={stickerServices}
      onBack={() => navigation.goBack()}
    />
  );
}
