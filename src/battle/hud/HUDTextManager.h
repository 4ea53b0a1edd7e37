#pragma once

#include <string_view>

#include "battle/values/DamageType.h"
#include "engine/math/Vector.h"
#include "engine/scene/Component.h"

namespace talvenor {

struct ResultDamaged;

ENUM(HUDTextType, int, NORMAL_DAMAGE = 1, HEAL = 5, ABSORB = 6, STATUS = 8)

/// The texts that rise over a fight. A battle without a display has none: `instance` is empty then.
class HUDTextManager : public Component {
public:
    static inline Ref<HUDTextManager> instance;

    void OnCreated() override { instance = this; }

    /// What the display shows; see battle/presentation.
    virtual void SpawnHUDText(HUDTextType type, std::string_view text, Vector3 position) = 0;
    virtual void SpawnHUD(const ResultDamaged& result, Vector3 position) = 0;
    virtual void SpawnDamaged(DamageType type, std::string_view text, Vector3 position, bool critical) = 0;

    /// A translated status term, such as "UI_IMMUNE", over a unit.
    static void ShowStatus(std::string_view term, Vector3 position);
};

}  // namespace talvenor
