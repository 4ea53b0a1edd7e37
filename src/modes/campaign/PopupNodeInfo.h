#pragma once

#include "ui/UIDialog.h"

namespace talvenor {

class Button;
class EnemyPlaces;
class FriendsHere;
class ItemGrid;
class Label;
struct ConfigCampaignChapterRecord;

struct PopupNodeInfoParam {
    const ConfigCampaignChapterRecord* conf = nullptr;
};

/// The enemies at a stage of the campaign, and the reward for beating them.
class PopupNodeInfo : public DialogWith<PopupNodeInfoParam> {
public:
    Ref<Label> txtStage;
    Ref<EnemyPlaces> enemyContent;
    Ref<SceneObject> pnlTeams;  // of a stage with several teams of enemies
    Ref<ItemGrid> rewardContent;
    Ref<FriendsHere> friends;  // friends who are at this stage
    Ref<Button> btnBattle;     // only at the next stage to win

    void OnClickedBattle();

    void Shown() override;

private:
    void ShowTeam(int team);
    void ShowReward();

    const ConfigCampaignChapterRecord* conf_ = nullptr;
    int team_ = 0;  // the enemy team that is shown
};

}  // namespace talvenor
