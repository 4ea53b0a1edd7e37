#include "model/config/ConfigCountry.h"

#include "model/config/Columns.h"

namespace talvenor {

COLUMNS(ConfigCountryRecord, code, countryName, iconName);
TABLE(ConfigCountry);

}  // namespace talvenor
