#pragma once

#include <deque>
#include <string>
#include <string_view>
#include <vector>

#include "battle/values/DamageType.h"
#include "engine/draw/Drawable.h"
#include "engine/math/Rect.h"

namespace talvenor {

class CCharacter;
class HPBarController;
class SceneObject;
struct ResultDamaged;

/// What a text is about, which decides how it moves.
ENUM(HUDTextType, int, NONE, NORMAL_DAMAGE, CRITICAL_DAMAGE, MAGIC_DAMAGE, TRUE_DAME, HEAL, ABSORB,
     CONVERSATION, STATUS)

/// The texts that show over units for a moment, and age with the steps of the battle. HP that a unit loses in
/// quick succession add up to one number, and so do HP that it gets back. A battle without a display has no
/// `instance`, and the functions that show a text do nothing.
class HUDTextManager : public Drawable {
public:
    static inline Ref<HUDTextManager> instance;

    static void SpawnHUDText(HUDTextType type, std::string_view text, Vector3 position);
    /// Shows what a hit did; nothing if it did no damage and wasn't blocked.
    static void SpawnHUD(const ResultDamaged& result, Vector3 position);
    static void SpawnDamaged(DamageType type, std::string_view text, Vector3 position, bool critical);
    /// Shows damage in varying sizes.
    static void SpawnHudSkillDamaged(DamageType type, std::string_view text, Vector3 position, bool critical);
    /// Shows a translated status, such as "UI_IMMUNE", over a unit that still fights.
    static void ShowStatus(std::string_view term, CCharacter& unit);
    /// Shows a speech bubble that stays over its speaker.
    static void SpawnConversation(std::string_view term, const Ref<SceneObject>& targetAnchor);
    void DespawnAll() { texts_.clear(); }

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    bool IsOnScreen() const override { return true; }
    void Draw(Painter& painter, const Camera* camera) override;

private:
    struct Rising {
        HUDTextType type{};
        std::string text;
        Vector3 position{0};  // of the unit's feet
        Color color;
        float size = 0;
        float higher = -1;         // how far it has made room for others; -1 until it is drawn
        int64_t sum = 0;           // the HP so far, if the text is a number
        bool isSmall = false;      // the unit hardly feels it
        int began = 0;             // steps since that number began
        int age = 0;               // steps
        Ref<SceneObject> anchor;   // the unit that it follows
        Ref<HPBarController> bar;  // of that unit; the text is above it
    };
    static void SpawnDamage(DamageType type, std::string_view text, Vector3 position, bool critical,
                            float size);
    static void Add(Rising text);
    void DoUpdate(float deltaTime);

    std::deque<Rising> texts_;
    std::vector<Rect> taken_;  // the places of the texts that are already drawn
};

}  // namespace talvenor
