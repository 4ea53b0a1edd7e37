#pragma once

#include <nlohmann/json_fwd.hpp>
#include <string_view>

namespace talvenor {

/// Parses JSON from untrusted sources. Even an object with very many members is parsed fast. Deeply nested
/// text is refused, because walking it could overflow the stack. Throws nlohmann::ordered_json::exception.
nlohmann::ordered_json ParseJson(std::string_view text);

}  // namespace talvenor
