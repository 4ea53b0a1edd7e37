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
    bool alone = false;         // JSON stores only this member, not the whole object
    uint32_t offset = 0;
    const Type* type = nullptr;

    void* In(void* object) const { return static_cast<char*>(object) + offset; }
    const void* In(const void* object) const { return static_cast<const char*>(object) + offset; }
};

/// A range of MessagePack keys that is read and written in one go: numbers or bools of one type that are also
/// neighbours in the object's memory, or keys without a member. Every other member has a stretch of its own.
/// Enumerations of 4 bytes count as ints.
struct Stretch {
    const Type* type = nullptr;  // null: these keys have no member
    uint32_t offset = 0;
    uint16_t count = 1;
    Kind kind{};
};

/// A member function that content can call by name, such as a click handler or an event of an animation.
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

/// A widget of a screen: one that a member of the component refers to, or one without a member, such as a
/// button that only calls an operation. Plain screens are built from these.
struct ScreenElement {
    std::string_view name;       // that of the member, the child or the operation
    std::string_view operation;  // what runs when the player uses the widget...
    std::string_view text;       // ...and its argument, if it isn't the widget's new value
    int number = kNone;
    int field = -1;              // the member's place among the fields
    const Type* type = nullptr;  // null for a button without a member
    std::string_view parent;     // the element that holds this one
    std::string_view caption;
    const Description& (*rows)() = nullptr;  // the component of each row in it
    int count = 0;                           // the number of elements, for a list
    bool button = false;
    bool hidden = false;  // inactive at first
    bool outside = false;

    static constexpr int kNone = -1 << 31;
};

/// Describes a class for code that works with any class. DESCRIBE creates it in the class's own source file.
/// Codecs, copies, comparisons, table rows, assets of designers and plain dialogs are loops over it.
class Description {
public:
    struct Class {
        std::string_view name;
        const std::type_info* typeInfo;
        const Type* type;   // type of members that hold the class by value
        void* (*create)();  // null if there is no default constructor
        void (*destroy)(void*);
        Object* (*asObject)(void*);  // null for plain records
        /// The class's own assignment. Null for components, and for classes that have none.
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

    /// Returns all fields, those of the base classes first.
    std::span<const Field> Fields() const { return fields_; }
    const Field* Find(std::string_view name) const;
    /// Finds a field by its name in JSON, also in another case, or by its key as a decimal number.
    const Field* FindJson(std::string_view jsonName) const;
    /// Returns the member that JSON stores instead of the whole object (see Line::OnlyJsonMember), or null
    /// for normal classes.
    const Field* OnlyJsonMember() const { return onlyJsonMember_ < 0 ? nullptr : &fields_[onlyJsonMember_]; }
    /// Return the content of the MessagePack array, and its length.
    std::span<const Stretch> Stretches() const { return stretches_; }
    size_t KeyCount() const { return keyCount_; }
    const Field* FindKey(int key) const;
    const Operation* FindOperation(std::string_view name) const;
    std::span<const Operation> Operations() const { return operations_; }
    /// Returns what a plain screen of this component is built from.
    std::span<const ScreenElement> Elements() const { return elements_; }

    bool IsAbstract() const { return !class_.create; }
    bool IsObject() const { return class_.asObject; }
    bool IsAsset() const { return class_.isAsset; }
    void* Create() const { return class_.create(); }
    void Destroy(void* object) const { class_.destroy(object); }
    bool CanAssign() const { return class_.assign; }
    void Assign(void* to, const void* from) const { class_.assign(to, from); }
    Object* AsObject(void* object) const { return class_.asObject ? class_.asObject(object) : nullptr; }

    /// Returns how scene objects create and call components of this class, or null if the class is not a
    /// component.
    const ComponentClass* AsComponent() const { return class_.component; }

    /// Finds the description of a class by its name or C++ type. Returns null if the class is not described.
    static const Description* Of(std::string_view name);
    static const Description* Of(const std::type_info& type);
    static std::span<const Description* const> All();

private:
    Class class_;
    const Description* parent_ = nullptr;
    std::vector<Field> fields_;
    int onlyJsonMember_ = -1;
    std::vector<Stretch> stretches_;
    size_t keyCount_ = 0;
    std::vector<Operation> operations_;
    std::vector<ScreenElement> elements_;
};

}  // namespace talvenor
