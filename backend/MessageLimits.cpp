#include "MessageLimits.h"

#include <string_view>

#include "engine/describe/Description.h"
#include "engine/describe/Enum.h"
#include "engine/describe/Raw.h"
#include "model/battle/BattleStatisticsHeroData.h"

namespace talvenor::backend {
namespace {

constexpr size_t kMaxTextBytes = 2000;     // in bytes: reviews are the longest
constexpr size_t kMaxElements = 1000;      // of a list, such as mails that are claimed together
constexpr size_t kMaxFightersInLog = 30;   // of one side, with summoned ones

bool IsText(std::string_view text) { return text.size() <= kMaxTextBytes; }

bool IsKnownEnumValue(const Type& type, const void* value) {
    int64_t number = 0;
    WithInteger(type, [&]<class T>(T) { number = Load<T>(value); });
    return number == 0 || !type.names().NameOf(number).empty();
}

}  // namespace

bool IsWithinLimits(const Type& type, const void* value) {
    switch (type.kind) {
        case Kind::Text:
            return IsText(*static_cast<const Text*>(value));
        case Kind::String:
            return IsText(*static_cast<const std::string*>(value));
        case Kind::Enum:
            return !type.names || IsKnownEnumValue(type, value);
        case Kind::Record:
            for (const Field& field : type.description().Fields())
                if (!IsWithinLimits(*field.type, field.In(value))) return false;
            return true;
        case Kind::Shared:
            return type.container->isNull(value) ||
                   IsWithinLimits(type.description().AsType(), type.container->First(value));
        case Kind::Optional:
        case Kind::List:
        case Kind::Map:
        case Kind::Grid: {
            const size_t count = type.container->size(value);
            if (count > kMaxElements) return false;
            if (type.element->kind == Kind::Shared && count > kMaxFightersInLog &&
                &type.element->description() == &DescriptionOf<BattleStatisticsHeroData>())
                return false;
            for (size_t i = 0; i < count; ++i) {
                if (type.key && type.key->kind == Kind::Text &&
                    !IsWithinLimits(*type.key, type.container->keyAt(value, i)))
                    return false;
                if (!IsWithinLimits(*type.element, type.container->at(value, i))) return false;
            }
            return true;
        }
        default:
            return true;
    }
}

}  // namespace talvenor::backend
