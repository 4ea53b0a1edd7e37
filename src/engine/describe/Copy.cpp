#include "engine/describe/Copy.h"

#include <cstring>

#include "engine/core/Object.h"
#include "engine/describe/References.h"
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
        default:  // plain values, such as numbers and vectors
            std::memcpy(to, from, type.size);
            return;
    }

    // Safe, because `source` is only read.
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

/// Calls visit(type, place) for every shared record that an object refers to, but not for records inside
/// these.
template <class Visit>
void ForEachPart(const Description& type, void* object, const Visit& visit) {
    ForEachLink(type, object, [&](const Type& link, void* place) {
        if (link.kind == Kind::Shared) visit(link, place);
        return false;
    });
}

struct Part {
    const Description* type;
    std::shared_ptr<void> record;
};
std::vector<Part> parts;  // records that RenewMembers has put aside; the innermost call's are last

/// Resets a copy with the class's own assignment, which also covers members that are not described. The
/// assignment would make the copy share the original's records. So the copy's own records are put aside
/// first, and are reset and put back afterwards.
void RenewMembers(const Description& type, const void* from, void* to) {
    const size_t first = parts.size();
    ForEachPart(type, to, [](const Type& part, void* place) {
        parts.push_back({&part.description(), part.container->take(place)});
    });
    const size_t end = parts.size();
    type.Assign(to, from);
    size_t next = first;
    ForEachPart(type, to, [&](const Type& part, void* place) {
        const Description& partType = part.description();
        const std::shared_ptr<void> original = part.container->take(place);
        std::shared_ptr<void> own;
        if (next < end && parts[next].type == &partType) own = std::move(parts[next].record);
        ++next;
        if (!original) return;
        if (own.use_count() == 1 && partType.CanAssign()) {  // no other object shares it
            RenewMembers(partType, original.get(), own.get());
            part.container->put(place, std::move(own));
        } else {
            part.container->resize(place, 1);
            CopyMembers(partType, original.get(), part.container->at(place, 0));
        }
    });
    parts.resize(first);
}

}  // namespace

bool Renew(const Object& original, Object& copy) {
    const Description* type = Description::Of(typeid(copy));
    if (!type || !type->CanAssign() || typeid(original) != typeid(copy)) return false;
    RenewMembers(*type, dynamic_cast<const void*>(&original), dynamic_cast<void*>(&copy));
    return true;
}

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
