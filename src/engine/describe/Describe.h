#pragma once

#include <concepts>
#include <span>

#include "engine/describe/Description.h"
#include "engine/describe/TypeOf.h"

/// Describes a class once, in its own source file and in namespace talvenor:
///
///   DESCRIBE(Parcel,
///       Member<&Parcel::currencies>(0, "c"),   // MessagePack key, name in JSON
///       Member<&Parcel::items>(1, "i"),
///       Member<&Parcel::claimDate>(8));        // no name given: the member's own
///
/// MEMBERS(title, offers) lists members that need nothing but their names.
/// The members of a described base class come with Extends<Base>(). Members that only the running game needs
/// are left out: no codec, copy or comparison sees them. Operation<&Shop::OnClickedBuy>() makes a member
/// function callable by name. Private members need `friend struct detail::Described<Parcel>;` in the class.
///
/// A screen is a component that refers to widgets. They are built from its description, unless a designer has
/// made the whole tree of them:
///
///   DESCRIBE(PopupMarket, Extends<UIDialog>(),
///       Member<&Self::pnlOffers>().Rows<OfferRow>(),
///       Member<&Self::btnBuy, &Self::OnClickedBuy>().In("pnlFooter"),   // what a tap on it calls
///       Operation<&Self::OnClickedHelp>().Button());                    // a button that no member refers to
#define DESCRIBE(T, ...)                                                      \
    template <>                                                               \
    struct detail::Described<T> : detail::Describing<T> {                     \
        static const Description& Make() {                                    \
            static constexpr detail::Line lines[] = {{}, __VA_ARGS__};        \
            return Build(#T, std::span(lines).subspan(1));                    \
        }                                                                     \
    };                                                                        \
    const Description& FindDescription(DescriptionTag<T>) {                   \
        static const Description& description = detail::Described<T>::Make(); \
        return description;                                                   \
    }                                                                         \
    static const detail::Registration TALVENOR_JOIN(registration, __COUNTER__)(&DescriptionOf<T>)

#define MEMBERS(...) TALVENOR_AGAIN(TALVENOR_MEMBER(__VA_ARGS__))
#define TALVENOR_MEMBER(name, ...) \
    Member<&Self::name>() __VA_OPT__(, TALVENOR_NEXT_MEMBER TALVENOR_PARENS(__VA_ARGS__))
#define TALVENOR_NEXT_MEMBER() TALVENOR_MEMBER
#define TALVENOR_PARENS ()
#define TALVENOR_AGAIN(...) TALVENOR_AGAIN1(TALVENOR_AGAIN1(TALVENOR_AGAIN1(TALVENOR_AGAIN1(__VA_ARGS__))))
#define TALVENOR_AGAIN1(...) TALVENOR_AGAIN2(TALVENOR_AGAIN2(TALVENOR_AGAIN2(TALVENOR_AGAIN2(__VA_ARGS__))))
#define TALVENOR_AGAIN2(...) TALVENOR_AGAIN3(TALVENOR_AGAIN3(TALVENOR_AGAIN3(TALVENOR_AGAIN3(__VA_ARGS__))))
#define TALVENOR_AGAIN3(...) __VA_ARGS__

#define TALVENOR_JOIN(a, b) TALVENOR_JOIN_(a, b)
#define TALVENOR_JOIN_(a, b) a##b

namespace talvenor {
class Asset;
class Component;
}  // namespace talvenor

namespace talvenor::detail {

struct Registration {
    explicit Registration(const Description& (*description)());
};

/// Calls an operation on an object of which only the address is known. Only the function that fits the
/// operation's parameter is set.
struct Calls {
    void (*plain)(void*) = nullptr;
    void (*withNumber)(void*, int) = nullptr;
    void (*withText)(void*, std::string_view) = nullptr;
};

/// One line of DESCRIBE: constants only, so that hundreds of descriptions compile to tables and not to code.
struct Line {
    enum class What : uint8_t { Field, Operation, Child, Base } what = What::Field;
    bool inJson = true;
    bool alone = false;
    int key = -1;
    const char* pointer = "";  // the source text of the member pointer, with its name at the end
    const char* jsonName = nullptr;
    void* (*locate)(void* object) = nullptr;  // the member, or the base class, in an object
    const Type* type = nullptr;
    const Description& (*base)() = nullptr;
    const char* operation = nullptr;  // the source text of the operation that this is, or that it calls
    Calls calls;
    ScreenElement element;

    constexpr Line NotInJson() const {
        Line l = *this;
        return l.inJson = false, l;
    }
    /// Makes JSON store only this member: ["a", null] and not {"equips": ["a", null]}.
    constexpr Line OnlyJsonMember() const {
        Line l = *this;
        return l.alone = true, l;
    }

    // These functions set how a plain screen shows the element. Each returns a changed line, so calls can be
    // chained.

    template <class V, class W>
    constexpr Line With(V ScreenElement::*member, W value) const {  // first, because clang needs it there
        Line l = *this;
        return l.element.*member = value, l;
    }

    /// Puts this element inside the one of another member or child.
    constexpr Line In(const char* element) const { return With(&ScreenElement::parent, element); }
    constexpr Line Caption(const char* text) const { return With(&ScreenElement::caption, text); }
    /// Sets how many elements a list has.
    constexpr Line Count(int n) const { return With(&ScreenElement::count, n); }
    constexpr Line Hidden() const { return With(&ScreenElement::hidden, true); }
    /// Leaves out this reference when the screen is built. A design or code sets it.
    constexpr Line Outside() const { return With(&ScreenElement::outside, true); }
    /// Makes this element a container of rows. It holds a row with the component `Row`, and the other rows
    /// are copies of it.
    template <class Row>
    constexpr Line Rows() const {
        return With(&ScreenElement::rows, &DescriptionOf<Row>);
    }
    /// Shows a button that calls this operation.
    constexpr Line Button() const { return With(&ScreenElement::button, true); }
    /// Sets the argument that the operation gets when the player uses the element.
    constexpr Line Argument(int number) const { return With(&ScreenElement::number, number); }
    constexpr Line Argument(const char* text) const { return With(&ScreenElement::text, text); }
};

const Description& MakeDescription(const Description::Class& type, std::span<const Line> lines);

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

/// Functions that can be used in the lines of DESCRIBE, because these lines are in the scope of this class.
template <class T>
struct Describing {
    using Self = T;

    template <auto Pointer>
    __attribute__((no_sanitize("undefined"))) static void* Locate(void* object) {
        return const_cast<void*>(static_cast<const void*>(&(static_cast<T*>(object)->*Pointer)));
    }
    /// Describes a member. `Handler` is the operation that a plain screen calls when the player uses the
    /// widget that the member refers to.
    template <auto Pointer, auto Handler = nullptr>
    static constexpr Line Member(int key = -1, const char* jsonName = nullptr) {
        using Value = typename PointerParts<decltype(Pointer)>::Value;
        Line line{.key = key,
                  .pointer = SourceOf<Pointer>(),
                  .jsonName = jsonName,
                  .locate = &Locate<Pointer>,
                  .type = &TypeOf<Value>::value};
        return Calling<Handler>(line);
    }
    template <auto Pointer>
    static constexpr Line Member(const char* jsonName) {
        return Member<Pointer>(-1, jsonName);
    }

    template <auto Pointer>
    static constexpr Line Operation() {
        return Calling<Pointer>({.what = Line::What::Operation});
    }

    /// Describes a widget that no member refers to, such as the group that holds the tabs.
    template <class Widget, auto Handler = nullptr>
    static constexpr Line Child(const char* name) {
        return Calling<Handler>(
            {.what = Line::What::Child, .type = &TypeOf<Ref<Widget>>::value, .element = {.name = name}});
    }

    template <auto Pointer>
    static constexpr Line Calling(Line line) {
        if constexpr (!std::is_null_pointer_v<decltype(Pointer)>) {
            line.operation = SourceOf<Pointer>();
            if constexpr (std::invocable<decltype(Pointer), T&>) {
                line.calls.plain = [](void* object) { (static_cast<T*>(object)->*Pointer)(); };
            } else if constexpr (std::invocable<decltype(Pointer), T&, int>) {
                line.calls.withNumber = [](void* object, int n) { (static_cast<T*>(object)->*Pointer)(n); };
            } else {
                line.calls.withText = [](void* object, std::string_view text) {
                    (static_cast<T*>(object)->*Pointer)(Text(text));
                };
            }
        }
        return line;
    }

    template <class B>
    static constexpr Line Extends() {
        static_assert(std::derived_from<T, B>);
        return {.what = Line::What::Base,
                .locate = [](void* object) -> void* { return static_cast<B*>(static_cast<T*>(object)); },
                .base = &DescriptionOf<B>};
    }

    static const Description& Build(std::string_view name, std::span<const Line> lines) {
        Description::Class type{name, &typeid(T), &TypeOf<T>::value, nullptr, nullptr, nullptr};
        if constexpr (std::default_initializable<T>) {
            type.create = []() -> void* { return new T(); };
            type.destroy = [](void* object) { delete static_cast<T*>(object); };
        }
        if constexpr (std::derived_from<T, Object>) {
            type.asObject = [](void* object) -> Object* { return static_cast<T*>(object); };
        }
        if constexpr (std::is_copy_assignable_v<T> && !std::derived_from<T, Component>) {
            type.assign = [](void* to, const void* from) {
                *static_cast<T*>(to) = *static_cast<const T*>(from);
            };
        }
        type.isAsset = std::derived_from<T, Asset>;
        if constexpr (std::derived_from<T, Component>) type.component = &T::template kClass<T>;
        return MakeDescription(type, lines);
    }
};

}  // namespace talvenor::detail
