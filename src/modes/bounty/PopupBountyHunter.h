#pragma once

#include <map>
#include <memory>

#include "items/Claim.h"
#include "ui/UIDialog.h"

namespace talvenor {

class Button;
class CountTimerComp;
class Label;
class Slider;
class Toggle;
class UIBountyAssignHero;
struct BountyHunter;
struct BountyQuest;

struct PopupBountyHunterParam {
    enum class BountyType { Normal, Elite };

    BountyType type{};
};

/// The boards of bounties: quests that the player sends heroes on.
class PopupBountyHunter : public DialogWith<PopupBountyHunterParam> {
public:
    using BountyType = PopupBountyHunterParam::BountyType;

    Ref<Toggle> toggleNormal, toggleElite;
    Ref<SceneObject> notifyNormal, notifyElite;
    Ref<SceneObject> bounty_content;
    Ref<Button> btn_refresh;
    Ref<CountTimerComp> txt_refresh;
    Ref<SceneObject> pnl_bottom;  // buttons for all quests at once
    Ref<Button> btnSendAll, btnCollectAll;
    Ref<SceneObject> pnl_eventX2;
    Ref<SceneObject> pnl_auto_assign;
    Ref<Label> txt_auto_assign_desc;
    Ref<UIBountyAssignHero> pnl_assign_hero;

    // The player's bounty level, and the way to the next one.
    Ref<Label> txt_current_bounty;
    Ref<SceneObject> pnl_bounty_level_info;
    Ref<Label> txt_bounty_title, txt_max_bounty_level;
    Ref<SceneObject> pnl_quest, pnl_next, pnl_next_quest, pnl_normal, pnl_elite;
    Ref<Label> txtCompleteNormalQuests, txtCompleteEliteQuests, txt_normal_completed, txt_elite_completed;
    Ref<Slider> normal_bar, elite_bar;

    void OnChangedBoard();
    void OnBountyLevelClicked();
    void OnAssignAllClicked();
    void OnConfirmDepartAllClicked();
    void OnCollectAllClicked();
    void OnButtonRefreshClicked();
    void HidePanels();

    void Init() override;
    void Shown() override;

private:
    int QuestType() const;
    std::shared_ptr<BountyHunter> Bounty() const;
    bool IsVip() const;
    bool CanSendAny() const;
    void ShowBoard();
    void ShowCollectAll();
    void ShowLevel();
    void MarkViewed() const;
    void Collect(int questId);
    void OnAssign(const std::shared_ptr<BountyQuest>& quest);
    void OnDeparted();

    std::map<int, Claim> claims_;  // by quest, so that the player needn't wait between them; 0 is for all
    RequestSender ask_{this};
};

}  // namespace talvenor
