#include "engine/describe/Copy.h"

#include <cstring>

#include "engine/core/Object.h"
#include "engine/describe/Description.h"
#include "engine/values/DateTime.h"
#include "engine/values/List.h"
#include "engine/values/Text.h"

namespace talvenor {

namespace {

template <class T>
void Assign(const void* from, void* to) {
    *static_cast<T*>(to) = *static_cast<const T*>(from);
}

void CopyValue(const Type& type, const void* from, void* to, const Redirect& redirect) {
    switch (type.kind) {
        case Kind::Text:
            return Assign<Text>(from, to);
        case Kind::String:
            return Assign<std::string>(from, to);
        case Kind::Bytes:
            return Assign<List<uint8_t>>(from, to);
        case Kind::DateTime:
            return Assign<DateTime>(from, to);
        case Kind::Record:
            return CopyMembers(type.description(), from, to, redirect);
        case Kind::Ref:
            if (Object* target = redirect ? type.reference->get(from) : nullptr)
                type.reference->set(to, redirect(target));
            else
                std::memcpy(to, from, type.size);
            return;
        case Kind::Shared:
        case Kind::Optional:
        case Kind::List:
        case Kind::Map:
        case Kind::Grid:
            break;
        default:  // numbers and small groups of them
            std::memcpy(to, from, type.size);
            return;
    }

    // Contained values are only read through `from`.
    const Type::Container& container = *type.container;
    void* source = const_cast<void*>(from);
    if (container.isNull(from)) return container.setNull(to);
    const size_t size = container.size(from);
    if (type.kind == Kind::Grid) {
        int rows, columns;
        container.shape(from, rows, columns);
        container.reshape(to, rows, columns);
    } else if (type.kind == Kind::Map) {
        container.resize(to, 0);
        for (size_t i = 0; i < size; ++i) {
            CopyValue(*type.element, container.at(source, i), container.valueOf(to, container.keyAt(from, i)),
                      redirect);
        }
        return;
    } else {
        container.resize(to, size);
    }
    for (size_t i = 0; i < size; ++i) {
        if (type.kind == Kind::Shared) {
            CopyMembers(type.description(), container.at(source, i), container.at(to, i), redirect);
        } else {
            CopyValue(*type.element, container.at(source, i), container.at(to, i), redirect);
        }
    }
}

}  // namespace

void CopyMembers(const Description& type, const void* from, void* to, const Redirect& redirect) {
    for (const Field& field : type.Fields()) CopyValue(*field.type, field.In(from), field.In(to), redirect);
}

std::unique_ptr<Object> Copy(const Object& original) {
    const Description* type = Description::Of(typeid(original));
    if (!type || type->IsAbstract()) return nullptr;
    void* copy = type->Create();
    CopyMembers(*type, dynamic_cast<const void*>(&original), copy);
    return std::unique_ptr<Object>(type->AsObject(copy));
}

}  // namespace talvenor
