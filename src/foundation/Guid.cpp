/*
 * Makes random identifiers in the layout of a version 4 UUID.
 */
#include "foundation/Guid.h"

#include <fmt/core.h>

#include <cstdint>
#include <random>

namespace talvenor {

std::string NewGuid() {
    std::random_device random;
    uint64_t high = uint64_t{random()} << 32 | random(), low = uint64_t{random()} << 32 | random();
    // The 13th digit is the version, 4.
    high = (high & ~0xF000ull) | 0x4000;
    // The top bits become 10, so the 17th digit is 8, 9, a or b.
    low = (low & ~(3ull << 62)) | 2ull << 62;
    return fmt::format("{:08x}-{:04x}-{:04x}-{:04x}-{:012x}", high >> 32, high >> 16 & 0xFFFF, high & 0xFFFF,
                       low >> 48, low & 0xFFFF'FFFF'FFFF);
}

}  // namespace talvenor
