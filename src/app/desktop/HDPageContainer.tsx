/*
 * Lays out the desktop frame as a row and connects its right part to the rest of the app. The menu
 * and the centre column have fixed widths, and the page takes what is left. The frame owns the
 * navigation ref of the page and registers it while mounted, so that code outside this component
 * can navigate there.
 */
import { CENTER_VIEW_WIDTH, PAGE_GAP } from '@client/base/window/desktopFrame';
import { PaneWidthContext } from '@client/base/window/PaneWidthContext';
import { createNavigationContainerRef, type ParamListBase } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { DetailStack } from '@/app/navigators/DetailStack';
import { MainPushStack } from '@/app/navigators/MainPushStack';
import { DetailNavigator } from '@/components/split-view/DetailNavigator';
import { DetailStackContext } from '@/components/split-view/DetailStackContext';
import { setDetailsNavigator } from '@/core/navigation/detailsNavigator';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { DesktopEmptyView } from './DesktopEmptyView';
import { DesktopMenu } from './DesktopMenu';

/**
 * Defined outside the component, so the object stays the same from one render to the next.
 */
const emptyPage = { name: 'DesktopEmpty', getComponent: () => DesktopEmptyView };

/** The desktop frame: the menu, a column with the main stack, and the working page. */
export function HDPageContainer() {
  const styles = useStyles(getStyles);
  // The initialiser runs once per mounted frame, so rendering again keeps the same ref.
  const [details] = useState(() => createNavigationContainerRef<ParamListBase>());

  // The cleanup clears the registration, so nothing navigates through the ref of a frame that is
  // gone.
  useEffect(() => {
    setDetailsNavigator(details);
    return () => setDetailsNavigator(null);
  }, [details]);

  return (
    <View style={styles.frame}>
      <DesktopMenu />
      <View style={styles.centre}>
        <PaneWidthContext value={CENTER_VIEW_WIDTH}>
          <MainPushStack />
        </PaneWidthContext>
      </View>
      <View style={styles.page}>
        <DetailStackContext value={DetailStack}>
          <DetailNavigator navigator={details} emptyPage={emptyPage} />
        </DetailStackContext>
      </View>
    </View>
  );
}

const getStyles = ({ colors }: Theme) =>
  StyleSheet.create({
    frame: { flex: 1, flexDirection: 'row', backgroundColor: colors.grayColor },
    centre: { width: CENTER_VIEW_WIDTH, marginRight: PAGE_GAP, overflow: 'hidden' },
    page: { flex: 1, overflow: 'hidden' },
  });
