#include "engine/describe/Description.h"

#include <algorithm>
#include <charconv>
#include <cstdio>
#include <cstdlib>
#include <typeinfo>
#include <unordered_map>

#include "engine/describe/Describe.h"
#include "engine/text/Strings.h"
#include "engine/values/FindBy.h"

namespace talvenor {
namespace {

using Getter = const Description& (*)();

/// Returns the getters of all described classes. Static objects add them, in any order.
std::vector<Getter>& Getters() {
    static std::vector<Getter> getters;
    return getters;
}

struct Registry {
    std::vector<const Description*> all;
    std::unordered_map<std::string_view, const Description*> byName;
    std::unordered_map<const std::type_info*, const Description*> byType;  // each type has one type_info

    Registry() {
        for (Getter getter : Getters()) {
            const Description& description = getter();
            all.push_back(&description);
            byType.emplace(&description.TypeInfo(), &description);
            if (!byName.emplace(description.Name(), &description).second) {
                std::fprintf(stderr, "two classes are described under the name %.*s\n",
                             static_cast<int>(description.Name().size()), description.Name().data());
                std::abort();
            }
        }
    }
};

const Registry& TheRegistry() {
    static const Registry registry;
    return registry;
}

}  // namespace

Description::Description(const Class& type, const Base& base, std::vector<Field> fields,
                         std::vector<Operation> operations, std::vector<ScreenElement> elements)
    : class_(type) {
    if (base.description) {
        parent_ = &base.description();
        fields_.assign(parent_->fields_.begin(), parent_->fields_.end());
        operations_ = parent_->operations_;
        for (Field& field : fields_) field.offset += base.offset;
        for (Operation& operation : operations_) operation.offset += base.offset;
        elements_ = parent_->elements_;
    }
    for (ScreenElement& element : elements)
        if (element.field >= 0) element.field += static_cast<int>(fields_.size());
    fields_.insert(fields_.end(), fields.begin(), fields.end());
    operations_.insert(operations_.end(), operations.begin(), operations.end());
    elements_.insert(elements_.end(), elements.begin(), elements.end());
    for (size_t i = 0; i < fields_.size(); ++i) {
        keyCount_ = std::max<size_t>(keyCount_, fields_[i].key + 1);
        if (fields_[i].alone) onlyJsonMember_ = static_cast<int>(i);
    }
    for (size_t key = 0; key < keyCount_; ++key) {
        Stretch next;
        if (const Field* field = FindKey(static_cast<int>(key))) {
            next = {field->type, field->offset, 1, field->type->kind};
            if (next.kind == Kind::Enum && field->type->size == 4) next.kind = Kind::Int32;
        }
        Stretch* last = stretches_.empty() ? nullptr : &stretches_.back();
        bool joins = last && !last->type == !next.type &&
                     (!next.type || (last->kind == next.kind && next.kind < Kind::Enum &&
                                     next.offset == last->offset + last->count * next.type->size));
        if (joins)
            ++last->count;
        else
            stretches_.push_back(next);
    }
}

bool Description::IsA(const Description& other) const {
    for (const Description* d = this; d; d = d->parent_)
        if (d == &other) return true;
    return false;
}

const Field* Description::Find(std::string_view name) const { return FindBy(fields_, &Field::name, name); }

const Field* Description::FindKey(int key) const {
    return key < 0 ? nullptr : FindBy(fields_, &Field::key, key);
}

const Field* Description::FindJson(std::string_view jsonName) const {
    if (jsonName.empty()) return nullptr;
    if (const Field* field = FindBy(fields_, &Field::jsonName, jsonName)) return field;
    int key = 0;
    auto [end, error] = std::from_chars(jsonName.data(), jsonName.data() + jsonName.size(), key);
    if (error == std::errc() && end == jsonName.data() + jsonName.size())
        if (const Field* field = FindKey(key); field && !field->jsonName.empty()) return field;
    auto at =
        std::ranges::find_if(fields_, [&](const Field& f) { return EqualsIgnoreCase(f.jsonName, jsonName); });
    return at == fields_.end() ? nullptr : &*at;
}

const Operation* Description::FindOperation(std::string_view name) const {
    auto at = std::find_if(operations_.rbegin(), operations_.rend(),  // a class's own before its base's
                           [&](const Operation& operation) { return operation.name == name; });
    return at == operations_.rend() ? nullptr : &*at;
}

const Description* Description::Of(std::string_view name) {
    auto at = TheRegistry().byName.find(name);
    return at == TheRegistry().byName.end() ? nullptr : at->second;
}

const Description* Description::Of(const std::type_info& type) {
    auto at = TheRegistry().byType.find(&type);
    return at == TheRegistry().byType.end() ? nullptr : at->second;
}

std::span<const Description* const> Description::All() { return TheRegistry().all; }

detail::Registration::Registration(const Description& (*description)()) { Getters().push_back(description); }

const Description& detail::MakeDescription(const Description::Class& type, std::span<const Line> lines) {
    // Calculates a member's offset with the address of an object that doesn't exist. Its memory is never
    // accessed.
    auto offset = [](const Line& line) {
        char* nowhere = reinterpret_cast<char*>(1 << 16);
        return static_cast<uint32_t>(static_cast<char*>(line.locate(nowhere)) - nowhere);
    };
    // "... [with auto Pointer = &talvenor::GiftPack::claimDate]" -> "claimDate"
    auto name = [](std::string_view source) {
        source.remove_prefix(source.find("Pointer = ") + 10);
        source = source.substr(0, source.find_first_of(";]"));
        source.remove_prefix(source.rfind("::") + 2);
        return source.substr(0, source.find(')'));
    };

    Description::Base base;
    std::vector<Field> fields;
    std::vector<Operation> operations;
    std::vector<ScreenElement> elements;
    for (const Line& line : lines) {
        ScreenElement element = line.element;
        if (line.operation) {
            element.operation = name(line.operation);
            if (std::ranges::find(operations, element.operation, &Operation::name) == operations.end())
                operations.push_back(
                    {element.operation, line.calls.plain, line.calls.withNumber, line.calls.withText});
        }
        switch (line.what) {
            case Line::What::Field: {
                Field field;
                field.name = name(line.pointer);
                if (line.inJson) field.jsonName = line.jsonName ? line.jsonName : field.name;
                field.key = line.key;
                field.offset = offset(line);
                field.type = line.type;
                field.alone = line.alone;
                element.name = field.name;
                element.field = static_cast<int>(fields.size());
                element.type = line.type;
                fields.push_back(field);
                if (type.asObject && line.type->kind >= Kind::Record) elements.push_back(element);
                break;
            }
            case Line::What::Child:
                element.type = line.type;
                elements.push_back(element);
                break;
            case Line::What::Operation:
                element.name = element.operation;
                if (element.button) elements.push_back(element);
                break;
            case Line::What::Base:
                base = {line.base, offset(line)};
                break;
        }
    }
    // Never freed, because it is needed until the program ends.
    return *new Description(type, base, std::move(fields), std::move(operations), std::move(elements));
}

}  // namespace talvenor
