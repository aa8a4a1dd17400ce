import { type DateValue, dateUtil } from '@client/base/date/dateUtil';
import { numberUtil } from '@client/base/math/numberUtil';
import { formatPhone } from '@client/base/util/appUtils';
import type { ETextProps } from '@client/vek-component/text/EText';
import { HighlightedText, type HighlightProps } from './HighlightedText';
import { LabelPhone } from './LabelPhone';

export interface LabelProps extends Omit<ETextProps, 'children'>, HighlightProps {
  type?: 'default' | 'amount' | 'phone' | 'date' | 'dateTime';
  value?: string | number | null;
  /** The format of a date. */
  format?: string;
  /** Decimals of an amount. */
  digits?: number;
  /** Shows `secretValue` instead of a phone number. */
  secret?: boolean;
  secretValue?: string;
  /** Disables copying and calling. */
  disablePhoneAction?: boolean;
}

const isEmpty = (value: LabelProps['value']): value is '' | null | undefined =>
  value === undefined || value === null || value === '';

function textOf({ type, value, format, digits = 2 }: LabelProps): string {
  if (isEmpty(value)) return '';
  switch (type) {
    case 'amount':
      return String(numberUtil.toFixed(value, digits));
    case 'date':
      return dateUtil.stringFromDate(value as DateValue, format ?? 'YY-MM-DD');
    case 'dateTime':
      return dateUtil.stringFromDate(value as DateValue, format ?? 'YY-MM-DD HH:mm');
    default:
      return String(value);
  }
}

/** Displays a value in one of the client's standard formats. */
export function Label(props: LabelProps) {
  const { type, value, format, digits, secret, secretValue = '***', disablePhoneAction, ...rest } = props;
  if (type !== 'phone') return <HighlightedText {...rest} text={textOf(props)} />;
  if (secret) return <HighlightedText {...rest} hightLightText={undefined} text={secretValue} />;

  const text = textOf(props);
  if (!/^\d{11,}$/.test(text)) return <HighlightedText {...rest} text={text} />;
  return (
    <LabelPhone
      {...rest}
      value={formatPhone(text)}
      hightLightText={rest.hightLightText && formatPhone(rest.hightLightText)}
      disablePhoneAction={disablePhoneAction}
    />
  );
}
