/*
 * Finds the references in an object by walking its described fields. Walk calls `visit` on a Ref
 * and looks for more in records and containers.
 */
#include "engine/describe/References.h"

namespace talvenor {
namespace {

using Visit = std::function<void(const Type&, void*)>;

void Walk(const Type& type, void* value, const Visit& visit) {
    switch (type.kind) {
        case Kind::Ref:
            return visit(type, value);
        case Kind::Record:
            return ForEachReference(type.description(), value, visit);
        case Kind::Shared:
            // A null shared record has size 0 and is skipped.
            if (type.container->size(value) > 0)
                ForEachReference(type.description(), type.container->at(value, 0), visit);
            return;
        case Kind::Optional:
        case Kind::List:
        case Kind::Map:
        case Kind::Grid:
            // Depends on the order of Kind: what comes before Record can't hold a reference, so a
            // long list of numbers costs one comparison.
            if (type.element->kind < Kind::Record) return;  // plain values
            for (size_t i = 0, n = type.container->size(value); i < n; ++i)
                Walk(*type.element, type.container->at(value, i), visit);
            return;
        default:
            return;
    }
}

}  // namespace

void ForEachReference(const Description& type, void* object, const Visit& visit) {
    for (const Field& field : type.Fields()) Walk(*field.type, field.In(object), visit);
}

}  // namespace talvenor
