import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { joinTexts } from '@client/base/i18n/joinTexts';
import { useTranslation } from '@client/base/i18n/localization';
import { permissionMap } from '@client/contract/permissions';
import { CheckBox } from '@client/vek-component/controls/CheckBox';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { SearchInput } from '@client/vek-component/list/SearchInput';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { Pressable, ScrollView, View } from 'react-native';
import { master_navigate } from '@/core/navigation/masterDetailNav';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { useCurrentStore } from '@/hooks/useCurrentStore';
import { useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { PrintCodeBar } from './PrintCodeBar';
import { type CheckedLocation, StorageAdminStore, type StorageSection } from './StorageAdminStore';
import { getStyles } from './storageAdminStyles';

type StorageAdminType = 'edit' | 'printCode';

/** Opens the form for new locations, which also creates their area. */
const addLocations = (refresh: () => void) => master_navigate('VAVUzo_LocForm', { refresh });

const Areas = observer(function Areas({ type, onAdd }: { type: StorageAdminType; onAdd(): void }) {
  const store = useLocalStore<StorageAdminStore>();
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  return (
    <ScrollView style={styles.areas}>
      {type === 'edit' && (
        <Pressable role="button" style={styles.area} onPress={onAdd}>
          <EText style={styles.link}>{`+${t('addArea')}`}</EText>
        </Pressable>
      )}
      {store.dist.map((area) => {
        const isChosen = area.name === store.currentSelectedDist?.name;
        return (
          <View key={area.name} style={styles.area}>
            {isChosen && <View style={styles.mark} />}
            <Pressable
              role="button"
              aria-pressed={isChosen}
              style={styles.areaName}
              onPress={() => store.setcurrentSelectedDist(area)}
            >
              <EText style={[styles.text, isChosen && styles.link]}>{area.name}</EText>
            </Pressable>
            {type === 'printCode' && (
              <Pressable
                role="checkbox"
                aria-checked={area.checked}
                aria-label={area.name}
                hitSlop={10}
                onPress={() => store.checkDist(area)}
              >
                <CheckBox checked={area.checked} size={20} />
              </Pressable>
            )}
          </View>
        );
      })}
    </ScrollView>
  );
});

interface SectionProps {
  section: StorageSection;
  type: StorageAdminType;
  onAdd(): void;
}

const Section = observer(function Section({ section, type, onAdd }: SectionProps) {
  const store = useLocalStore<StorageAdminStore>();
  const permissionSvc = useCurrentStore(PermissionSvc);
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { colors } = useTheme();
  const mayDelete = permissionSvc.hasPermission(permissionMap.warehouse.enableLocation.id);

  const remove = (location: CheckedLocation) =>
    alertHelper.alertConfirm(t('confirmDeleteLocation'), () =>
      runWithLoading(() => store.deleteLocation(location)),
    );

  function renderLocation(location: CheckedLocation) {
    const { id, name, checked } = location;
    if (type === 'printCode') {
      return (
        <Pressable
          key={id}
          role="checkbox"
          aria-checked={checked}
          style={styles.location}
          onPress={() => store.checkLocation(location)}
        >
          <EText style={styles.locationName}>{name}</EText>
          <CheckBox checked={checked} size={20} />
        </Pressable>
      );
    }
    return (
      <View key={id} style={styles.location}>
        <EText style={styles.locationName}>{name}</EText>
        {mayDelete && (
          <Pressable
            role="button"
            aria-label={joinTexts([t('delete'), name])}
            hitSlop={12}
            style={styles.remove}
            onPress={() => remove(location)}
          >
            <IconFont name="shanchu" size={18} color={colors.secondaryInfoColor} />
          </Pressable>
        )}
      </View>
    );
  }

  return (
    <View>
      {section.name !== '' && (
        <View style={styles.section}>
          <EText style={styles.text}>{section.name}</EText>
          {type === 'edit' ? (
            <Pressable role="button" hitSlop={8} onPress={onAdd}>
              <EText style={styles.link}>{`+${t('addLocation')}`}</EText>
            </Pressable>
          ) : (
            <Pressable
              role="checkbox"
              aria-checked={section.checked}
              aria-label={section.name}
              hitSlop={10}
              onPress={() => store.checkSection(section)}
            >
              <CheckBox checked={section.checked} size={20} />
            </Pressable>
          )}
        </View>
      )}
      {section.rows.map((row) => (
        <View key={row[0]!.id} style={styles.row}>
          {row.map(renderLocation)}
          {row.length === 1 && <View style={styles.gap} />}
        </View>
      ))}
    </View>
  );
});

const StorageAdminView = observer(function StorageAdminView({ type }: { type: StorageAdminType }) {
  const store = useLocalStore<StorageAdminStore>();
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const load = () => {
    runWithLoading(() => store.load());
  };
  useEffect(load, [store]);
  const add = () => addLocations(load);

  return (
    <View style={styles.page}>
      <View style={styles.search}>
        <SearchInput
          placeholder={t('searchLocation')}
          value={store.searchText}
          onChange={(text) => store.setSearchText(text)}
        />
      </View>
      <View style={styles.columns}>
        <Areas type={type} onAdd={add} />
        <ScrollView keyboardShouldPersistTaps="handled" style={styles.locations}>
          {store.storageList.map((section) => (
            <Section key={section.name} section={section} type={type} onAdd={add} />
          ))}
          {store.storageList.length === 0 && <EmptyView />}
        </ScrollView>
      </View>
      {type === 'printCode' && <PrintCodeBar />}
    </View>
  );
});

/** The areas of the warehouse with their locations, to edit them or to print their labels. */
export const StorageAdmin = withLocalStore(StorageAdminView, StorageAdminStore);
