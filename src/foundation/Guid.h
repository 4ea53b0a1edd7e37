#pragma once

#include <string>

namespace talvenor {

/// Returns a new, unique id that can't be guessed, such as "01234567-89ab-4cde-8f01-23456789abcd".
std::string NewGuid();

}  // namespace talvenor
