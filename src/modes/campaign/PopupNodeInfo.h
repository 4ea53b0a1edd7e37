#pragma once

#include "ui/UIDialog.h"

namespace talvenor {

class Button;
class FriendsHere;
class ItemGrid;
class Label;
struct ConfigCampaignChapterRecord;

struct PopupNodeInfoParam {
    const ConfigCampaignChapterRecord* conf = nullptr;
};

/// Who waits at a stage of the campaign, and what it brings to win.
class PopupNodeInfo : public DialogWith<PopupNodeInfoParam> {
public:
    Ref<Label> txtStage;
    Ref<SceneObject> enemyContent;
    Ref<SceneObject> pnlTeams;  // of a stage with several teams of enemies
    Ref<ItemGrid> rewardContent;
    Ref<FriendsHere> friends;  // who stand there
    Ref<Button> btnBattle;     // unless it is won already

    void OnClickedBattle();

    void Shown() override;

private:
    void ShowTeam(int team);
    void ShowReward();

    const ConfigCampaignChapterRecord* conf_ = nullptr;
    int team_ = 0;  // that will be fought first
};

}  // namespace talvenor
