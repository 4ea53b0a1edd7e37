#pragma once

#include <nlohmann/json.hpp>

#include "engine/values/DateTime.h"
#include "engine/values/Map.h"
#include "engine/values/Text.h"

/// Reads answers of the account service, in which anything may be missing or of another kind.
namespace talvenor::playfab {

using Json = nlohmann::ordered_json;

/// Returns a member, or a JSON null if there is no such member. Loops over a JSON null do nothing.
inline const Json& MemberOf(const Json& json, const char* member) {
    static const Json none;
    auto at = json.find(member);
    return at == json.end() ? none : *at;
}
inline Text TextOf(const Json& json, const char* member) {
    const Json& text = MemberOf(json, member);
    return text.is_string() ? Text(text.get<std::string>()) : Text();
}
inline int NumberOf(const Json& json, const char* member) {
    const Json& number = MemberOf(json, member);
    return number.is_number_integer() ? number.get<int>() : 0;
}
inline DateTime DateOf(const Json& json, const char* member) {
    return DateTime::FromText(TextOf(json, member)).value_or(DateTime());
}
/// Returns the result of a cloud script: a text, or any other value as JSON.
inline Text FunctionResultOf(const Json& answer) {
    const Json& result = MemberOf(answer, "FunctionResult");
    return result.is_null() || result.is_string() ? TextOf(answer, "FunctionResult") : Text(result.dump());
}
/// Reads a list of statistics, in which `name` is the member with their names. If a name occurs twice, the
/// first value counts.
Map<Text, int> StatisticsOf(const Json& list, const char* name = "Name");
/// Reads texts by key, from {"key": "text"} or {"key": {"Value": "text"}}.
Map<Text, Text> TextsOf(const Json& json, const char* member);

}  // namespace talvenor::playfab
