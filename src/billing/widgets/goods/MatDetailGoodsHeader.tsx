/*
 * Renders the summary row of one style: picture, number, code and name on the left, then tags,
 * notes and the columns for quantity, price and sum. Picture, price and fold arrow have presses of
 * their own inside the pressable row. A disabled row loses its press, swipe actions, price editing
 * and picture editing, but keeps the fold arrow. Edits leave through callbacks and nothing is
 * stored here, so a new price or fold state appears once the caller passes a changed item.
 */
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { joinTexts } from '@client/base/i18n/joinTexts';
import { useTranslation } from '@client/base/i18n/localization';
import { numberUtil } from '@client/base/math/numberUtil';
import type { Id } from '@client/contract/session';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { ImageView } from '@/components/image-view/ImageView';
import { StatusChips } from '@/components/table-list-cell/StatusChips';
import { master_navigate } from '@/core/navigation/masterDetailNav';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { type Amount } from '../../lines/billLine';
import { Figure } from './Figure';
import { GoodsRowFrame, type GoodsRowProps } from './GoodsRowFrame';
import { StyleNotes } from './StyleNotes';

/**
 * What the row can show. A figure that is undefined leaves its column out, so a caller hides money
 * by omitting the fields.
 */
export interface GoodsHeaderItem {
  name?: string;
  code?: string;
  /** Picture ids joined by ",". */
  docId?: string;
  /** Signed thumbnail URLs. */
  docUrl?: string;
  /**
   * Handed to the picture together with docId and docUrl.
   */
  fileidSignedArr?: readonly { url?: string }[];
  /**
   * May also be a ready text: MatDetailList passes a label and value in one.
   */
  totalNum?: Amount;
  /** Stands behind `totalNum`. */
  unit?: string;
  /** Leave `totalSum` and `priceDesc` out when money may not be shown. */
  totalSum?: Amount;
  /**
   * The price as text. It must be defined for the price button to appear; an empty text shows
   * there as 0, so that there is something to press.
   */
  priceDesc?: string;
  /** The quantity still to deliver. */
  totalRestNum?: Amount;
  /** The list price; shown struck out beside a special price. */
  originalPrice?: Amount;
  /**
   * Compared as text, so 1 and "1" both mark a special price.
   */
  specialPriceFlag?: Id;
  /** "1": the customer has bought the style before. */
  repFlag?: string;
  /**
   * Either this flag or modifyPriceDisable is enough to turn the price into plain text.
   */
  priceEditDisable?: boolean;
  modifyPriceDisable?: boolean;
  /**
   * Not read by the row itself, which hands the whole item to StyleNotes. SingleSkuMatDetail puts
   * the colour and size in front of it.
   */
  remark?: string;
  locationNames?: string;
  show_conversionUnit?: string;
  /**
   * Only turns the arrow and its label; the detail rows are rendered by the caller. Undefined
   * counts as folded.
   */
  isShowDetails?: boolean;
  /** The row's number. */
  key?: Id;
}

/**
 * Generic over the item, so that onItemPriceChanged gives callers back their own row type without
 * a cast.
 */
export interface MatDetailGoodsHeaderProps<Item extends GoodsHeaderItem> extends GoodsRowProps {
  item: Item;
  /** The row can only be folded. */
  disabled?: boolean;
  /** Stands under the name, before the notes. */
  mark?: ReactNode;
  /** "modal" where the image browser's page would open behind the row. */
  browserMode?: 'modal';
  /**
   * Ignored while the row is disabled, as is onDeleteOneItem.
   */
  onItemClick?(): void;
  onDeleteOneItem?(): void;
  /** Without it there is no fold button. */
  onPressTriangleItem?(): void;
  /**
   * Receives the text as it was typed, already checked to be a number but not converted.
   */
  onItemPriceChanged?(item: Item, priceText: string): void;
  /** False keeps the picture editor closed. */
  onImageChangeClick?(): boolean | undefined;
  /** Without it a press on the picture opens the image browser. */
  onImageChange?(fileIds: string): void;
}

/**
 * Asks for a price in a dialog titled with code and name. The current price is filled in only if
 * it is a number; any other text leaves the field empty.
 */
function askPrice({ code, name, priceDesc }: GoodsHeaderItem, onPrice: (text: string) => void) {
  alertHelper.alertInput({
    title: joinTexts([code, name]),
    placeholder: `${i18n.t('inputOne', { name: i18n.t('price') })}...`,
    defaultValue: numberUtil.isNumber(priceDesc) ? priceDesc : '',
    keyboardType: 'numeric',
    // A text that is no number shows a toast and never reaches onPrice, so callers need not check
    // it again.
    confirmHandler(text) {
      if (numberUtil.isNumber(text)) onPrice(text);
      else toast.show(i18n.t('enterNumber'));
    },
  });
}

/** The row of one style, with the sums of its lines. */
export function MatDetailGoodsHeader<Item extends GoodsHeaderItem>(props: MatDetailGoodsHeaderProps<Item>) {
  const { item, disabled, onItemPriceChanged, onImageChange, onPressTriangleItem } = props;
  const { t } = useTranslation();
  const { colors } = useTheme();
  const styles = useStyles(getStyles);
  // The flag may arrive as a number or a text, hence the conversion before comparing.
  const isSpecial = String(item.specialPriceFlag) === '1';
  // Needs a handler and none of the three blocks. Keeping the test in a const also lets TypeScript
  // treat the handler as defined where the price button calls it.
  const canEditPrice = onItemPriceChanged && !disabled && !item.priceEditDisable && !item.modifyPriceDisable;

  // With onImageChange the image's own press is switched off, so that the Pressable around it gets
  // the press and opens the editor instead of the browser.
  const picture = (
    <ImageView
      docIDs={item.docId}
      docUrls={item.docUrl}
      imageInfoArr={item.fileidSignedArr}
      disabled={Boolean(onImageChange)}
      mode={props.browserMode}
      style={styles.picture}
    />
  );
  // Opens the picture editor with the current ids and passes onImageChange on as its confirm
  // handler.
  function editPictures() {
    // onImageChangeClick is asked last, so it runs only when the editor could otherwise open. Just
    // an explicit false stops it; a handler that returns undefined lets the editor open.
    if (disabled || !onImageChange || props.onImageChangeClick?.() === false) return;
    master_navigate('MultiImgsEditScreen', { fileIds: item.docId, onConfirm: onImageChange });
  }

  // The swipe items, press and delete handlers are withheld when disabled, because GoodsRowFrame
  // has no disabled state of its own.
  return (
    <GoodsRowFrame
      rowKey={props.rowKey}
      rightItems={disabled ? [] : props.rightItems}
      style={styles.row}
      onPress={disabled ? undefined : props.onItemClick}
      onDelete={disabled ? undefined : props.onDeleteOneItem}
    >
      {onImageChange ? (
        <Pressable role="button" aria-label={t('bill.editPictures')} onPress={editPictures}>
          {picture}
        </Pressable>
      ) : (
        picture
      )}
      <View style={styles.body}>
        <View style={styles.line}>
          {item.key !== undefined && <EText style={styles.number}>{`${item.key}.`}</EText>}
          <EText numberOfLines={1} style={styles.title}>
            <EText style={styles.code}>{item.code}</EText>
            {item.name ? ` ${item.name}` : ''}
          </EText>
          {onPressTriangleItem && (
            <Pressable
              role="button"
              aria-label={item.isShowDetails ? t('packUp') : t('expand')}
              aria-expanded={Boolean(item.isShowDetails)}
              hitSlop={{ top: 10, right: 10, bottom: 4 }}
              style={styles.fold}
              onPress={() => onPressTriangleItem()}
            >
              <View style={item.isShowDetails && styles.upsideDown}>
                <IconFont name="unfold" size={18} color={colors.arrowBackgroundColor} />
              </View>
            </Pressable>
          )}
        </View>
        <View style={styles.facts}>
          <View style={styles.notes}>
            {props.mark}
            <StatusChips
              tags={[
                { title: t('specialOffer'), hide: !isSpecial, style: { color: colors.dangerColor } },
                {
                  title: t('_list._tag.replenishment'),
                  hide: item.repFlag !== '1',
                  style: { color: colors.blueColor },
                },
              ]}
            />
            <StyleNotes item={item} />
          </View>
          <View style={styles.figures}>
            <Figure column="num" value={item.totalNum} unit={item.unit} style={styles.code} />
            {canEditPrice && item.priceDesc !== undefined ? (
              <Pressable
                role="button"
                aria-label={t('labelValue', { label: t('price'), value: item.priceDesc })}
                hitSlop={8}
                onPress={() => askPrice(item, (text) => onItemPriceChanged(item, text))}
              >
                <Figure column="price" value={item.priceDesc || 0} style={styles.link} />
              </Pressable>
            ) : (
              <Figure column="price" value={item.priceDesc} />
            )}
            <Figure column="total" value={item.totalSum} style={styles.code} />
          </View>
        </View>
      </View>
    </GoodsRowFrame>
  );
}

/**
 * The notes grow and shrink beside the figures. The automatic left margin of the figures keeps
 * them at the right edge even after they wrap to a line of their own.
 */
const getStyles = ({ colors, fonts, radius }: Theme) =>
  StyleSheet.create({
    row: { minHeight: 56, gap: 8 },
    picture: { width: 44, height: 44, borderRadius: radius.radiusXs },
    body: { flex: 1 },
    line: { minHeight: 24, flexDirection: 'row', alignItems: 'center', gap: 4 },
    number: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    title: { flexShrink: 1, fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    code: { fontSize: fonts.sizeBase, fontWeight: '600' },
    fold: { width: 44, minHeight: 24, marginLeft: 'auto', alignItems: 'flex-end', justifyContent: 'center' },
    upsideDown: { transform: [{ scaleY: -1 }] },
    /** Notes that do not fit beside the figures get lines of their own. */
    facts: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center' },
    notes: {
      flexGrow: 1,
      flexShrink: 1,
      flexDirection: 'row',
      flexWrap: 'wrap',
      alignItems: 'center',
      columnGap: 4,
    },
    figures: {
      maxWidth: '100%',
      minHeight: 24,
      flexDirection: 'row',
      alignItems: 'center',
      marginLeft: 'auto',
    },
    link: { color: colors.navKeyInfoColor },
  });
