#pragma once

#include <array>
#include <memory>
#include <optional>
#include <string>
#include <type_traits>
#include <vector>

#include "engine/core/Ref.h"
#include "engine/describe/DescriptionOf.h"
#include "engine/describe/Enum.h"
#include "engine/describe/Type.h"
#include "engine/math/Vector.h"
#include "engine/values/DateTime.h"
#include "engine/values/Grid.h"
#include "engine/values/List.h"
#include "engine/values/Map.h"
#include "engine/values/Text.h"

namespace talvenor {

/// A class that is none of the types below is a record held by value.
template <class T>
struct TypeOf {
    static_assert(std::is_class_v<T>, "a described class can't hold a member of this type");
    static constexpr Type value{.kind = Kind::Record, .size = sizeof(T), .description = &DescriptionOf<T>};
};

#define TALVENOR_PLAIN_TYPE(T, K)                                        \
    template <>                                                          \
    struct TypeOf<T> {                                                   \
        static constexpr Type value{.kind = Kind::K, .size = sizeof(T)}; \
    };
TALVENOR_PLAIN_TYPE(bool, Bool)
TALVENOR_PLAIN_TYPE(int8_t, Int8)
TALVENOR_PLAIN_TYPE(uint8_t, UInt8)
TALVENOR_PLAIN_TYPE(int16_t, Int16)
TALVENOR_PLAIN_TYPE(uint16_t, UInt16)
TALVENOR_PLAIN_TYPE(int32_t, Int32)
TALVENOR_PLAIN_TYPE(uint32_t, UInt32)
TALVENOR_PLAIN_TYPE(int64_t, Int64)
TALVENOR_PLAIN_TYPE(uint64_t, UInt64)
TALVENOR_PLAIN_TYPE(float, Float)
TALVENOR_PLAIN_TYPE(double, Double)
TALVENOR_PLAIN_TYPE(Text, Text)
TALVENOR_PLAIN_TYPE(std::string, String)
TALVENOR_PLAIN_TYPE(List<uint8_t>, Bytes)
TALVENOR_PLAIN_TYPE(DateTime, DateTime)
TALVENOR_PLAIN_TYPE(Vector2, Vector2)
TALVENOR_PLAIN_TYPE(Vector3, Vector3)
TALVENOR_PLAIN_TYPE(Quaternion, Quaternion)
TALVENOR_PLAIN_TYPE(Vector2Int, Vector2Int)
TALVENOR_PLAIN_TYPE(Color, Color)
#undef TALVENOR_PLAIN_TYPE

template <class T>
requires std::is_enum_v<T>
struct TypeOf<T> {
    static constexpr auto Names() -> const EnumNames& (*)() {
        if constexpr (NamedEnum<T>)
            return &NamesOf<T>;
        else
            return nullptr;
    }
    static constexpr Type value{.kind = Kind::Enum, .size = sizeof(T), .names = Names()};
};

template <class T>
struct TypeOf<Ref<T>> {
    static constexpr Type::Reference reference{
        .get = [](const void* ref) -> Object* {
            if constexpr (std::is_base_of_v<Object, T>)
                return static_cast<const Ref<T>*>(ref)->Get();
            else
                return dynamic_cast<Object*>(static_cast<const Ref<T>*>(ref)->Get());
        },
        .set =
            [](void* ref, Object* object) {
                T* as = dynamic_cast<T*>(object);
                *static_cast<Ref<T>*>(ref) = as;
                return as || !object;
            }};
    static constexpr Type value{
        .kind = Kind::Ref, .size = sizeof(Ref<T>), .description = &DescriptionOf<T>, .reference = &reference};
};

namespace detail {

/// Replaces a value by a new one. This compiles faster than an assignment, which matters for hundreds of
/// types.
template <class T, class... Args>
void Renew(void* at, Args... args) {
    static_cast<T*>(at)->~T();
    struct DefaultOnFailure {
        void* at;
        ~DefaultOnFailure() {
            if (at) new (at) T();
        }
    } onFailure{at};
    new (at) T(args...);
    onFailure.at = nullptr;
}

/// Returns the number of elements in a list or map, or kNull.
template <class C>
size_t Count(const C& container) {
    if constexpr (requires { container.IsNull(); })
        if (container.IsNull()) return Type::Container::kNull;
    return container.size();
}

/// Containers that hold one value or none.
template <class Holder, auto Fill>
inline constexpr Type::Container kHolder{
    .count = [](const void* h) { return *static_cast<const Holder*>(h) ? 1 : Type::Container::kNull; },
    .renew =
        [](void* h, size_t count) {
            *static_cast<Holder*>(h) = count == 1 ? Fill() : Holder();
            return count == 1 || count == Type::Container::kNull;
        },
    .first = [](void* h) -> void* {
        Holder& holder = *static_cast<Holder*>(h);
        return holder ? &*holder : nullptr;
    }};

/// Containers with contiguous elements.
template <class L>
inline constexpr Type::Container kSequence{
    .count = [](const void* l) { return Count(*static_cast<const L*>(l)); },
    .renew =
        [](void* l, size_t count) {
            if constexpr (std::is_constructible_v<L, size_t>) {
                count == Type::Container::kNull ? Renew<L>(l) : Renew<L>(l, count);
                return true;
            } else {
                Renew<L>(l);
                return count == static_cast<L*>(l)->size();
            }
        },
    .first = [](void* l) -> void* { return static_cast<L*>(l)->data(); },
    .stride = sizeof(typename L::value_type)};

template <class T, class L>
inline constexpr Type kListType{
    .kind = Kind::List, .size = sizeof(L), .element = &TypeOf<T>::value, .container = &kSequence<L>};
}  // namespace detail

template <class T>
struct TypeOf<std::shared_ptr<T>> {
    using Holder = std::shared_ptr<T>;
    static constexpr Type::Container container = [] {
        Type::Container holder = detail::kHolder<Holder, [] { return std::make_shared<T>(); }>;
        holder.take = [](void* h) -> std::shared_ptr<void> { return std::move(*static_cast<Holder*>(h)); };
        holder.put = [](void* h, std::shared_ptr<void> record) {
            *static_cast<Holder*>(h) = std::static_pointer_cast<T>(std::move(record));
        };
        return holder;
    }();
    static constexpr Type value{.kind = Kind::Shared,
                                .size = sizeof(Holder),
                                .description = &DescriptionOf<T>,
                                .container = &container};
};
template <class T>
struct TypeOf<std::optional<T>> {
    static constexpr Type value{
        .kind = Kind::Optional,
        .size = sizeof(std::optional<T>),
        .element = &TypeOf<T>::value,
        .container = &detail::kHolder<std::optional<T>, [] { return std::optional<T>(std::in_place); }>};
};
template <class T>
struct TypeOf<List<T>> {
    static constexpr const Type& value = detail::kListType<T, List<T>>;
};
template <class T>
struct TypeOf<std::vector<T>> {
    static constexpr const Type& value = detail::kListType<T, std::vector<T>>;
};
template <class T, size_t N>
struct TypeOf<std::array<T, N>> {
    static constexpr const Type& value = detail::kListType<T, std::array<T, N>>;
};

template <class K, class V>
struct TypeOf<Map<K, V>> {
    using M = Map<K, V>;
    static constexpr Type::Container container{
        .count = [](const void* m) { return detail::Count(*static_cast<const M*>(m)); },
        .renew =
            [](void* m, size_t count) {
                detail::Renew<M>(m);
                if (count == Type::Container::kNull) return true;
                static_cast<M*>(m)->clear();
                static_cast<M*>(m)->reserve(count);
                return true;
            },
        .first = [](void* m) -> void* { return &*static_cast<M*>(m)->begin(); },
        .stride = sizeof(typename M::Entry),
        .valueOffset = (sizeof(K) + alignof(V) - 1) / alignof(V) * alignof(V),
        .valueOf = [](void* m, const void* key) -> void* {
            return &(*static_cast<M*>(m))[*static_cast<const K*>(key)];
        }};
    static constexpr Type value{.kind = Kind::Map,
                                .size = sizeof(M),
                                .element = &TypeOf<V>::value,
                                .key = &TypeOf<K>::value,
                                .container = &container};
};

template <class T>
struct TypeOf<Grid<T>> {
    using G = Grid<T>;
    static constexpr Type::Container container{
        .count =
            [](const void* g) {
                return static_cast<const G*>(g)->IsNull() ? Type::Container::kNull
                                                          : static_cast<const G*>(g)->Cells().size();
            },
        .renew =
            [](void* g, size_t count) {
                detail::Renew<G>(g);
                return count == Type::Container::kNull;  // other sizes need `reshape`
            },
        .first = [](void* g) -> void* { return static_cast<G*>(g)->Cells().data(); },
        .stride = sizeof(detail::Stored<T>),
        .shape =
            [](const void* g, int& rows, int& columns) {
                rows = static_cast<const G*>(g)->Rows();
                columns = static_cast<const G*>(g)->Columns();
            },
        .reshape = [](void* g, int rows, int columns) { detail::Renew<G>(g, rows, columns); }};
    static constexpr Type value{
        .kind = Kind::Grid, .size = sizeof(G), .element = &TypeOf<T>::value, .container = &container};
};

}  // namespace talvenor
