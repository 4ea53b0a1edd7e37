#pragma once

#include "engine/values/Text.h"

namespace talvenor {

struct StringKeyValue {
    Text k, v;
};

}  // namespace talvenor
