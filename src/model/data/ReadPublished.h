#pragma once

#include "engine/core/Log.h"
#include "engine/describe/Json.h"
#include "engine/values/Text.h"

namespace talvenor {

/// Reads a value that the account service keeps. The old value stays if the text is missing or can't be read.
template <class T>
bool ReadPublished(const Text& json, T& value) {
    if (json.empty()) return false;
    auto read = FromJson<T>(json);
    if (read)
        value = std::move(*read);
    else
        LogError("Data of the account service can't be read: {}", read.Error());
    return static_cast<bool>(read);
}

}  // namespace talvenor
