#pragma once

#include <memory>
#include <span>
#include <string_view>
#include <typeinfo>
#include <vector>

#include "engine/describe/Type.h"
#include "engine/values/Text.h"

namespace talvenor {

struct ComponentClass;

/// One member of a described class.
struct Field {
    std::string_view name;      // as in the code
    std::string_view jsonName;  // as in stored texts; empty: not written there
    int key = -1;               // its place in the MessagePack array; -1: not written there
    bool alone = false;         // in JSON the object is this member alone
    uint32_t offset = 0;
    const Type* type = nullptr;

    void* In(void* object) const { return static_cast<char*>(object) + offset; }
    const void* In(const void* object) const { return static_cast<const char*>(object) + offset; }
};

/// Successive keys of the MessagePack array that are read and written in one go: numbers of one type that
/// also lie side by side in the object, or keys without a member. All other members have a stretch each.
/// Enumerations of 4 bytes count as ints.
struct Stretch {
    const Type* type = nullptr;  // null: no member
    uint32_t offset = 0;
    uint16_t count = 1;
    Kind kind{};
};

/// An operation that data can name: a click handler, an event of an animation.
struct Operation {
    std::string_view name;
    void (*call)(void* object) = nullptr;
    void (*callWithNumber)(void* object, int argument) = nullptr;
    void (*callWithText)(void* object, std::string_view argument) = nullptr;
    uint32_t offset = 0;  // where the declaring class lies in the object

    void Call(void* object) const { call(static_cast<char*>(object) + offset); }
    void Call(void* object, int argument) const {
        callWithNumber(static_cast<char*>(object) + offset, argument);
    }
    void Call(void* object, std::string_view argument) const {
        callWithText(static_cast<char*>(object) + offset, argument);
    }
};

/// One widget of a screen, as its component sees it: what a member refers to, what code finds by a name, or
/// the button of an operation. Plain screens are built from these.
struct ScreenElement {
    std::string_view name;       // the member's, or that by which code finds the widget
    std::string_view operation;  // what runs when the player uses it...
    std::string_view text;       // ...and its argument, if it isn't the widget's new value
    int number = kNone;
    int field = -1;  // the member's place among the fields
    const Type* type =
        nullptr;              // a reference, or a list or record of some; null for the button of an operation
    std::string_view parent;  // the element that holds this one
    std::string_view caption;
    const Description& (*rows)() = nullptr;  // the component of each row below it
    int count = 0;                           // of a list
    bool button = false;
    bool hidden = false;  // starts switched off
    bool outside = false;

    static constexpr int kNone = -1 << 31;
};

/// Everything others want to know about a class, said once by DESCRIBE in its own source file. The codecs,
/// the copy, the comparison, table rows, designer assets and plain dialogs are loops over this.
class Description {
public:
    struct Class {
        std::string_view name;
        const std::type_info* typeInfo;
        const Type* type;   // as a member held by value
        void* (*create)();  // null for an abstract class
        void (*destroy)(void*);
        Object* (*asObject)(void*);  // null for plain records
        /// The class's own assignment; null for classes that have none.
        void (*assign)(void* to, const void* from) = nullptr;
        bool isAsset = false;
        const ComponentClass* component = nullptr;
    };
    struct Base {
        const Description& (*description)() = nullptr;
        uint32_t offset = 0;
    };

    Description(const Class& type, const Base& base, std::vector<Field> fields,
                std::vector<Operation> operations, std::vector<ScreenElement> elements);

    std::string_view Name() const { return class_.name; }
    const std::type_info& TypeInfo() const { return *class_.typeInfo; }
    const Type& AsType() const { return *class_.type; }
    const Description* Parent() const { return parent_; }
    bool IsA(const Description& other) const;

    /// All fields, those of the base classes first.
    std::span<const Field> Fields() const { return fields_; }
    const Field* Find(std::string_view name) const;
    /// Finds a field by its name in JSON, also in another case, or by its key as a decimal number.
    const Field* FindJson(std::string_view jsonName) const;
    /// The member that stands for the whole object in JSON (see Line::Alone); null for normal classes.
    const Field* Alone() const { return alone_ < 0 ? nullptr : &fields_[alone_]; }
    /// The content of the MessagePack array, and its length.
    std::span<const Stretch> Stretches() const { return stretches_; }
    size_t KeyCount() const { return keyCount_; }
    const Field* FindKey(int key) const;
    const Operation* FindOperation(std::string_view name) const;
    std::span<const Operation> Operations() const { return operations_; }
    /// The widgets that a screen has for this component.
    std::span<const ScreenElement> Elements() const { return elements_; }

    bool IsAbstract() const { return !class_.create; }
    bool IsObject() const { return class_.asObject; }
    bool IsAsset() const { return class_.isAsset; }
    void* Create() const { return class_.create(); }
    void Destroy(void* object) const { class_.destroy(object); }
    bool CanAssign() const { return class_.assign; }
    void Assign(void* to, const void* from) const { class_.assign(to, from); }
    Object* AsObject(void* object) const { return class_.asObject ? class_.asObject(object) : nullptr; }

    /// How scene objects make and call components of this class; null when it is something else.
    const ComponentClass* AsComponent() const { return class_.component; }

    /// The class of a name or of a C++ type; null when none is described.
    static const Description* Of(std::string_view name);
    static const Description* Of(const std::type_info& type);
    static std::span<const Description* const> All();

private:
    Class class_;
    const Description* parent_ = nullptr;
    std::vector<Field> fields_;
    int alone_ = -1;
    std::vector<Stretch> stretches_;
    size_t keyCount_ = 0;
    std::vector<Operation> operations_;
    std::vector<ScreenElement> elements_;
};

}  // namespace talvenor
