/*
 * Draws one home message from the description that messageLayout derives from it. The card itself
 * decides only how things look: a head with icon, title, optional label and like control, then the
 * text lines, then an optional detail row. The whole card is pressable when the layout names a
 * link. Liking is passed up through onLike, and the card shows the result when it receives the
 * updated message.
 */
import { useTranslation } from '@client/base/i18n/localization';
import type { HomeMessage, MessageLike } from '@client/contract/messages';
import { ThrottleButton } from '@client/vek-component/controls/ThrottleButton';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { Pressable, StyleSheet, View } from 'react-native';
import { master_navigate } from '@/core/navigation/masterDetailNav';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { messageLayout, type Span } from './messageLayout';

/**
 * A likeFlag of '1' shows a small icon before the names, '0' shows the button after them, and
 * without a flag only the names remain. After a like the store replaces the message, so the button
 * gives way to the icon.
 */
function LikeControl({ like, onLike }: { like?: MessageLike; onLike(): Promise<unknown> }) {
  const styles = useStyles(getStyles);
  const { t } = useTranslation();
  return (
    <View style={[styles.row, styles.like]}>
      {like?.likeFlag === '1' && <IconFont name="like" size={15} color={styles.accent.color} />}
      <EText numberOfLines={1} style={[styles.text, styles.grey]}>
        {like?.likerStr}
      </EText>
      {like?.likeFlag === '0' && (
        <ThrottleButton
          aria-label={t('_message.like')}
          hitSlop={2}
          spinnerColor={styles.accent.color}
          style={styles.likeButton}
          onPress={onLike}
        >
          {({ busy }) => !busy && <IconFont name="like" size={28} color={styles.grey.color} />}
        </ThrottleButton>
      )}
    </View>
  );
}

/**
 * Draws the spans as nested texts, so that they wrap together like one paragraph. The tag is taken
 * out and placed beside them, because its border and padding need an element of its own.
 */
function Line({ spans }: { spans: Span[] }) {
  const styles = useStyles(getStyles);
  // An empty tag is passed over, so no bare border is drawn. Only the first tag with a text is
  // shown, as the filter below drops all tags from the paragraph.
  const tag = spans.find(({ tone, text }) => tone === 'tag' && text);
  return (
    <View style={styles.row}>
      <EText style={styles.text}>
        {spans
          .filter(({ tone }) => tone !== 'tag')
          .map(({ text, tone }, index) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: spans are identified only by position
            <EText key={index} style={[styles.text, tone && styles[tone]]}>
              {text}
            </EText>
          ))}
      </EText>
      {tag && <EText style={styles.tag}>{tag.text}</EText>}
    </View>
  );
}

export function MessageCard({ message, onLike }: { message: HomeMessage; onLike(): Promise<unknown> }) {
  const styles = useStyles(getStyles);
  const { t } = useTranslation();
  // The layout may leave out the icon, and 'warning' then stands in. Its title is a fallback too:
  // a non-empty title in the message body takes precedence.
  const { icon = 'warning', title, label, hasLike, lines, hasDetailRow, link } = messageLayout(message);
  // Shared by both variants below, so a card looks the same and is found under the same test id
  // whether or not it can be pressed. A tagOne of 3 and an id of 42 give 'message-3-42'.
  const card = { style: styles.card, testID: `message-${message.tagOne}-${message.id}` };
  const content = (
    <>
      <View style={[styles.row, styles.head]}>
        <IconFont name={icon} size={20} color={styles.accent.color} />
        <EText style={styles.title}>{message.body?.title || title}</EText>
        {label && <Line spans={[label]} />}
        {/* The key keeps a recycled card from showing another message's busy state. */}
        {hasLike && <LikeControl key={message.id} like={message.body} onLike={onLike} />}
      </View>
      {lines.map((spans, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: lines are identified only by position
        <Line key={index} spans={spans} />
      ))}
      {hasDetailRow && (
        <View style={[styles.row, styles.detail]}>
          <EText style={[styles.text, styles.grey]}>{t('checkDetail')}</EText>
          <IconFont name="open" size={14} color={styles.grey.color} />
        </View>
      )}
    </>
  );
  // Without a link the card is a plain view, so it neither reacts to presses nor is announced as a
  // button.
  if (!link) return <View {...card}>{content}</View>;
  return (
    <Pressable {...card} role="button" onPress={() => master_navigate(link.screen, link.payLoad)}>
      {content}
    </Pressable>
  );
}

/**
 * Line looks styles up by a span's tone, so renaming an entry that serves as a tone, such as green
 * or red, would lose that colour. The like control is capped at 55% to leave room for the title,
 * which takes the remaining width. The like button has a fixed size, so the head does not shift
 * when the icon is hidden while busy.
 */
const getStyles = ({ colors, fonts, radius, space }: Theme) =>
  StyleSheet.create({
    card: {
      gap: 4,
      marginBottom: 10,
      marginHorizontal: space.hSpacingSm,
      paddingHorizontal: 12,
      paddingBottom: 12,
      borderRadius: radius.radiusCard,
      backgroundColor: colors.primaryBackgroundColor,
    },
    row: { flexDirection: 'row', alignItems: 'center', gap: 6 },
    head: { minHeight: 44 },
    title: { flex: 1, fontSize: fonts.sizeBase, fontWeight: '600', color: colors.primaryInfoColor },
    text: { flexShrink: 1, fontSize: fonts.sizeAssist, color: colors.primaryInfoColor },
    accent: { fontWeight: '600', color: colors.navKeyInfoColor },
    green: { fontWeight: '600', color: colors.greenColor },
    red: { fontWeight: '600', color: colors.dangerColor },
    grey: { color: colors.secondaryInfoColor },
    tag: {
      paddingHorizontal: 4,
      borderWidth: 1,
      borderColor: colors.borderColor,
      borderRadius: 3,
      fontSize: fonts.sizeIcontext,
      color: colors.secondaryInfoColor,
    },
    like: { maxWidth: '55%' },
    likeButton: { width: 40, height: 40, alignItems: 'center', justifyContent: 'center' },
    detail: {
      justifyContent: 'space-between',
      marginTop: 6,
      paddingTop: 10,
      borderTopWidth: StyleSheet.hairlineWidth,
      borderTopColor: colors.borderColor,
    },
  });
