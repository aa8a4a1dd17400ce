import { useGlobalData } from '@client/base/container/storeContainer';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { useLoaded } from '@client/vek-component/hooks/useLoaded';
import { useRef } from 'react';
import { GoodsApi } from '@/core/api/GoodsApi';
import { useNavigation } from '@/core/navigation/useNavigation';
import {
  type AigcRequest,
  type AigcResult,
  aigcLog,
  aigcPickerUrl,
  handleAigcPickerMessage,
} from './aigcPickerUtils';

/** Takes a choice in, and tells how many entries did not fit. */
type OnAigcResult = (result: AigcResult) => { dropped: number };

/** The function that opens the AI library; undefined unless it is allowed and the service names its page. */
export function useAigcPicker(isAllowed: boolean) {
  const { t } = useTranslation();
  const navigation = useNavigation();
  const api = useGlobalData(GoodsApi);
  const isOpening = useRef(false);

  /** Resolves with the page's address if it can be opened. */
  const ensureAigcPickerReady = () =>
    api.fetchAigcPickerUrl().then(
      ({ data }) => data?.url,
      () => undefined,
    );
  const { value: isOffered } = useLoaded(async () => isAllowed && Boolean(await ensureAigcPickerReady()));

  function report(result: AigcResult, { mediaType, room }: AigcRequest, onAigcResult: OnAigcResult) {
    if (result.mediaType !== mediaType)
      return aigcLog('[aigcSelect] ignore', { mediaType: result.mediaType });
    const { dropped } = onAigcResult(result);
    // One toast, because a second would replace the first.
    const notes = [
      dropped > 0 && t('aigcSelectOverflow', { n: room }),
      result.skipped.length > 0 && t('aigcSelectSkipped'),
    ];
    if (notes.some(Boolean)) toast.show(notes.filter(Boolean).join('\n'));
  }

  async function openAigcPicker(request: AigcRequest, onAigcResult: OnAigcResult): Promise<void> {
    if (isOpening.current) return;
    if (request.room <= 0) return toast.show(t('mediaLimitReached'));
    isOpening.current = true;
    const page = await ensureAigcPickerReady();
    isOpening.current = false;
    if (!page) return toast.show(t('networkAbnormal'));
    navigation.navigate('WebView', {
      url: aigcPickerUrl(page, request),
      title: '',
      hideNav: true,
      onMessage: (message) =>
        handleAigcPickerMessage(message, (result) => report(result, request, onAigcResult)),
    });
  }

  return isOffered ? openAigcPicker : undefined;
}
