#pragma once

#include "engine/describe/Description.h"
#include "engine/describe/Raw.h"
#include "engine/describe/TypeOf.h"

namespace talvenor {

/// Fills an object with test data: with numbers and texts that differ, and elements for its lists and maps.
class Filler {
public:
    void Fill(const Type& type, void* value) {
        ++next_;
        switch (type.kind) {
            case Kind::Bool:
                return Store(value, next_ % 2 == 0);
            case Kind::Float:
                return Store(value, next_ + 0.1f);
            case Kind::Double:
                return Store(value, next_ + 0.1);
            case Kind::Text:
                *static_cast<Text*>(value) = "text " + std::to_string(next_);
                return;
            case Kind::String:
                *static_cast<std::string*>(value) = "string " + std::to_string(next_);
                return;
            case Kind::DateTime:
                return Store(value, DateTime::FromUnixSeconds(next_) + TimeSpan{next_});
            case Kind::Record:
                return FillMembers(type.description(), value);
            case Kind::Shared:
            case Kind::Optional:
                if (depth_ > kMaxDepth) return type.container->setNull(value);
                type.container->resize(value, 1);
                return type.element ? Fill(*type.element, type.container->at(value, 0))
                                    : FillMembers(type.description(), type.container->at(value, 0));
            case Kind::List:
                // Lists of records stay empty at some depth, because reading a list drops its nulls.
                if (!type.container->resize(value, IsTooDeep(*type.element) ? 0 : 2))
                    type.container->setNull(value);
                return FillElements(type, value);
            case Kind::Grid:
                type.container->reshape(value, 1, 2);
                return FillElements(type, value);
            case Kind::Map:
                type.container->resize(value, 0);
                for (int i = IsTooDeep(*type.element) ? 2 : 0; i < 2; ++i) {
                    Text text;
                    int64_t number = 0;
                    void* key = type.key->kind == Kind::Text ? static_cast<void*>(&text) : &number;
                    Fill(*type.key, key);
                    Fill(*type.element, type.container->valueOf(value, key));
                }
                return;
            case Kind::Ref:
                metReference = true;
                return;
            default:
                if (const Type* list = AsList(type)) return Fill(*list, value);
                WithInteger(type, [&]<class T>(T) { Store(value, static_cast<T>(next_)); });
        }
    }

    bool metReference = false;  // a reference is no data, and can't be filled

private:
    static constexpr int kMaxDepth = 3;
    bool IsTooDeep(const Type& element) const { return element.kind == Kind::Shared && depth_ > kMaxDepth; }

    void FillElements(const Type& type, void* list) {
        for (size_t i = 0; i < type.container->size(list); ++i)
            Fill(*type.element, type.container->at(list, i));
    }
    void FillMembers(const Description& type, void* object) {
        ++depth_;
        for (const Field& field : type.Fields()) Fill(*field.type, field.In(object));
        --depth_;
    }

    int next_ = 0, depth_ = 0;
};

}  // namespace talvenor
