/*
 * Joins the store of a sample lending to the shared bill form: the hook turns the store and the
 * route's parameters into the configuration that the frame displays.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { observer } from 'mobx-react-lite';
import { BillFormFrame } from '@/billing/screen/BillFormFrame';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { SampleClothingLendingFormStore } from './SampleClothingLendingFormStore';
import { useSampleLendingForm } from './useSampleLendingForm';

const SampleClothingLendingForm = observer(function SampleClothingLendingForm({
  route,
}: ScreenProps<'SampleClothingLendingForm'>) {
  const store = useLocalStore<SampleClothingLendingFormStore>();
  return <BillFormFrame store={store} config={useSampleLendingForm(store, route.params)} />;
});

/**
 * The wrapper has to stay, because the form inside takes its store from `useLocalStore`.
 */
export const SampleClothingLendingFormScreen = withLocalStore(
  SampleClothingLendingForm,
  SampleClothingLendingFormStore,
);
