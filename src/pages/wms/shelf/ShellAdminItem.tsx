import { useTranslation } from '@client/base/i18n/localization';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { ImageView } from '@/components/image-view/ImageView';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { ShellActionButton } from './ShellActionButton';
import { actionTypeOf, childTitle, type ShelfItem } from './shelfItems';

interface ShellAdminItemProps {
  data: ShelfItem;
  locationId: number;
  /** Called after the goods were put on the position or taken off. */
  onRefresh(): void;
  containerStyle?: StyleProp<ViewStyle>;
  locationMode: number;
}

/** A style at a position, with what can be moved by itself. */
export const ShellAdminItem = observer(function ShellAdminItem(props: ShellAdminItemProps) {
  const { data, locationId, onRefresh, containerStyle, locationMode } = props;
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const done = <EText style={styles.done}>{t('allUp')}</EText>;
  const action = { locationId, onSuccess: onRefresh };
  return (
    <View style={[styles.card, containerStyle]}>
      <View style={styles.row}>
        <ImageView
          docIDs={data.fileId}
          urls={data.url ? [data.url] : undefined}
          mode="modal"
          style={styles.picture}
        />
        <View style={styles.texts}>
          <EText style={styles.code}>{data.styleCode ?? ''}</EText>
          <EText numberOfLines={2} style={styles.name}>
            {data.styleName}
          </EText>
        </View>
        {data.showUpStatus ? (
          done
        ) : (
          <ShellActionButton
            {...action}
            showBorder
            type={actionTypeOf(data)}
            pks={data.pks}
            apiParams={{ skuInfos: data.skuInfos }}
          />
        )}
      </View>
      {data.children.map((child) => (
        <View key={child.id} style={[styles.row, styles.line]}>
          <EText style={styles.title}>{childTitle(child, locationMode)}</EText>
          {child.showUpStatus ? (
            done
          ) : (
            <ShellActionButton
              {...action}
              type={child.flag}
              pks={child.pks}
              apiParams={{ skuInfos: child.skuInfo && [child.skuInfo] }}
            />
          )}
        </View>
      ))}
    </View>
  );
});

const getStyles = ({ colors, fonts, radius, space }: Theme) =>
  StyleSheet.create({
    card: {
      paddingHorizontal: space.hSpacingSm,
      borderRadius: radius.radiusCard,
      backgroundColor: colors.primaryBackgroundColor,
    },
    row: { minHeight: 56, flexDirection: 'row', alignItems: 'center', gap: 10, paddingVertical: 4 },
    line: { minHeight: 44, borderTopWidth: StyleSheet.hairlineWidth, borderColor: colors.divideLineColor },
    picture: { width: 32, height: 32, borderRadius: radius.radiusXs },
    texts: { flex: 1 },
    code: { fontSize: fonts.sizeBase, fontWeight: '600', color: colors.primaryInfoColor },
    name: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    title: { flex: 1, fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    done: { fontSize: fonts.sizeAssist, color: colors.greenColor },
  });
