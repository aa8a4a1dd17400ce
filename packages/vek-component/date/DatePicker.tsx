import { slideModal } from '@client/base/dialogs/slideModal';
import type { PropsWithChildren } from 'react';
import { Pressable, type StyleProp, type ViewStyle } from 'react-native';
import { DateWheels, type DateWheelsProps } from './DateWheels';

export interface DatePickerProps extends DateWheelsProps {
  disabled?: boolean;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

/** Opens the date wheels when its children are pressed. */
export function DatePicker(props: PropsWithChildren<DatePickerProps>) {
  const { disabled, style, testID, children, ...wheels } = props;
  function open() {
    const sheet = slideModal.show(<DateWheels {...wheels} onClose={() => sheet.hide()} />);
  }
  return (
    <Pressable role="button" disabled={disabled} style={style} testID={testID} onPress={open}>
      {children}
    </Pressable>
  );
}
