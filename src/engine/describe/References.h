#pragma once

#include "engine/describe/Description.h"

namespace talvenor {

/// Visits every reference and every shared record among the described members of an object, including those
/// inside its records and lists. For a shared record, `visit` returns whether to visit its members, too.
template <class Visit>
void ForEachLink(const Description& type, void* object, const Visit& visit);

template <class Visit>
void ForEachLink(const Type& type, void* value, const Visit& visit) {
    switch (type.kind) {
        case Kind::Ref:
            visit(type, value);
            return;
        case Kind::Record:
            return ForEachLink(type.description(), value, visit);
        case Kind::Shared:
            if (visit(type, value) && type.container->size(value) > 0)
                ForEachLink(type.description(), type.container->at(value, 0), visit);
            return;
        case Kind::Optional:
        case Kind::List:
        case Kind::Map:
        case Kind::Grid:
            if (type.element->kind < Kind::Record) return;  // plain values
            for (size_t i = 0, n = type.container->size(value); i < n; ++i)
                ForEachLink(*type.element, type.container->at(value, i), visit);
            return;
        default:
            return;
    }
}
template <class Visit>
void ForEachLink(const Description& type, void* object, const Visit& visit) {
    for (const Field& field : type.Fields()) ForEachLink(*field.type, field.In(object), visit);
}

/// Visits every reference, including those inside shared records. `visit` can read and change it with the
/// functions in the type's `reference`.
template <class Visit>
void ForEachReference(const Description& type, void* object, const Visit& visit) {
    ForEachLink(type, object, [&](const Type& link, void* place) {
        if (link.kind == Kind::Ref) visit(link, place);
        return true;
    });
}

}  // namespace talvenor
