#pragma once

#include "model/config/ZKConfigDataTable.h"

namespace talvenor {

struct ConfigExpRecord {
    int level = 0;
    int expAccumulated = 0;
    int expNeededToLevelUp = 0;
};

class ConfigExp : public ZKConfigDataTable<ConfigExpRecord, &ConfigExpRecord::level> {};

}  // namespace talvenor
