#pragma once

#include <cstdint>

namespace talvenor::MessagePackForm {

/// The first byte of a value says what it is. Small numbers and sizes are part of it.
enum : uint8_t {
    kShortMap = 0x80,
    kShortList = 0x90,
    kShortText = 0xa0,
    kNil = 0xc0,
    kFalse = 0xc2,
    kTrue = 0xc3,
    kBytes8 = 0xc4,
    kBytes16 = 0xc5,
    kBytes32 = 0xc6,
    kExtension8 = 0xc7,
    kFloat = 0xca,
    kDouble = 0xcb,
    kUInt8 = 0xcc,
    kUInt16 = 0xcd,
    kUInt32 = 0xce,
    kUInt64 = 0xcf,
    kInt8 = 0xd0,
    kInt16 = 0xd1,
    kInt32 = 0xd2,
    kInt64 = 0xd3,
    kExtensionOf4 = 0xd6,
    kExtensionOf8 = 0xd7,
    kText8 = 0xd9,
    kText16 = 0xda,
    kText32 = 0xdb,
    kList16 = 0xdc,
    kList32 = 0xdd,
    kMap16 = 0xde,
    kMap32 = 0xdf,
    kNegative = 0xe0,  // this byte and all higher ones
};
constexpr uint8_t kTimestamp = 0xff;   // the kind of extension that holds a date
constexpr int64_t kNanoseconds = 100;  // nanoseconds in a tick

}  // namespace talvenor::MessagePackForm
