#pragma once

#include "engine/describe/TypeOf.h"

namespace talvenor {

/// Returns true if all described members are equal. Null differs from empty, and maps whose keys are in
/// another order differ. References are equal if they refer to the same object.
bool IsEqual(const Type& type, const void* a, const void* b);

template <class T>
bool IsEqual(const T& a, const T& b) {
    return IsEqual(TypeOf<T>::value, &a, &b);
}

}  // namespace talvenor
