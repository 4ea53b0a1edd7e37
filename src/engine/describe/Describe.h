#pragma once

#include <concepts>
#include <span>

#include "engine/describe/Description.h"
#include "engine/describe/TypeOf.h"

/// Describes a class once, in its own source file and in namespace talvenor:
///
///   DESCRIBE(GiftPack,
///       Member<&GiftPack::currencies>(0, "c"),   // MessagePack key, name in JSON
///       Member<&GiftPack::items>(1, "i"),
///       Member<&GiftPack::claimDate>(8));        // no name given: the member's own
///
/// The members of a described base class come with Extends<Base>(). Members that only the running game needs
/// are left out: no codec, copy or comparison sees them. Operation<&Shop::OnClickedBuy>() makes a member
/// function callable by name.
#define DESCRIBE(T, ...)                                                                                \
    namespace {                                                                                         \
    struct TALVENOR_JOIN(Describing, __LINE__) : ::talvenor::detail::Describing<T> {                    \
        static ::talvenor::Description Make() {                                                         \
            static constexpr std::initializer_list<::talvenor::detail::Line> lines = {__VA_ARGS__};     \
            return Build(#T, {lines.begin(), lines.size()});                                            \
        }                                                                                               \
    };                                                                                                  \
    }                                                                                                   \
    template <>                                                                                         \
    const ::talvenor::Description& DescriptionOf<T>() {                                                 \
        static const ::talvenor::Description description = TALVENOR_JOIN(Describing, __LINE__)::Make(); \
        return description;                                                                             \
    }                                                                                                   \
    static const ::talvenor::detail::Registration TALVENOR_JOIN(registration, __LINE__)(&DescriptionOf<T>)

#define TALVENOR_JOIN(a, b) TALVENOR_JOIN_(a, b)
#define TALVENOR_JOIN_(a, b) a##b

namespace talvenor::detail {

struct Registration {
    explicit Registration(const Description& (*description)());
};

/// One line of DESCRIBE: constants only, so that hundreds of descriptions compile to tables and not to code.
struct Line {
    enum class What : uint8_t { Field, Operation, Base } what = What::Field;
    bool inJson = true;
    bool hidden = false;
    bool outside = false;
    bool button = false;
    int key = -1;
    int count = 0;
    const char* pointer = "";  // the source text of the member pointer, with its name at the end
    const char* jsonName = nullptr;
    void* (*locate)(void* object) = nullptr;  // the member, or the base class, in an object
    const Type* type = nullptr;
    const Description& (*description)() = nullptr;  // of the base class or of the rows
    void (*call)(void*) = nullptr;
    void (*callWithNumber)(void*, int) = nullptr;
    void (*callWithText)(void*, std::string_view) = nullptr;
    const char* parent = nullptr;
    const char* child = nullptr;
    const char* caption = nullptr;

    // What a screen's designer binds; each returns the line, so that they can be chained.
    constexpr Line In(const char* member) const {
        Line l = *this;
        return l.parent = member, l;
    }
    constexpr Line Child(const char* name) const {
        Line l = *this;
        return l.child = name, l;
    }
    constexpr Line Caption(const char* text) const {
        Line l = *this;
        return l.caption = text, l;
    }
    constexpr Line Count(int n) const {
        Line l = *this;
        return l.count = n, l;
    }
    constexpr Line Hidden() const {
        Line l = *this;
        return l.hidden = true, l;
    }
    constexpr Line Outside() const {
        Line l = *this;
        return l.outside = true, l;
    }
    constexpr Line NotInJson() const {
        Line l = *this;
        return l.inJson = false, l;
    }
    constexpr Line Button() const {
        Line l = *this;
        return l.button = true, l;
    }
    template <class Row>
    constexpr Line Rows() const {
        Line l = *this;
        return l.description = &DescriptionOf<Row>, l;
    }
};

Description MakeDescription(const Description::Class& type, std::span<const Line> lines);

template <auto Pointer>
constexpr const char* SourceOf() {
    return __PRETTY_FUNCTION__;
}

template <class P>
struct PointerParts;
template <class C, class V>
struct PointerParts<V C::*> {
    using Value = V;
};

/// What the lines of one DESCRIBE may say; they stand in the scope of this class.
template <class T>
struct Describing {
    template <auto Pointer>
    __attribute__((no_sanitize("undefined"))) static void* Locate(void* object) {
        return const_cast<void*>(static_cast<const void*>(&(static_cast<T*>(object)->*Pointer)));
    }
    template <auto Pointer>
    static constexpr Line Member(int key = -1, const char* jsonName = nullptr) {
        using Value = typename PointerParts<decltype(Pointer)>::Value;
        return {.key = key,
                .pointer = SourceOf<Pointer>(),
                .jsonName = jsonName,
                .locate = &Locate<Pointer>,
                .type = &TypeOf<Value>::value};
    }
    template <auto Pointer>
    static constexpr Line Member(const char* jsonName) {
        return Member<Pointer>(-1, jsonName);
    }

    template <auto Pointer>
    static constexpr Line Operation() {
        Line line{.what = Line::What::Operation, .pointer = SourceOf<Pointer>()};
        if constexpr (std::invocable<decltype(Pointer), T&>) {
            line.call = [](void* object) { (static_cast<T*>(object)->*Pointer)(); };
        } else if constexpr (std::invocable<decltype(Pointer), T&, int>) {
            line.callWithNumber = [](void* object, int n) { (static_cast<T*>(object)->*Pointer)(n); };
        } else {
            line.callWithText = [](void* object, std::string_view text) {
                (static_cast<T*>(object)->*Pointer)(Text(text));
            };
        }
        return line;
    }

    template <class B>
    static constexpr Line Extends() {
        static_assert(std::derived_from<T, B>);
        return {.what = Line::What::Base,
                .locate = [](void* object) -> void* { return static_cast<B*>(static_cast<T*>(object)); },
                .description = &DescriptionOf<B>};
    }

    static Description Build(std::string_view name, std::span<const Line> lines) {
        Description::Class type{name, &typeid(T), sizeof(T), nullptr, nullptr, nullptr};
        if constexpr (std::default_initializable<T>) {
            type.create = []() -> void* { return new T(); };
            type.destroy = [](void* object) { delete static_cast<T*>(object); };
        }
        if constexpr (std::derived_from<T, Object>) {
            type.asObject = [](void* object) -> Object* { return static_cast<T*>(object); };
        }
        return MakeDescription(type, lines);
    }
};

}  // namespace talvenor::detail
