/*
 * Shows the conversation with the assistant and connects its parts to one ChatStore. useLoaded
 * runs the store's first load with the host's parameters, and until that succeeds LoadStatus, with
 * its retry, stands in for the conversation. Typed texts and pressed suggestions meet in one send
 * function, while shared answers go out through the host's callbacks. A question that fails is not
 * handled here: the store keeps the error on the message, and the cell offers the retry.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { useInsets } from '@client/base/window/useInsets';
import { MessageType } from '@client/contract/ai';
import { KeyboardAvoidingView } from '@client/platform/keyboard';
import { RenderGuide } from '@client/vek-component/guide/RenderGuide';
import { useGuideTargets } from '@client/vek-component/guide/useGuideTargets';
import { useNewGuide } from '@client/vek-component/guide/useNewGuide';
import { useLoaded } from '@client/vek-component/hooks/useLoaded';
import { LoadStatus } from '@client/vek-component/list/LoadStatus';
import { NavigationHeader } from '@client/vek-component/navigation/NavigationHeader';
import { useNavigation } from '@client/vek-component/navigation/useNavigation';
import { withBaseComponent } from '@client/vek-component/page-modal/withBaseComponent';
import { EText } from '@client/vek-component/text/EText';
import type { KitTheme } from '@client/vek-component/theme/theme';
import { useKitStyles } from '@client/vek-component/theme/useKitTheme';
import { observer } from 'mobx-react-lite';
import { useMemo } from 'react';
import { FlatList, Pressable, StyleSheet, View } from 'react-native';
import { useAiParams } from '../AiParams';
import { AI_SETTING } from '../aiRoutes';
import { ChatStore } from './ChatStore';
import { InputToolbar } from './InputToolbar';
import { MessageCell } from './MessageCell';
import { QuickActionBar } from './QuickActionBar';
import { showShareView } from './ShareView';

const GUIDE_WIDTH = 220;

const Chat = observer(function Chat() {
  const { t } = useTranslation();
  const styles = useKitStyles(getStyles);
  const { bottom } = useInsets();
  const navigation = useNavigation();
  const params = useAiParams();
  const store = useLocalStore<ChatStore>();
  // load resolves with nothing, so it is mapped to true; otherwise a finished load would leave
  // value undefined and look like a pending one.
  const { value: isLoaded, error, reload } = useLoaded(() => store.load(params).then(() => true));
  // Memoised so that the array keeps its identity between renders and changes when t does.
  const guides = useMemo(() => [{ title: t('_ai.settingGuide'), width: GUIDE_WIDTH }], [t]);
  const guider = useNewGuide({ guides, seenKey: 'aiChatGuide' });
  const targetRef = useGuideTargets(guider);

  // Kept in a variable because it is used twice, in the header and as the guide's own rendering of
  // the button.
  const settingButton = (
    <Pressable
      role="button"
      hitSlop={10}
      style={styles.setting}
      onPress={() => navigation?.navigate(AI_SETTING as never)}
    >
      <EText style={styles.settingText}>{t('_ai.setting')}</EText>
    </Pressable>
  );
  // Set again on each render, so the guide gets the button with its current text and styles. Index
  // 0 has to match targetRef(0) in the header and the single entry in guides.
  guider.setRender(() => settingButton, { index: 0 });

  // enableSend is checked before the event is reported, so a press while an answer is pending is
  // not counted. The promise is not awaited, because the store records a failed answer on the
  // message itself.
  function send(text: string, type = MessageType.text) {
    if (!store.enableSend) return;
    params.funcBuryingPoint('vek-ai', type === MessageType.prompt ? 'quickAction' : 'send');
    void store.send(text, type);
  }

  // Reported when the share view is requested, whichever target is chosen afterwards.
  function share(content: string) {
    params.funcBuryingPoint('vek-ai', 'share');
    const { shareToWechat, shareToTimeline } = params;
    showShareView({ content, onShareToWechat: shareToWechat, onShareToTimeline: shareToTimeline });
  }

  // An inverted list draws index 0 at the bottom, so the store's oldest-first messages are
  // reversed, on a copy because reverse works in place: [a, b, c] is passed as [c, b, a], and c
  // appears lowest. The list's end is therefore its top, where onEndReached asks for older
  // messages. A failure there is ignored, and the store clears its loading flag, so a later call
  // can try again. collapsable={false} stops Android from flattening away the view that the guide
  // refers to.
  return (
    <View style={styles.page}>
      <NavigationHeader
        titleItem={t('_ai.title')}
        rightItem={
          <View ref={targetRef(0)} collapsable={false}>
            {settingButton}
          </View>
        }
      />
      {isLoaded ? (
        <View style={[styles.body, { paddingBottom: 12 + bottom }]}>
          <KeyboardAvoidingView automaticOffset behavior="padding" style={styles.chat}>
            <FlatList
              inverted
              data={[...store.messages].reverse()}
              keyExtractor={({ id }) => id}
              style={styles.messages}
              keyboardShouldPersistTaps="handled"
              onEndReached={() => void store.loadOlder().catch(() => {})}
              renderItem={({ item }) => (
                <MessageCell message={item} onShare={share} onRetry={(message) => store.retry(message)} />
              )}
            />
            <EText style={styles.tips}>{t(store.isWaiting ? '_ai.thinking' : '_ai.tips')}</EText>
            <QuickActionBar
              items={store.quickActions}
              onSelect={({ desc }) => send(desc, MessageType.prompt)}
            />
            <InputToolbar enableSend={store.enableSend} onSend={(text) => send(text)} />
          </KeyboardAvoidingView>
        </View>
      ) : (
        <LoadStatus error={error} onRetry={reload} />
      )}
      <RenderGuide guider={guider} />
    </View>
  );
});

/**
 * withLocalStore supplies the ChatStore that Chat looks up with useLocalStore, so the bare
 * component can't be exported in its place.
 */
export const ChatScreen = withBaseComponent(withLocalStore(Chat, ChatStore));

const getStyles = ({ colors, fonts, space }: KitTheme) =>
  StyleSheet.create({
    page: { flex: 1 },
    body: {
      flex: 1,
      width: '100%',
      maxWidth: 720,
      alignSelf: 'center',
      paddingHorizontal: space.hSpacingSm,
    },
    chat: { flex: 1, gap: 8 },
    messages: { flex: 1 },
    tips: { textAlign: 'center', fontSize: fonts.sizeSm, color: colors.secondaryInfoColor },
    setting: {
      minWidth: 80,
      minHeight: 24,
      alignItems: 'center',
      justifyContent: 'center',
      marginRight: space.hSpacingSm,
      paddingHorizontal: 12,
      borderRadius: 12,
      borderWidth: 1,
      borderColor: colors.blueColor,
    },
    settingText: { fontSize: fonts.sizeAssist, color: colors.blueColor },
  });
