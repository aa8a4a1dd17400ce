/*
 * Picks the input fields that suit a function's kind and writes what they report into the draft.
 * The fields are plain controlled components: a report goes to the draft, the draft replaces its
 * observable object, and the observer here redraws them with the new values. Nothing is saved from
 * here.
 */
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { View } from 'react-native';
import type { AiPromptConfig } from '../contract/records';
import { useTouchStickerConstant, useTouchStickerThemedStyle } from '../contract/useTouchSticker';
import { ThrottleButton } from '../controls/ThrottleButton';
import { ActionType } from '../stores/ActionType';
import { usePackageNavigation } from '../usePackageNavigation';
import { ChannelsLikeView } from './ChannelsLikeView';
import { ContentAddImageView } from './ContentAddImageView';
import { ContentConfigView } from './ContentConfigView';
import type { FuncDraft } from './FuncDraft';
import { LinkView } from './LinkView';
import { ShopInfoView } from './ShopInfoView';
import { TopicView } from './TopicView';
import { WifiInfoView } from './WifiInfoView';

/**
 * One shared object that stands in for a missing prompt config, so it must not be changed in
 * place. ContentConfigView copies it before laying an edit over it.
 */
export const NO_PROMPT: AiPromptConfig = { wordCnt: '', theme: '', keyWords: [] };

/** The editor of what a function of this kind needs besides its title. */
export const FuncEditor = observer(function FuncEditor({ draft }: { draft: FuncDraft }) {
  // Reading func during the render is what subscribes this observer to later replacements of it.
  const { func, change } = draft;
  const { type, aiImages = [] } = func;
  switch (type) {
    // These five kinds store their value in the same link field. The type is passed on because
    // LinkView picks its label and tutorial by it.
    case ActionType.FOLLOW_DOUYIN:
    case ActionType.FOLLOW_XHS:
    case ActionType.BUY_GROUP:
    case ActionType.DIANPING_FAV:
    case ActionType.DIANPING_REVIEW:
      return <LinkView type={type} value={func.link} onValueChange={(link) => change({ link })} />;
    // A function that has no Wi-Fi data yet gets empty texts, so the first edit reports a complete
    // object.
    case ActionType.WIFI:
      return (
        <WifiInfoView
          wifiInfo={func.wifiInfo ?? { wifiName: '', wifiPassword: '' }}
          onValueChange={(wifiInfo) => change({ wifiInfo })}
        />
      );
    case ActionType.CHANNELS_LIKE:
      return <ChannelsLikeView channel={func.channel} onChannelChange={(channel) => change({ channel })} />;
    // The shop's details are not part of the function. They sit beside it in the draft and have
    // their own setter.
    case ActionType.SHOP_INFO:
      return <ShopInfoView shopInfo={draft.shopInfo} onValueChange={draft.setShopInfo} />;
    // Two separate topic lists appear here: the first edits the function's own topics, the one
    // inside ContentConfigView edits the keywords of the prompt.
    case ActionType.MOMENTS:
      return (
        <>
          <TopicView topics={func.topics} onValueChange={(topics) => change({ topics })} />
          <ContentConfigView
            aiImages={aiImages}
            aiPromptConfig={func.aiPromptConfig ?? NO_PROMPT}
            onValueChange={(aiPromptConfig) => change({ aiPromptConfig })}
            onDocIdsChange={(images) => change({ aiImages: images })}
          />
        </>
      );
    case ActionType.ADD_WECHAT:
      return <ContactEditor draft={draft} />;
    // A title is all that the other kinds need.
    default:
      return null;
  }
});

/** The picture with the QR code of the contact to add. */
const ContactEditor = observer(function ContactEditor({ draft }: { draft: FuncDraft }) {
  // An observer of its own, since it reads the draft's function itself. The pictures go into the
  // same aiImages field that the MOMENTS kind uses.
  const styles = useTouchStickerThemedStyle().edit;
  const { edit } = useTouchStickerConstant();
  const navigation = usePackageNavigation();
  return (
    <View style={styles.card}>
      <ContentAddImageView
        aiImages={draft.func.aiImages ?? []}
        onDocIdsChange={(aiImages) => draft.change({ aiImages })}
      />
      <ThrottleButton style={styles.tipsLink} onPress={() => navigation.navigate('TouchStickerWechatTips')}>
        <EText style={styles.link}>{edit.wechatTips}</EText>
      </ThrottleButton>
    </View>
  );
});
