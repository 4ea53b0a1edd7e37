#include <openssl/evp.h>

#include <array>

#include "model/items/GameShareUtils.h"

namespace talvenor {

std::string GameShareUtils::ConvertMD5(std::string_view text) {
    std::array<unsigned char, EVP_MAX_MD_SIZE> digest;
    unsigned length = 0;
    EVP_Digest(text.data(), text.size(), digest.data(), &length, EVP_md5(), nullptr);
    std::string digits;
    for (unsigned i = 0; i < length; ++i)
        for (const int half : {digest[i] >> 4, digest[i] & 15}) digits += "0123456789abcdef"[half];
    return digits;
}

}  // namespace talvenor
