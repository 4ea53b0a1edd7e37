#pragma once

#include "engine/scene/Component.h"

namespace talvenor {

class CountTimerComp;
class Label;
class Message;

/// The menu's page with the ways to play beside the campaign, and how far the player has come in them.
class UIFortressTab : public Component {
public:
    Ref<Label> txtFloor, txt_arena_rank, txtTournamentRank;
    Ref<SceneObject> dungeonNotiComp;  // a new run waits
    Ref<CountTimerComp> dailyChallengeTimerComp;

    void OnShowTowerUI();
    void OnShowBountyUI();
    void OnShowDungeonUI();
    void OnShowColosseumUI();
    void OnShowDailyChallengeUI();
    void OnShowMatrixStageInfo();

    void OnCreated() override;
    void OnEnabled() override;

private:
    void Show();
    void OnClosePopupSetupTeam(const Message& message);
};

}  // namespace talvenor
