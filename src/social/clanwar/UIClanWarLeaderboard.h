#pragma once

#include "engine/scene/Component.h"

namespace talvenor {

class Label;
class Toggle;
class UILeaderboardComp;
struct ClanWarResult;

/// How the clans stand in the war: in this season, fight by fight, and in those that are over.
class UIClanWarLeaderboard : public Component {
public:
    Ref<Toggle> ToggleSeason, ToggleFights, ToggleFame;
    Ref<SceneObject> pnlLeaderboard, pnlWarResult, pnlHallOfFame;
    Ref<SceneObject> contentLeaderboard, contentWarResult, contentHallOfFame;
    Ref<Label> txtSeasonLeaderboard, txtSeasonWarResult;
    Ref<UILeaderboardComp> myClanLeaderboard;  // stays in sight

    void OnChangeToggle();
    void OnEnabled() override;

private:
    void LoadUILeaderboard();
    void LoadUIWarResult();
    void LoadUIHallOfFame();
};

/// A fight that is over.
class UIClanWarResultComp : public Component {
public:
    Ref<UILeaderboardComp> playerComp, opponentComp;
    Ref<Label> txtBattleResult;

    void LoadUI(const ClanWarResult& fight);
};

}  // namespace talvenor
