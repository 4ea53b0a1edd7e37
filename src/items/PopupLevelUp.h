#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "model/items/GiftPack.h"
#include "ui/UIDialog.h"

namespace talvenor {

class ItemGrid;
struct StepOwner;

struct PopupLevelUpParam {
    enum class LevelUpType : int { PlayerLevel, BountyLevel, Clan, StrengthendBlessing, ElderTree };

    GiftPack giftPack;  // for the account's new level; its tag is the old level
    LevelUpType type{};
    int newLevelStrengthen = 0;      // steps of the blessing
    int oldLevel = 0, newLevel = 0;  // of the elder tree; `newLevel` also of a clan
};

/// Celebrates a new level: the account's, the bounty board's, the clan's, the blessing's or the elder tree's.
/// It can't be closed at first, so that nobody closes it by accident.
class PopupLevelUp : public DialogWith<PopupLevelUpParam> {
public:
    using LevelUpType = PopupLevelUpParam::LevelUpType;

    Ref<SceneObject> decor;
    Ref<ItemGrid> itemGrid;
    Ref<Label> txt_lvl_old, txt_lvl_new;
    Ref<SceneObject> PanelBountyLevelUp, pnl_new_quest;
    Ref<Label> txt_bounty_lvl_old, txt_bounty_lvl_new;
    Ref<SceneObject> pnlClanLevelUp, pnlClanComp;
    Ref<Label> txtNewlyAppoint;
    Ref<SceneObject> pnlSBLevelUp, pnlSBComp;
    Ref<SceneObject> pnlElderTree;
    Ref<Label> txtOldTreeLevel, txtNewTreeLevel, txtElderSPReceived;
    Text sprPowerRating = "Icons/power", colorVanila = "#fff2c5";

    /// Opens the dialog when the player has closed the reward that he gets at the same time, if any. It comes
    /// even if he has left the page by then, but not during a battle.
    static void OpenAfterReward(StepOwner page, const PopupLevelUpParam& level);

    void Shown() override;
    void CloseDialog() override;
    void OnBackgroundClick() { CloseDialog(); }

private:
    void Setup(LevelUpType type);
    void ShowPlayerLevel();
    void ShowBountyLevel();
    void ShowClanLevel();
    void ShowBlessing();
    void ShowElderTree();

    double startShowAt_ = 0;
};

}  // namespace talvenor
