import { type Ref, useEffect, useImperativeHandle, useRef } from 'react';
import { DropDownBase, type DropDownHandle, type DropDownProps } from './dropDownBase';

export interface SearchDropDownHandle {
  /** Opens the list, or closes it if `open` is false. */
  handleButtonPress(open?: boolean): void;
}

interface SearchDropDownProps extends Omit<DropDownProps, 'ref'> {
  ref?: Ref<SearchDropDownHandle>;
}

/** A drop-down below a text field. The parent opens it when there are suggestions. */
export function SearchDropDown({ ref, options = [], ...props }: SearchDropDownProps) {
  const list = useRef<DropDownHandle>(null);
  useImperativeHandle(ref, () => ({
    handleButtonPress: (open = true) => (open ? list.current?.open() : list.current?.close()),
  }));
  useEffect(() => {
    if (!options.length) list.current?.close();
  }, [options.length]);
  return (
    <DropDownBase
      leavesFocus
      {...props}
      ref={list}
      options={options}
      onDropdownWillShow={() => options.length > 0 && (props.onDropdownWillShow?.() ?? true)}
    />
  );
}
