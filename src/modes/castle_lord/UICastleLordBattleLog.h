#pragma once

#include "model/battle/BattleLogs.h"
#include "modes/castle_lord/CastlePanel.h"

namespace talvenor {

/// The sieges of a castle, and the rounds of the one that is chosen.
class UICastleLordBattleLog : public CastlePanel {
public:
    Ref<SceneObject> pnlContent, pnlRecords;

    void LoadLogs(const List<MatchLog>& sieges);

private:
    void ShowSiege(const MatchLog& siege);
};

}  // namespace talvenor
