#include "engine/describe/Equal.h"

#include <algorithm>
#include <cstring>
#include <string>

#include "engine/describe/Description.h"
#include "engine/values/DateTime.h"
#include "engine/values/List.h"
#include "engine/values/Text.h"

namespace talvenor {
namespace {

template <class T>
bool AreEqual(const void* a, const void* b) {
    return *static_cast<const T*>(a) == *static_cast<const T*>(b);
}

/// Compares as numbers, so that 0 equals -0 and NaN equals nothing.
bool AreFloats(const void* a, const void* b, size_t size) {
    return std::equal(static_cast<const float*>(a), static_cast<const float*>(a) + size / sizeof(float),
                      static_cast<const float*>(b));
}

bool AreContainers(const Type& type, const void* a, const void* b) {
    const Type::Container& container = *type.container;
    const size_t size = container.count(a);
    if (size != container.count(b)) return false;
    if (size == Type::Container::kNull) return true;
    if (type.kind == Kind::Grid) {
        int rows[2], columns[2];
        container.shape(a, rows[0], columns[0]);
        container.shape(b, rows[1], columns[1]);
        if (rows[0] != rows[1] || columns[0] != columns[1]) return false;
    }
    for (size_t i = 0; i < size; ++i) {
        if (type.kind == Kind::Map && !IsEqual(*type.key, container.keyAt(a, i), container.keyAt(b, i)))
            return false;
        const Type& element = type.kind == Kind::Shared ? type.description().AsType() : *type.element;
        if (!IsEqual(element, container.at(a, i), container.at(b, i))) return false;
    }
    return true;
}

}  // namespace

bool IsEqual(const Type& type, const void* a, const void* b) {
    switch (type.kind) {
        case Kind::Text:
            return AreEqual<Text>(a, b);
        case Kind::String:
            return AreEqual<std::string>(a, b);
        case Kind::Bytes:
            return AreEqual<List<uint8_t>>(a, b);
        case Kind::DateTime:
            return AreEqual<DateTime>(a, b);
        case Kind::Double:
            return AreEqual<double>(a, b);
        case Kind::Float:
        case Kind::Vector2:
        case Kind::Vector3:
        case Kind::Quaternion:
        case Kind::Color:
            return AreFloats(a, b, type.size);
        case Kind::Record:
            return std::ranges::all_of(type.description().Fields(), [&](const Field& field) {
                return IsEqual(*field.type, field.In(a), field.In(b));
            });
        case Kind::Ref:
            return type.reference->get(a) == type.reference->get(b);
        case Kind::Shared:
        case Kind::Optional:
        case Kind::List:
        case Kind::Map:
        case Kind::Grid:
            return AreContainers(type, a, b);
        default:  // whole numbers
            return std::memcmp(a, b, type.size) == 0;
    }
}

}  // namespace talvenor
