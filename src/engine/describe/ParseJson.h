#pragma once

#include <nlohmann/json_fwd.hpp>
#include <string_view>

namespace talvenor {

/// JSON that anybody may have written. An object with many members takes no longer than many small ones, and
/// what is nested so deeply that walking it would fill the stack is refused. Throws
/// nlohmann::ordered_json::exception.
nlohmann::ordered_json ParseJson(std::string_view text);

}  // namespace talvenor
