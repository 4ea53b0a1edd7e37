#pragma once

#include <nlohmann/json_fwd.hpp>

namespace talvenor {

class Description;

/// A plain screen for a component that has no design yet: what its description names, in the order it names
/// it.
nlohmann::ordered_json PlainScreen(const Description& component);

}  // namespace talvenor
