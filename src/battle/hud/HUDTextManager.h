#pragma once

#include <deque>
#include <string>
#include <string_view>

#include "battle/values/DamageType.h"
#include "engine/draw/Drawable.h"
#include "engine/math/Vector.h"

namespace talvenor {

struct ResultDamaged;

ENUM(HUDTextType, int, NORMAL_DAMAGE = 1, HEAL = 5, ABSORB = 6, STATUS = 8)

/// The texts that rise over a fight. A battle without a display has none: `instance` is empty then.
class HUDTextManager : public Drawable {
public:
    static inline Ref<HUDTextManager> instance;

    void SpawnHUDText(HUDTextType type, std::string_view text, Vector3 position);
    /// What a hit did; nothing when it took no HP and wasn't blocked.
    void SpawnHUD(const ResultDamaged& result, Vector3 position);
    void SpawnDamaged(DamageType type, std::string_view text, Vector3 position, bool critical);
    /// A translated status term, such as "UI_IMMUNE", over a unit.
    static void ShowStatus(std::string_view term, Vector3 position);
    void DespawnAll() { texts_.clear(); }

    void OnCreated() override;
    void OnDestroyed() override;
    void OnFrame() override;
    bool IsOnScreen() const override { return true; }
    void Draw(Painter& painter, const Camera* camera) override;

private:
    struct Rising {
        std::string text;
        Vector3 position;
        Color color;
        float size;
        Vector2 offset;
        float age = 0;
    };
    void Add(std::string_view text, Vector3 position, Color color, float size, bool isWord = false);
    std::deque<Rising> texts_;
};

}  // namespace talvenor
