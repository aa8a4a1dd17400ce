import RcForm, { Field, type FormProps as RcFormProps, useForm } from 'rc-field-form';
import type { FieldProps } from 'rc-field-form/lib/Field';
import { cloneElement, type ReactElement, type ReactNode, useContext, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { EText } from '../text/EText';
import type { KitTheme } from '../theme/theme';
import { useKitStyles } from '../theme/useKitTheme';
import { type FieldSize, getFormItemLabelStyle } from './FieldBox';
import { FormContext, type FormContextValue } from './FormContext';

interface FormProps<Values> extends FormContextValue, Omit<RcFormProps<Values>, 'children' | 'component'> {
  children?: ReactNode;
}

/** Binds its `FormItem`s to a form instance. It renders no view of its own. */
export function Form<Values>({
  bordered = true,
  formItemHeight = 54,
  layout = 'hofizontal',
  ...props
}: FormProps<Values>) {
  const context = useMemo(() => ({ bordered, formItemHeight, layout }), [bordered, formItemHeight, layout]);
  return (
    <FormContext value={context}>
      <RcForm<Values> {...props} component={false} />
    </FormContext>
  );
}

interface FormItemProps extends Pick<FieldProps, 'rules' | 'initialValue'> {
  name: string;
  label?: string;
  /** Marks the label. Validation needs a rule. */
  required?: boolean;
  size?: FieldSize;
  /** Renders the control alone, without row, label and message. */
  noStyle?: boolean;
  /** A control with `value` and `onChange`. Its own `onChange` is called too. */
  children: ReactElement<{ onChange?(value: unknown): void }>;
}

export function FormItem({ label, required, size = 'medium', noStyle, children, ...field }: FormItemProps) {
  const { bordered, formItemHeight } = useContext(FormContext);
  const styles = useKitStyles(getStyles);
  // No fixed height: labels wrap and follow the user's font size.
  const fontSize = getFormItemLabelStyle({ size })?.fontSize;
  return (
    // The library's default would take a value that has a `target` field for an event.
    <Field {...field} getValueFromEvent={(value) => value}>
      {(binding, { errors }) => {
        const onChange = (value: unknown) => {
          binding['onChange'](value);
          children.props.onChange?.(value);
        };
        const control = cloneElement(children, { ...binding, onChange });
        if (noStyle) return control;
        return (
          <View style={[styles.item, { minHeight: formItemHeight }, bordered && styles.bordered]}>
            {label ? (
              <EText style={[styles.label, { fontSize }]}>
                {label}
                {required && <EText style={styles.mark}> *</EText>}
              </EText>
            ) : null}
            <View style={styles.control}>
              {control}
              {errors.length > 0 && (
                <EText role="alert" style={styles.fault}>
                  {errors[0]}
                </EText>
              )}
            </View>
          </View>
        );
      }}
    </Field>
  );
}

Form.displayName = 'Form';
Form.useForm = useForm;
Form.FormItem = FormItem;

const getStyles = ({ colors, fonts, space }: KitTheme) =>
  StyleSheet.create({
    item: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: 8,
      paddingVertical: 5,
      paddingHorizontal: space.hSpacingSm,
    },
    bordered: { borderBottomWidth: StyleSheet.hairlineWidth, borderBottomColor: colors.divideLineColor },
    label: { width: '34%', color: colors.primaryInfoColor },
    mark: { color: colors.dangerColor },
    control: { flex: 1, gap: 4 },
    fault: { fontSize: fonts.sizeSm, color: colors.dangerColor },
  });
