#pragma once

#include <string>

namespace talvenor {

/// A new id such as "01234567-89ab-4cde-8f01-23456789abcd", which is unique and can't be guessed.
std::string NewGuid();

}  // namespace talvenor
