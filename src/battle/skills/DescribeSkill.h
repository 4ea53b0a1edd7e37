#pragma once

#include "battle/values/SkillValues.h"
#include "engine/describe/Describe.h"

// Include this where skill assets are described. It lets assets store the number types of skills as plain
// numbers.
namespace talvenor {

#define TALVENOR_SKILL_NUMBER(T, K)                                      \
    template <>                                                          \
    struct TypeOf<T> {                                                   \
        static_assert(sizeof(T) == 4);                                   \
        static constexpr Type value{.kind = Kind::K, .size = sizeof(T)}; \
    };
TALVENOR_SKILL_NUMBER(FlatValue, Float)
TALVENOR_SKILL_NUMBER(TimerValue, Float)
TALVENOR_SKILL_NUMBER(CCValue, Float)
TALVENOR_SKILL_NUMBER(HealingValue, Float)
TALVENOR_SKILL_NUMBER(ShieldValue, Float)
TALVENOR_SKILL_NUMBER(StackValue, Int32)
#undef TALVENOR_SKILL_NUMBER

}  // namespace talvenor
