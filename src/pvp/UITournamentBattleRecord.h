#pragma once

#include "engine/scene/SceneObject.h"
#include "model/battle/BattleLogs.h"

namespace talvenor {

class Label;
class UIPlayerInfoComp;

/// A match of the tournament: both players, and its three battles.
class UITournamentBattleRecord : public Component {
public:
    Ref<Label> txt_result;
    Ref<UIPlayerInfoComp> me, opp;
    Ref<SceneObject> pnl_records;

    void LoadData(const MatchLog& match);
};

}  // namespace talvenor
