#include "modes/trail/UITrailAscensionLogComp.h"

#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Rows.h"
#include "model/battle/PFBattleLogInfo.h"
#include "model/net/messages/LeaderboardMessages.h"
#include "modes/trail/UIPlayerHelpItemComp.h"
#include "net/api/RequestSender.h"

namespace talvenor {

DESCRIBE(UITrailAscensionLogComp, Extends<OverPanel>(),
         Member<&Self::logContent>().Rows<UIPlayerHelpItemComp>());

void UITrailAscensionLogComp::Fetch(int floor) {
    AskOnce(this, GetTrailAscensionLogCacheRequest{.floor = floor},
            [this, floor](GetTrailAscensionLogCacheResponse& answer) { LoadUI(answer.battleLogs, floor); });
}

static constexpr int kOnlyTab = 1;  // log entries have a bit for each tab that shows them

void UITrailAscensionLogComp::LoadUI(List<std::shared_ptr<PFBattleLogInfo>> logs, int floor) {
    std::erase_if(logs, [](const auto& log) { return !log || !(log->revenge & kOnlyTab); });
    Open();
    Rows(logContent, logs.size(), [&](int i, UIPlayerHelpItemComp& row) { row.LoadUI(logs[i], floor); });
}

}  // namespace talvenor
