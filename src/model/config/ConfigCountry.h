#pragma once

#include "model/config/ZKConfigDataTable.h"

namespace talvenor {

struct ConfigCountryRecord {
    std::string code, countryName, iconName;
};

class ConfigCountry : public ZKConfigDataTable<ConfigCountryRecord, &ConfigCountryRecord::code> {
public:
    const ConfigCountryRecord* GetConfigByCode(std::string_view code) const { return GetRecordByIndex(code); }
};

}  // namespace talvenor
