#pragma once

#include <span>
#include <string_view>
#include <typeinfo>
#include <vector>

#include "engine/describe/Type.h"

namespace talvenor {

/// One member of a described class.
struct Field {
    std::string_view name;      // as in the code
    std::string_view jsonName;  // as in stored texts; empty: not written there
    int key = -1;               // its place in the MessagePack array; -1: not written there
    uint32_t offset = 0;
    const Type* type = nullptr;

    // What the designer of a screen binds to it; read by the builder of plain dialogs.
    std::string_view parent;  // the member whose widget holds this one
    std::string_view child;   // a child that code looks for by this name
    std::string_view caption;
    void (*click)(void* owner) = nullptr;
    const Description& (*rows)() = nullptr;  // the component of each row below this widget
    int count = 0;                           // how many elements a list gets
    bool hidden = false;                     // starts switched off
    bool outside = false;                    // points at something that is not part of this screen

    void* In(void* object) const { return static_cast<char*>(object) + offset; }
    const void* In(const void* object) const { return static_cast<const char*>(object) + offset; }
};

/// An operation that data can name: a click handler, an event of an animation.
struct Operation {
    std::string_view name;
    void (*call)(void* object) = nullptr;
    void (*callWithNumber)(void* object, int argument) = nullptr;
    void (*callWithText)(void* object, std::string_view argument) = nullptr;
    bool button = false;  // a plain dialog shows a button for it
    uint32_t offset = 0;  // where the declaring class lies in the object

    void Call(void* object) const { call(static_cast<char*>(object) + offset); }
    void Call(void* object, int argument) const {
        callWithNumber(static_cast<char*>(object) + offset, argument);
    }
    void Call(void* object, std::string_view argument) const {
        callWithText(static_cast<char*>(object) + offset, argument);
    }
};

/// Everything others want to know about a class, said once by DESCRIBE in its own source file. The codecs,
/// the copy, the comparison, table rows, designer assets and plain dialogs are loops over this.
class Description {
public:
    struct Class {
        std::string_view name;
        const std::type_info* type;
        uint32_t size;
        void* (*create)();  // null for an abstract class
        void (*destroy)(void*);
        Object* (*asObject)(void*);  // null for plain records
    };
    struct Base {
        const Description& (*description)() = nullptr;
        uint32_t offset = 0;
    };

    Description(const Class& type, const Base& base, std::vector<Field> fields,
                std::vector<Operation> operations);

    std::string_view Name() const { return class_.name; }
    const std::type_info& TypeInfo() const { return *class_.type; }
    uint32_t Size() const { return class_.size; }
    const Description* Parent() const { return parent_; }
    bool IsA(const Description& other) const;

    /// All fields, those of the base classes first.
    std::span<const Field> Fields() const { return fields_; }
    const Field* Find(std::string_view name) const;
    /// By the name in stored texts; a decimal key serves as well.
    const Field* FindJson(std::string_view jsonName) const;
    /// The MessagePack array: members by key, null where a key is missing.
    std::span<const Field* const> ByKey() const { return byKey_; }
    const Operation* FindOperation(std::string_view name) const;
    std::span<const Operation> Operations() const { return operations_; }

    bool IsAbstract() const { return !class_.create; }
    void* Create() const { return class_.create(); }
    void Destroy(void* object) const { class_.destroy(object); }
    Object* AsObject(void* object) const { return class_.asObject ? class_.asObject(object) : nullptr; }

    /// The class of a name or of a C++ type; null when none is described.
    static const Description* Of(std::string_view name);
    static const Description* Of(const std::type_info& type);
    static std::span<const Description* const> All();

private:
    Class class_;
    const Description* parent_ = nullptr;
    std::vector<Field> fields_;
    std::vector<const Field*> byKey_;
    std::vector<Operation> operations_;
};

}  // namespace talvenor
