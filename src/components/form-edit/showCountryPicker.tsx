/*
 * Shows the country list in a sliding sheet and passes the chosen country to the caller.
 */
import { slideModal } from '@client/base/dialogs/slideModal';
import { type Country, CountryList } from './CountryList';

/** A list of countries with their dialling prefixes. */
export function showCountryPicker(onSelect: (country: Country) => void): void {
  const sheet = slideModal.show(
    <CountryList
      onClose={() => sheet.hide()}
      onSelect={(country) => {
        // Hidden before the caller is told, so an error thrown by `onSelect` does not leave the
        // sheet open.
        sheet.hide();
        onSelect(country);
      }}
    />,
  );
}
