#pragma once

#include <memory>

#include "engine/scene/Component.h"
#include "engine/values/List.h"
#include "engine/values/Map.h"

namespace talvenor {

class Label;
class Toggle;
class UILeaderboardComp;
struct ClanLeaderboard;
struct ClanWarResult;

/// How the clans stand in this season's war, the fights of the player's clan, and the best clans of the past.
class UIClanWarLeaderboard : public Component {
public:
    Ref<Toggle> ToggleSeason, ToggleFights, ToggleFame;
    Ref<SceneObject> pnlLeaderboard, pnlWarResult, pnlHallOfFame;
    Ref<SceneObject> contentLeaderboard, contentWarResult, contentHallOfFame;
    Ref<Label> txtSeasonLeaderboard, txtSeasonWarResult;
    Ref<UILeaderboardComp> myClanLeaderboard;  // stays in sight

    void OnChangeToggle();
    void OnEnabled() override;

    using Clans = List<std::shared_ptr<ClanLeaderboard>>;
    void ShowClans(const Clans& clans);
    void ShowSeasons(const Map<int, Clans>& seasons);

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
