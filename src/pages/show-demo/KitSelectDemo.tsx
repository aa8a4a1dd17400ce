/*
 * Lets the user choose styles on a separate route and shows the choice in a form field.
 * `ChosenStyles` passes a `SelectConfig` as the route's parameters, holding the field's current
 * value and a callback that writes the new one. `BizWrap` hosts both routes, and the whole flow is
 * wrapped in `withDemoSession`.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { ActionButton } from '@client/vek-component/controls/ActionButton';
import { BizWrap } from '@client/vek-component/flow/BizWrap';
import { FlatListForm } from '@client/vek-component/form/FlatListForm';
import { Form, FormItem } from '@client/vek-component/form/Form';
import type { Entity } from '@client/vek-component/form/fieldValues';
import { useCustomForm } from '@client/vek-component/form/useCustomForm';
import { Page } from '@client/vek-component/layout/Page';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { NavigationHeader } from '@client/vek-component/navigation/NavigationHeader';
import type { SelectConfig } from '@client/vek-component/select/SelectConfig';
import { SelectPage } from '@client/vek-component/select/SelectPage';
import { SelectPageCell } from '@client/vek-component/select/SelectPageCell';
import { STYLE_SELECT_CONFIG } from '@client/vek-component/select/selectConfigs';
import type { StackScreenProps } from '@react-navigation/stack';
import { withDemoSession } from './withDemoSession';

/**
 * The parameters of `select` are the config itself, so `navigate('select', config)` is checked
 * against `SelectConfig`.
 */
type Pages = { chosen: undefined; select: SelectConfig };

function ChosenStyles({ navigation }: StackScreenProps<Pages, 'chosen'>) {
  const { t } = useTranslation();
  const [form] = useCustomForm<{ styles?: Entity[] }>();

  function choose() {
    // The spread comes first so that the properties after it win over the preset. The config is
    // built on each press, so `value` is what the field holds at that moment, and undefined before
    // the first choice.
    const config: SelectConfig = {
      ...STYLE_SELECT_CONFIG,
      title: t('styleNo'),
      isMultiSelect: true,
      value: form.getFieldValue('styles'),
      // Replaces the whole array. It closes over this page's form, so the select page needs no
      // knowledge of it.
      onChange: (styles) => form.setFieldValue('styles', styles),
    };
    navigation.navigate('select', config);
  }

  // The list gets no data prop; the rows come from the field through `FormItem`. Its name must
  // therefore stay equal to the `styles` used in `choose`.
  return (
    <Page>
      <NavigationHeader titleItem="FlatListForm" />
      <ActionButton type="outlined" title="SelectPage" onPress={choose} />
      <Form form={form}>
        <FormItem noStyle name="styles">
          <FlatListForm<Entity>
            keyExtractor={({ id }) => String(id)}
            ListEmptyComponent={<EmptyView />}
            renderItem={({ item }) => <SelectPageCell data={item} />}
          />
        </FormItem>
      </Form>
    </Page>
  );
}

/**
 * The names must match the keys of `Pages`, and one of them must be the `initRoute` below.
 */
const routes = [
  { name: 'chosen', component: ChosenStyles },
  { name: 'select', component: SelectPage },
];

/** The select page as a route, which fills a list field of a form. */
export const KitSelectDemo = withDemoSession(() => <BizWrap routes={routes} initRoute="chosen" />);
