#pragma once

#include <string>

namespace talvenor {

/// "01234567-89ab-4cde-8f01-23456789abcd": nobody has ever had it, and nobody can guess it.
std::string NewGuid();

}  // namespace talvenor
