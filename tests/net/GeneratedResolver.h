#pragma once

#include <string>

#include "engine/describe/TypeOf.h"

namespace talvenor {

/// Returns the protocol's name of a type, such as "list<GiftPack>".
std::string WireName(const Type& type);

/// Finds out how values of a type are sent on their own, not as a member. Null for plain values such as
/// numbers, which every codec knows, and for collections that no peer would understand.
class GeneratedResolver {
public:
    template <class T>
    static const Type* GetFormatter() {
        static const Type* const formatter = Find(TypeOf<T>::value);
        return formatter;
    }

private:
    static const Type* Find(const Type& type);
};

}  // namespace talvenor
