#pragma once

#include <cstring>

#include "engine/describe/Type.h"

namespace talvenor {

/// Read and write a plain value, such as a number, of which only the address is known. They copy it, because
/// an enumeration may not be accessed through a pointer to an integer.
template <class T>
T Load(const void* value) {
    T number;
    std::memcpy(&number, value, sizeof number);
    return number;
}
template <class T>
void Store(void* value, T number) {
    std::memcpy(value, &number, sizeof number);
}

/// Calls f with a zero of the integer type to use for a whole number or an enumeration, so that f knows this
/// type. Returns false for other types.
template <class F>
bool WithInteger(const Type& type, F&& f) {
    switch (type.kind) {
        case Kind::Int8:
            return f(int8_t{}), true;
        case Kind::UInt8:
            return f(uint8_t{}), true;
        case Kind::Int16:
            return f(int16_t{}), true;
        case Kind::UInt16:
            return f(uint16_t{}), true;
        case Kind::Int32:
            return f(int32_t{}), true;
        case Kind::UInt32:
            return f(uint32_t{}), true;
        case Kind::Int64:
            return f(int64_t{}), true;
        case Kind::UInt64:
            return f(uint64_t{}), true;
        case Kind::Enum:
            switch (type.size) {
                case 1:
                    return f(int8_t{}), true;
                case 2:
                    return f(int16_t{}), true;
                case 4:
                    return f(int32_t{}), true;
                default:
                    return f(int64_t{}), true;
            }
        default:
            return false;
    }
}

}  // namespace talvenor
