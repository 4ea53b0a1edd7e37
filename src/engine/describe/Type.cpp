/*
 * Offers two helpers for code that handles values by their Type: one views vectors, colours and
 * bytes as lists, the other drops nulls from lists of shared records.
 */
#include "engine/describe/Type.h"

#include <utility>
#include <vector>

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

void CloseGaps(const Type& type, void* list) {
    if (type.element->kind != Kind::Shared) return;
    const Type::Container& record = *type.element->container;
    const size_t count = type.container->size(list);
    size_t found = 0;
    for (size_t i = 0; i < count; ++i) found += !record.isNull(type.container->at(list, i));
    // Without nulls nothing is allocated or moved. A null list has size 0 and also ends here.
    if (found == count) return;
    std::vector<std::shared_ptr<void>> records;
    // Records are moved out first, because resize replaces the content by new elements. From a,
    // null, b it takes a and b, resizes to 2 and puts them back in order.
    for (size_t i = 0; i < count; ++i)
        if (auto one = record.take(type.container->at(list, i))) records.push_back(std::move(one));
    type.container->resize(list, found);
    for (size_t i = 0; i < found; ++i) record.put(type.container->at(list, i), std::move(records[i]));
}

}  // namespace talvenor
