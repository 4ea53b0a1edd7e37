#pragma once

#include <functional>

#include "engine/describe/Description.h"

namespace talvenor {

/// Visits every reference among the described members of an object, also inside its records and lists. With
/// the type's `reference` it can be read and pointed elsewhere.
void ForEachReference(const Description& type, void* object,
                      const std::function<void(const Type& type, void* reference)>& visit);

}  // namespace talvenor
