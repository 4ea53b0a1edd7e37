#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/values/List.h"
#include "items/ItemDetail.h"
#include "model/battle/GameMode.h"
#include "ui/UIDialog.h"

namespace talvenor {

class Button;
class EnemyPlaces;
class ItemGrid;
class Label;
struct BattleHeroInfo;
struct PFDungeonNode;

struct PopupAdvanceBattleParam {
    GameMode gameMode = GameMode::DUNGEON;
    std::string title;  // translated
    std::shared_ptr<GiftPack> giftPack;
    List<std::shared_ptr<BattleHeroInfo>> listEnemies = kEmpty;  // if empty, the enemies of the node
    std::function<void()> OnClickedButtonAdvance;                // for dialogs that derive from this one
    std::shared_ptr<PFDungeonNode> nodeInfo;
    bool isLeftNode = false;
};

/// Shows the enemies at a node of the dungeon, and the rewards for beating them. From here, the player goes
/// on to set up the team. Other dialogs derive from this one.
class PopupAdvanceBattle : public DialogWith<PopupAdvanceBattleParam> {
public:
    Ref<Label> txtTitle, txtEnemyPower, txtTitleReward;
    Ref<Button> btnAdvance;  // chooses the way, or goes on to the fight
    Ref<EnemyPlaces> enemyContent;
    Ref<ItemGrid> itemGrid;

    void Shown() override;
    void OnClickedAdvance() { DoHandleAdvanceBattle(); }

protected:
    virtual void LoadParameter();
    /// Completes the rewards for the mode, and sets the texts.
    virtual void LoadGameModeInfo(ItemDetails& rewards);
    virtual void LoadEnemyFormation();
    virtual void DoHandleAdvanceBattle();

private:
    bool IsMysteryBoss() const;
    void ChooseNode();
    void SetUpTeam(const List<std::shared_ptr<BattleHeroInfo>>& enemies);
    bool advanceAlready_ = false;  // no way is left to choose, so the button leads to the fight
};

}  // namespace talvenor
