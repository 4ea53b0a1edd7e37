#include "modes/castle_lord/UICastleLordReward.h"

#include <string>

#include "data/ClientCastleLordManager.h"
#include "data/PFDataManager.h"
#include "engine/describe/Describe.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "foundation/UtcTime.h"
#include "items/ItemGrid.h"
#include "model/config/ConfigCastleLord.h"
#include "model/config/GameConfigManager.h"
#include "ui/widgets/CountTimerComp.h"

namespace talvenor {

DESCRIBE(UICastleLordRewardComp, MEMBERS(imgRank, txtRank, pnlDailyReward, pnlSeasonReward));
DESCRIBE(UICastleLordReward, Extends<CastlePanel>(),
         Member<&Self::pnlContent>().Rows<UICastleLordRewardComp>(),
         MEMBERS(pnlNotInLeaderboard, pnlMyRankReward, txtDailyClaimIn, txtSeasonClaimIn));

void UICastleLordRewardComp::LoadRank(int rank, const ConfigCastleLordLeaderboardRewardRecord* record) {
    constexpr const char* kMedals[] = {"medal_gold", "medal_silver", "medal_bronze"};
    const bool hasMedal = rank >= 1 && rank <= 3;
    imgRank->Owner().SetActive(hasMedal);
    if (hasMedal) imgRank->SetPicture(kMedals[rank - 1]);
    txtRank->Owner().SetActive(!hasMedal);
    txtRank->SetText(rank < 1 ? "N/A" : std::to_string(rank));
    pnlDailyReward->SetGiftPack(record ? record->GetGiftPackDaily() : GiftPack());
    pnlSeasonReward->SetGiftPack(record ? record->GetGiftPackSeason() : GiftPack());
}

void UICastleLordReward::OnEnabled() {
    const ConfigCastleLordLeaderboardReward& table = *GameConfigManager::ConfigCastleLordLeaderboardReward;
    Rows(pnlContent, table.Records().size(), [&](int i, UICastleLordRewardComp& row) {
        row.LoadRank(table.Records()[i]->rank, table.Records()[i]);
    });
    const int rank = PFDataManager::Instance().CastleLordRank;
    pnlMyRankReward->LoadRank(rank, table.GetConfigByRank(rank));
    pnlNotInLeaderboard->SetActive(rank < 1);
    txtDailyClaimIn->Owner().SetActive(rank > 0);
    const auto& castles = Castles();
    txtSeasonClaimIn->Owner().SetActive(rank > 0 && castles.IsEventRunning());
    if (rank < 1) return;
    ShowDailyCountdown();
    if (castles.IsEventRunning()) txtSeasonClaimIn->Init({}, castles.GetConcludeTime(), {}, "UI_RECEIVE_IN");
}

void UICastleLordReward::ShowDailyCountdown() {
    txtDailyClaimIn->Init(
        {}, UtcTime::Tomorrow(), [this] { ShowDailyCountdown(); }, "UI_RECEIVE_IN");
}

}  // namespace talvenor
