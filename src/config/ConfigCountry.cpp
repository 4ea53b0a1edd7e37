/*
 * Registers the table of countries: code, name and icon.
 */
#include "config/ConfigCountry.h"

#include "config/Columns.h"

namespace talvenor {

COLUMNS(ConfigCountryRecord, code, countryName, iconName);
TABLE(ConfigCountry);

}  // namespace talvenor
