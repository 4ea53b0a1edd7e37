#pragma once

#include "engine/describe/TypeOf.h"

namespace talvenor {

/// Whether all described members hold the same. Null differs from empty, maps also by the order of their
/// keys; references are equal when they refer to the same object.
bool IsEqual(const Type& type, const void* a, const void* b);

template <class T>
bool IsEqual(const T& a, const T& b) {
    return IsEqual(TypeOf<T>::value, &a, &b);
}

}  // namespace talvenor
