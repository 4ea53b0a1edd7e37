#pragma once

#include <memory>
#include <optional>

#include "battle/GamePhase.h"
#include "battle/hud/HealthBarFadeComponent.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Drawable.h"

namespace talvenor {

class BaseCharacter;
class FlatFigure;
struct ShieldComp;

/// The bar over a unit, with its HP, shields and fury, and with its level, race and division while a team is
/// set up. Has an object of its own, which may be destroyed before or after the unit's. A battle without a
/// display has no bars.
class HPBarController : public Drawable {
public:
    bool canUpdate = false;  // follows its unit
    float Recoverable = 0;   // HP that the unit may get back, as a share of its maximum
    Ref<BaseCharacter> characterOwner;
    HealthBarFadeComponent HealthBarFade;

    /// Binds a unit, and shows the bar as the phase of the battle needs it.
    void Subscribe(const Ref<BaseCharacter>& unit);
    void Unsubscribe();
    void Init(const Ref<BaseCharacter>& unit, const std::shared_ptr<ShieldComp>& shields);
    void SetActiveByGamePhase(GamePhase phase);
    void ActiveHPBar(bool active) { isHpShown_ = active; }
    void ActiveTextLevel(bool active) { isLevelShown_ = active; }
    void UpdatePosition();
    /// Returns how high the unit reaches on the screen, in units of the world at its feet.
    float Top();
    void Show();
    void Hide();
    void ResetHPBar();

    void OnCreated() override;
    void OnDestroyed() override;
    void OnLateFrame() override;
    bool IsOnScreen() const override { return true; }
    void Draw(Painter& painter, const Camera* camera) override;

private:
    bool IsBoss() const;
    void OnPreparePhase();
    void OnBattlePhase();
    void OnCurrentHPChange(const Ref<BaseCharacter>& unit, int previous, int current);
    void PaintHp(Painter& painter, Rect bar) const;
    void PaintLevel(Painter& painter, Vector2 middle) const;

    std::shared_ptr<ShieldComp> shields_;
    std::optional<ScreenPoint> spot_;  // of the unit's feet on the screen
    Ref<FlatFigure> figure_;
    bool isHpShown_ = false, isLevelShown_ = false;
};

}  // namespace talvenor
