#pragma once

#include <nlohmann/json_fwd.hpp>
#include <string_view>

namespace talvenor {

/// Parses JSON from untrusted sources. An object with many members takes no longer than many small ones, and
/// text that is nested so deeply that walking it could overflow the stack is refused. Throws
/// nlohmann::ordered_json::exception.
nlohmann::ordered_json ParseJson(std::string_view text);

}  // namespace talvenor
