#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "engine/describe/TypeOf.h"
#include "engine/values/Result.h"

namespace talvenor {

/// Writes the format of the servers and of stored replays. A described class is an array with each member at
/// its key.
void WriteMessagePack(const Type& type, const void* value, std::vector<uint8_t>& bytes);
/// Reads one value from the beginning of the bytes into a fresh object. Returns the reason if it can't, or
/// else an empty text. Every member with a key is set: one that is missing in the data becomes zero or null,
/// whatever the class initialises it with.
std::string ReadMessagePack(const Type& type, void* value, std::span<const uint8_t> bytes);

template <class T>
std::vector<uint8_t> ToMessagePack(const T& value) {
    std::vector<uint8_t> bytes;
    WriteMessagePack(TypeOf<T>::value, &value, bytes);
    return bytes;
}
template <class T>
Result<T> FromMessagePack(std::span<const uint8_t> bytes) {
    Result<T> result{T{}};
    if (std::string error = ReadMessagePack(TypeOf<T>::value, &*result, bytes); !error.empty())
        return Result<T>::Failure(std::move(error));
    return result;
}

}  // namespace talvenor
