/*
 * Edits the two ids of a channel video in one card. It holds no state of its own: when a row
 * reports a text, a new channel goes to the caller, which must pass it back as the prop.
 */
import { View } from 'react-native';
import type { Channel } from '../contract/records';
import { useTouchStickerConstant, useTouchStickerThemedStyle } from '../contract/useTouchSticker';
import { EditableView } from '../controls/EditableView';
import { SizeBox } from '../controls/SizeBox';

interface ChannelsLikeViewProps {
  /**
   * When left out, a channel with two empty ids takes its place, so the first edit still reports a
   * complete object: entering only the video id 'v1' gives an empty channelId beside it.
   */
  channel?: Channel;
  onChannelChange(channel: Channel): void;
}

/** The video that visitors are asked to like. */
export function ChannelsLikeView({
  channel = { channelId: '', channelVideoId: '' },
  onChannelChange,
}: ChannelsLikeViewProps) {
  const styles = useTouchStickerThemedStyle().edit;
  const { edit } = useTouchStickerConstant();
  return (
    <View style={styles.card}>
      <EditableView editable={false} title={edit.videoNumberInfo} titleStyle={styles.heading} />
      <SizeBox style={styles.line} />
      <EditableView
        title={edit.videoNumberId}
        value={channel.channelId}
        onValueChange={(channelId) => onChannelChange({ ...channel, channelId })}
      />
      <SizeBox style={styles.line} />
      <EditableView
        title={edit.videoId}
        value={channel.channelVideoId}
        onValueChange={(channelVideoId) => onChannelChange({ ...channel, channelVideoId })}
      />
    </View>
  );
}
