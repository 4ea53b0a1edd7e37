#pragma once

#include <functional>

#include "engine/scene/SceneObject.h"
#include "engine/ui/TouchHandlers.h"
#include "model/data/ItemInstance.h"
#include "net/api/RequestSender.h"

namespace talvenor {

class Button;
class ClientDataPlayer;
class Label;
class LevelUpHeroComp;
struct ConfigHeroRecord;
struct HeroLevelUpRequest;

/// The data of OnRealLevelUpHero.
struct HeroLevelUpOutcome {
    bool isSuccess = false;
    int fromLevel = 0, uptoLevel = 0;
    int errorCode = -1;
};

/// Tells the panel when the level-up button is pressed and released.
class LevelUpButton : public Component, public PressHandler {
public:
    Ref<LevelUpHeroComp> panel;

    void OnPointerDown(const PointerEvent&) override;
    void OnPointerUp(const PointerEvent&) override;
};

/// Shows what a hero's next level costs, and has the button to take it. While the button is held, it adds
/// level after level. In the end, all these levels are requested together.
class LevelUpHeroComp : public Component {
public:
    Ref<SceneObject> requirements, fxButtonLevelUp;
    Ref<Label> txtRequireGold, txtRequireHeroExp, txtRequireHeroEssence, txtLevelUpOtherRequire;
    Ref<Button> btnLevelUp, btnStrengthenBlessing, btnQuickLevelUp;
    Ref<Label> txt_max_quick_level_up;

    /// Also used by the page around it: as long as an answer is awaited, the page stays with its hero.
    RequestSender ask{this};

    void Show(bool shown) { Owner().SetActive(shown); }
    /// Shows the price of the level after `clientSideLevel`. With -1, the hero's current level is used.
    void RenderViewLevelUpRequirements(const ItemRef& hero, int clientSideLevel = -1,
                                       bool isTrialHero = false);
    /// Offers to take many levels at once, if that is possible.
    void ShowQuickLevelUp(bool shown);
    void RequestLevelUpHero(const Text& heroInstanceId, int currentLevel, int uptoLevel,
                            std::function<void(bool)> done = {});

    void BeginHold();
    void EndHold();
    void OnBtnQuickLevelUpClick();
    void OnClickedStrengthenBlessing();

    void OnCreated() override;
    void OnEnabled() override;
    void OnFrame() override;
    /// Drops the levels of a hold that isn't finished, since none of them was requested.
    void OnDisabled() override { isHeld_ = false, taken_ = 0; }

private:
    void OnBalanceChanged();
    void DisableLevelUp(const std::string& reason);
    std::string ReasonAgainst(int level) const;
    void ShowPrices(int level);
    bool CanLevelUp(int target) const;
    bool NeedsEssence(int target) const;
    void TakeNextLevel();
    void ShowErrorMessage(int target) const;
    int HighestQuickLevel() const;
    void FindQuickLevel();
    int Owned(std::string_view resource) const;
    void AskBeforeLevel(int target, bool isQuick);

    ItemRef hero_;
    const ConfigHeroRecord* config_ = nullptr;
    bool isHeld_ = false;
    float heldFor_ = 0;
    int level_ = 0;       // the hero's level when the hold began
    int taken_ = 0;       // levels shown since then, which the server hasn't granted yet
    int quickLevel_ = 0;  // 0: no levels can be taken at once
};

}  // namespace talvenor
