#pragma once

#include <string>
#include <string_view>

namespace talvenor::backend {

/// So many random bytes in hexadecimal digits: for ids and tokens that nobody can guess.
std::string RandomDigits(int bytes);

/// What is kept of a token, a login id or a password of ours in place of itself. The same text always gives
/// the same one.
std::string Fingerprint(std::string_view secret);

/// What is kept of a password, which people choose and others can guess: slow to try out. With the hash of a
/// password as its setting, the same one gives the same hash again.
std::string HashPassword(const std::string& password, const std::string& setting = "");

}  // namespace talvenor::backend
