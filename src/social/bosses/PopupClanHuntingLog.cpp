#include "social/bosses/PopupClanHuntingLog.h"

#include "battle/presentation/PopupBattleStatistics.h"
#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "model/battle/BossBattleLog.h"
#include "model/battle/GameMode.h"
#include "model/battle/PFBattleLogInfo.h"
#include "model/social/ClanTypes.h"
#include "social/profile/PopupProfile.h"
#include "ui/UIManager.h"
#include "ui/widgets/AvatarSlotComp.h"

namespace talvenor {

DESCRIBE(UIClanHuntingLogComp, Extends<PlayerRow>(), MEMBERS(txtDmgDealt),
         Operation<&Self::OnClickedBattleStatistic>());
DESCRIBE(PopupClanHuntingLog, Extends<UIDialog>(),
         Member<&Self::pnlContent>().Rows<UIClanHuntingLogComp>());

void UIClanHuntingLogComp::LoadUI(std::shared_ptr<ClanBattleLog> log, ClanBossType boss) {
    log_ = std::move(log);
    bossType_ = boss;
    Show(PublicPlayer::Of(*log_));
    Avatar->OnClick = [this] { PopupProfile::ShowOf(Shown(), Visit()); };
    txtDmgDealt->SetText(Translate("UI_NAMED", Translate("UI_DAMAGE"), log_->totalDealDamage));
}

void UIClanHuntingLogComp::OnClickedBattleStatistic() {
    if (!log_) return;
    auto battle = std::make_shared<PFBattleLogInfo>();
    battle->battleId = log_->battleId;
    battle->opponentName = Translate("UI_" + std::string(ToString(bossType_)));
    battle->playerStatistics = log_->playerStatistics;
    battle->opponentStatistics = log_->opponentStatistics;
    OpenDialog<PopupBattleStatistics>({.gameMode = bossType_ == ClanBossType::KING_OF_LIGHT
                                                       ? GameMode::CLAN_BOSS_KOL
                                                       : GameMode::CLAN_BOSS_QOD,
                                       .battleLog = battle,
                                       .playerName = std::string(Shown().ShownName())});
}

void PopupClanHuntingLog::Shown() {
    if (useMockupData)
        for (int i = 0; i < 5; ++i) param_.battleLogs.push_back(std::make_shared<ClanBattleLog>());
    Rows(pnlContent, param_.battleLogs.size(),
         [&](int i, UIClanHuntingLogComp& row) { row.LoadUI(param_.battleLogs[i], param_.bossType); });
}
}  // namespace talvenor
