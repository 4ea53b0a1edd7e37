#include "Secrets.h"

#include <crypt.h>
#include <openssl/rand.h>
#include <openssl/sha.h>

#include <memory>
#include <span>
#include <stdexcept>
#include <vector>

namespace talvenor::backend {
namespace {

std::string Hexadecimal(std::span<const uint8_t> bytes) {
    std::string digits;
    for (uint8_t byte : bytes) {
        digits += "0123456789ABCDEF"[byte >> 4];
        digits += "0123456789ABCDEF"[byte & 15];
    }
    return digits;
}

}  // namespace

std::string RandomHex(int bytes) {
    std::vector<uint8_t> random(bytes);
    if (RAND_bytes(random.data(), bytes) != 1) throw std::runtime_error("this device has no random numbers");
    return Hexadecimal(random);
}

std::string Fingerprint(std::string_view secret) {
    uint8_t hash[SHA256_DIGEST_LENGTH];
    SHA256(reinterpret_cast<const uint8_t*>(secret.data()), secret.size(), hash);
    return Hexadecimal(hash);
}

std::string HashPassword(const std::string& password, const std::string& setting) {
    char fresh[CRYPT_GENSALT_OUTPUT_SIZE];
    const char* how =
        setting.empty() ? crypt_gensalt_rn("$y$", 0, nullptr, 0, fresh, sizeof fresh) : setting.c_str();
    auto work = std::make_unique<crypt_data>();
    const char* hash = how ? crypt_r(password.c_str(), how, work.get()) : nullptr;
    if (!hash || *hash == '*') throw std::runtime_error("a password could not be hashed");
    return hash;
}

}  // namespace talvenor::backend
