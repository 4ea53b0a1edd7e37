#pragma once

#include <string>
#include <string_view>

namespace talvenor::backend {

/// Returns `bytes` random bytes as hexadecimal digits, for ids and tokens that nobody can guess.
std::string RandomHex(int bytes);

/// Returns a hash that can be stored in place of a token, a login id or a generated password. The same text
/// always gives the same hash.
std::string Fingerprint(std::string_view secret);

/// Returns a hash for a player's password. It takes long to compute, because passwords that people choose
/// could otherwise be guessed. To check a password, pass its stored hash as `setting`: the same password
/// gives the same hash again.
std::string HashPassword(const std::string& password, const std::string& setting = "");

}  // namespace talvenor::backend
