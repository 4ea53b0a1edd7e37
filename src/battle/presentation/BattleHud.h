#pragma once

#include <deque>
#include <string>

#include "battle/hud/HPBarController.h"
#include "battle/hud/HUDTextManager.h"
#include "battle/hud/MainGameUI.h"
#include "engine/draw/Drawable.h"

namespace talvenor {

/// The bar over one unit: HP, shields and fury.
class UnitBar : public HPBarController {
public:
    void Init(const Ref<BaseCharacter>& unit, const std::shared_ptr<ShieldComp>& shields) override;
    void Show() override { isShown_ = canUpdate = true; }
    void Hide() override { isShown_ = canUpdate = false; }
    void ActiveHPBar(bool active) override { isShown_ = active; }
    void Paint(Painter& painter, const Camera& camera) const;

private:
    Ref<BaseCharacter> unit_;
    std::shared_ptr<ShieldComp> shields_;
    bool isShown_ = true;
};

/// Draws what hangs over the fighters: their bars, and the texts that rise from them.
class BattleHud : public MainGameUI {
public:
    void CreateHPBar(const Ref<BaseController>& unit) override;
};

class RisingTexts : public HUDTextManager {
public:
    void SpawnHUDText(HUDTextType type, std::string_view text, Vector3 position) override;
    void SpawnHUD(const ResultDamaged& result, Vector3 position) override;
    void SpawnDamaged(DamageType type, std::string_view text, Vector3 position, bool critical) override;
    void OnFrame() override;
    void Paint(Painter& painter, const Camera& camera) const;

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

/// Puts both on the screen.
class HudPainter : public Drawable {
public:
    bool IsOnScreen() const override { return true; }
    void Draw(Painter& painter, const Camera*) override;
};

}  // namespace talvenor
