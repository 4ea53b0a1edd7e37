#pragma once

#include <nlohmann/json_fwd.hpp>
#include <string>
#include <string_view>

#include "engine/describe/TypeOf.h"
#include "engine/values/Result.h"

namespace talvenor {

/// Writes JSON in the format of the account service and of cells in tables. Most described classes are
/// objects with their members under their JSON names. Enumerations are numbers, dates are ISO 8601, and maps
/// are objects.
std::string WriteJson(const Type& type, const void* value);
/// Sets the members that the JSON has; the others stay as they are. Returns an error message if something
/// does not fit, or else an empty text.
std::string ReadJson(const Type& type, void* value, std::string_view json);
std::string ReadParsedJson(const Type& type, void* value, const nlohmann::ordered_json& json);

template <class T>
std::string ToJson(const T& value) {
    return WriteJson(TypeOf<T>::value, &value);
}
template <class T>
Result<T> FromJson(std::string_view json) {
    Result<T> result{T{}};
    if (std::string error = ReadJson(TypeOf<T>::value, &*result, json); !error.empty())
        return Result<T>::Failure(std::move(error));
    return result;
}

/// Returns a readable text for logs and tests: all described members under their names in the code, and
/// enumerations by name. Tests compare such texts to show what differs. Don't log it if the value holds
/// secrets.
std::string Readable(const Type& type, const void* value);
template <class T>
std::string Readable(const T& value) {
    return Readable(TypeOf<T>::value, &value);
}

}  // namespace talvenor
