#include "engine/describe/Type.h"

#include "engine/describe/TypeOf.h"

namespace talvenor {

const Type* AsList(const Type& type) {
    switch (type.kind) {
        case Kind::Vector2:
            return &TypeOf<std::array<float, 2>>::value;
        case Kind::Vector3:
            return &TypeOf<std::array<float, 3>>::value;
        case Kind::Quaternion:
        case Kind::Color:
            return &TypeOf<std::array<float, 4>>::value;
        case Kind::Vector2Int:
            return &TypeOf<std::array<int32_t, 2>>::value;
        case Kind::Bytes:
            return &detail::kListType<uint8_t, List<uint8_t>>;
        default:
            return nullptr;
    }
}

}  // namespace talvenor
