#pragma once

#include <functional>
#include <string_view>

#include "engine/scene/SceneObject.h"
#include "engine/values/List.h"

namespace talvenor {

class Button;
class Label;
struct BattleStatisticsHeroData;
struct PFBattleLogInfo;

/// One battle of a match: who fought, and who won. The button opens the statistics.
class UITournamentRecordComp : public Component {
public:
    Ref<Label> txt_round, txt_player_name, txt_enemy_name;
    Ref<SceneObject> pnl_playerFormation, pnl_oppFormation;
    Ref<Button> btnRecord;

    /// Shows a battle. `level` is the level of all heroes, in matches where they don't have their own.
    void LoadData(int round, const std::shared_ptr<PFBattleLogInfo>& log, std::string_view playerName,
                  int level = 0);
    void OnStatisticClick();

    std::function<void()> OnClick;  // if set, called instead of opening the statistics

private:
    using Heroes = List<std::shared_ptr<BattleStatisticsHeroData>>;
    static void ShowHeroes(const Ref<SceneObject>& team, const Heroes& heroes, bool isWon, int level);

    std::shared_ptr<PFBattleLogInfo> log_;
    int round_ = 0;
};

}  // namespace talvenor
