#pragma once

#include <functional>

#include "engine/core/Ref.h"
#include "model/heroes/EClass.h"
#include "model/heroes/ERace.h"

namespace talvenor {

class SceneObject;
struct ConfigHeroRecord;

/// Rows of buttons that narrow a list of heroes to a race or a class. A second tap takes the choice back.
struct HeroFilters {
    /// Shows the races of heroes, or only those that `isOffered` allows.
    static void ShowRaces(const Ref<SceneObject>& holder, ERace& chosen, const std::function<void()>& changed,
                          const std::function<bool(ERace)>& isOffered = {});
    static void ShowClasses(const Ref<SceneObject>& holder, EClass& chosen,
                            const std::function<void()>& changed);
    /// Shows both, but a race and a class can't be chosen together: each choice takes the other one back.
    static void ShowEither(const Ref<SceneObject>& raceHolder, ERace& race,
                           const Ref<SceneObject>& classHolder, EClass& clazz,
                           const std::function<void()>& changed,
                           const std::function<bool(ERace)>& isOffered = {});
    /// Returns true if this is the hero's first race or class. Always returns true for `None`.
    static bool Matches(const ConfigHeroRecord& hero, ERace race);
    static bool Matches(const ConfigHeroRecord& hero, EClass clazz);
};

}  // namespace talvenor
