/*
 * Turns its children into a list of row elements and draws them in one clipped card, with an
 * optional caption above it.
 */
import { DividerLineH } from '@client/vek-component/layout/dividers';
import { EText } from '@client/vek-component/text/EText';
import { Children, Fragment, isValidElement, type PropsWithChildren } from 'react';
import { View } from 'react-native';
import { settingScreenStyles } from '@/components/setting-rows/settingScreenStyles';
import { useStyles } from '@/theme/withPropsStyles';

/** Rows in a rounded card, with lines between them. Renders nothing without rows. */
export function SettingCard({ caption, children }: PropsWithChildren<{ caption?: string }>) {
  const styles = useStyles(settingScreenStyles);
  // `toArray` drops null and booleans and gives each element a key, which the fragments below
  // reuse. A fragment passed as a child counts as one row.
  const rows = Children.toArray(children).filter(isValidElement);
  // The caption goes too, so a section whose rows are all hidden leaves no heading behind.
  if (!rows.length) return null;
  return (
    <>
      {caption ? <EText style={[styles.note, styles.caption]}>{caption}</EText> : null}
      <View style={styles.card}>
        {rows.map((row, index) => (
          <Fragment key={row.key}>
            {index > 0 && <DividerLineH />}
            {row}
          </Fragment>
        ))}
      </View>
    </>
  );
}
