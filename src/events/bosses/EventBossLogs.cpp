#include "events/bosses/EventBossLogs.h"

#include <string>

#include "battle/presentation/PopupBattleStatistics.h"
#include "data/Me.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Translate.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "model/battle/BossBattleLog.h"
#include "model/battle/PFBattleLogInfo.h"
#include "model/events/EventBoss.h"
#include "model/net/messages/BossMessages.h"
#include "net/api/RequestSender.h"
#include "ui/UIManager.h"
#include "ui/widgets/EmptyNote.h"

namespace talvenor {

DESCRIBE(EventBossLogRow, Extends<PlayerRow>(), MEMBERS(txtGot), Operation<&Self::OnClickedStatistic>());
DESCRIBE(EventBossLogs, Extends<OverPanel>(), Member<&Self::pnlContent>().Rows<EventBossLogRow>());

void EventBossLogRow::LoadUI(GameMode boss, std::shared_ptr<BossBattleLog> log, int itemGot) {
    boss_ = boss;
    log_ = std::move(log);
    PlayerRow::Show(PublicPlayer::Of(*log_));
    txtGot->SetText(std::to_string(itemGot));
}

void EventBossLogRow::OnClickedStatistic() {
    if (!log_) return;
    auto battle = std::make_shared<PFBattleLogInfo>(
        PFBattleLogInfo{.battleId = log_->battleId,
                        .opponentName = Translate(EventBoss::Of(boss_).name),
                        .isPlayerWin = boss_ == GameMode::WORLD_BOSS,  // doesn't depend on the real result
                        .playerStatistics = log_->playerStatistics,
                        .opponentStatistics = log_->opponentStatistics,
                        .gameMode = boss_});
    OpenDialog<PopupBattleStatistics>(
        {.gameMode = boss_, .battleLog = battle, .playerName = std::string(Shown().ShownName())});
}

template <class Request>
void EventBossLogs::Fetch() {
    AskOnce(Visit(), Request{.server = Me().Statistic.Server}, [this](typename Request::Answer& answer) {
        SetKnown(true);
        auto logs = answer.battleLogs;
        std::erase(logs, nullptr);
        Rows(pnlContent, logs.size(),
             [&](int i, EventBossLogRow& row) { row.LoadUI(boss, logs[i], logs[i]->itemGot); });
    });
}

void EventBossLogs::SetKnown(bool isKnown) {
    isKnown_ = isKnown;
    pnlContent->SetActive(isKnown);
    EmptyNote::SetKnown(pnlContent, isKnown);
}

void EventBossLogs::Show() {
    Open();
    if (isKnown_) return;
    if (boss == GameMode::WORLD_BOSS) return Fetch<WorldBossGetBattleLogRequest>();
    if (boss == GameMode::LUNAR_BOSS) return Fetch<LunarBossGetBattleLogRequest>();
    Fetch<NagaBossGetBattleLogRequest>();
}

}  // namespace talvenor
