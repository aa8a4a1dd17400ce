import { useGlobalData } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { punctuate } from '@client/base/i18n/punctuate';
import { formatPhone } from '@client/base/util/appUtils';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { CheckBox } from '@client/vek-component/controls/CheckBox';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { Pressable, View } from 'react-native';
import { GoodsItemCellV, GoodsItemMode } from '@/components/goods-item-cell/GoodsItemCellV';
import { LighText } from '@/components/ligh-text/LighText';
import { DocSvc } from '@/core/documents/DocSvc';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { useStyles } from '@/theme/withPropsStyles';
import { AggrregateType, type Hit } from './LocalSearch';
import type { SearchStore } from './SearchStore';
import { openHit } from './searchActions';
import { GRID_EDGE, searchStyles } from './searchStyles';

export interface HitPicker {
  isPicked(hit: Hit): boolean;
  toggle(hit: Hit): void;
  owedOf(hit: Hit): string | undefined;
}

interface HitCellProps {
  store: SearchStore;
  hit: Hit;
  /** A press picks the hit instead of opening it. */
  picker?: HitPicker;
  /** Renders goods as a row too. */
  asRow?: boolean;
}

/** The typed digits as the formatted phone number has them. */
const digitsIn = (phone: string, typed = '') =>
  /^\d+$/.test(typed) ? phone.match(new RegExp([...typed].join(' ?')))?.[0] : typed;

/** A style as a grid cell, and any other hit as a row. */
export const HitCell = observer(function HitCell({ store, hit, picker, asRow }: HitCellProps) {
  const styles = useStyles(searchStyles);
  const { t } = useTranslation();
  const width = useWindowDimensions().width - 2 * GRID_EDGE;
  const docSvc = useGlobalData(DocSvc);
  const bizParams = useGlobalData(BizParamsStore);
  const { keyWord, searchTypeIndex, engine } = store;
  const checked = picker?.isPicked(hit);
  const owed = picker?.owedOf(hit);
  const owedTitle = t('owedGoodsPrefix');
  const onPress = () => (picker ? picker.toggle(hit) : openHit(store, hit));
  const testID = `hit-${hit.type}-${hit.id}`;

  if (hit.type === AggrregateType.Goods && !asRow) {
    const { name, code } = hit.row;
    const fileid = hit.row.fileid ?? undefined;
    const special = hit.row.special ?? undefined;
    return (
      <GoodsItemCellV
        item={{
          name,
          code,
          fileid,
          special,
          checked,
          searchTypeIndex,
          price: engine.priceOf(hit.row),
          invnumDescTitle: owedTitle,
          invnumDesc: owed,
        }}
        width={width}
        bigURLs={docSvc.getBigImageURLsFromDocIDs(fileid)}
        mode={picker ? GoodsItemMode.check : GoodsItemMode.normal}
        priceHidden={!engine.showsPrice}
        invnumHidden={!owed}
        keyWord={keyWord}
        testID={testID}
        onItemClick={onPress}
      />
    );
  }

  const isCustomer = hit.type === AggrregateType.Dwxx;
  const number =
    'phone' in hit.row && (isCustomer ? bizParams.customerPhone(hit.row.phone) : formatPhone(hit.row.phone));
  const phone = number ? punctuate`${t('phone')}：${number}` : undefined;
  return (
    <Pressable
      role={picker ? 'checkbox' : 'button'}
      aria-checked={checked}
      testID={testID}
      style={styles.row}
      onPress={onPress}
    >
      {picker && <CheckBox checked={checked ?? false} size={22} />}
      <View style={styles.fill}>
        <LighText keyWord={keyWord} textStyle={styles.name}>
          {hit.name}
        </LighText>
        <LighText keyWord={phone ? digitsIn(phone, keyWord) : keyWord} textStyle={styles.detail}>
          {hit.type === AggrregateType.Goods ? hit.row.code : phone}
        </LighText>
      </View>
      {owed && <EText style={styles.owed}>{`${owedTitle}${owed}`}</EText>}
    </Pressable>
  );
});
