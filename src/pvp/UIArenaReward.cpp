#include "pvp/UIArenaReward.h"

#include <algorithm>

#include "data/Me.h"
#include "data/PFDataManager.h"
#include "engine/describe/Describe.h"
#include "engine/text/Strings.h"
#include "engine/text/Translate.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "foundation/UtcTime.h"
#include "model/config/ConfigArena.h"
#include "model/config/GameConfigManager.h"
#include "model/rules/GameFormula.h"
#include "ui/widgets/CountTimerComp.h"

namespace talvenor {

DESCRIBE(ArenaRewardComp, MEMBERS(img_rank, txtRank, txtDailyReward, txtSeasonReward, txtMedalDailyReward));
DESCRIBE(UIArenaReward,
         MEMBERS(txtCurrentRank, txtPlayerDailyReward, txtPlayerSeasonReward, txtPlayerGloriusMedal,
                 txtTimeDailyReward, txtTimeSeasonReward), Member<&Self::content>().Rows<ArenaRewardComp>());

/// Shows the number of medals, but only to players who have the pass.
static void ShowMedals(Label& label, int medals) {
    label.Owner().SetActive(Me().Data.HasGloriusPass());
    label.SetText(std::to_string(medals));
}

void ArenaRewardComp::LoadUI(const ConfigArenaRewardRecord& record) {
    constexpr const char* kBadges[] = {"medal_gold", "medal_silver", "medal_bronze", "icon_arena"};
    const bool isSinglePlace = record.desc.find('_') == record.desc.npos;
    img_rank->Owner().SetActive(isSinglePlace);
    if (isSinglePlace) img_rank->SetPicture(kBadges[std::clamp(record.id, 0, 3)]);
    txtRank->SetText(ReplaceAll(record.desc, "_", " - "));
    txtDailyReward->SetText(std::to_string(record.gemDailyReward));
    txtSeasonReward->SetText(std::to_string(record.gemSeasonReward));
    ShowMedals(*txtMedalDailyReward, record.medalDailyReward);
}

void UIArenaReward::LoadUI() {
    const auto& records = GameConfigManager::configArenaReward->Records();
    Rows(content, records.size(), [&](int i, ArenaRewardComp& row) { row.LoadUI(*records[i]); });
    LoadPlayerReward();
    const DateTime now = UtcTime::Now();
    const auto count = [&](const Ref<CountTimerComp>& timer, DateTime end) {
        timer->Init(
            now, end, [=] { timer->Say(Translate("UI_REFRESHING")); }, "UI_RECEIVE_IN");
    };
    count(txtTimeDailyReward, now.AddDays(1).Date());
    count(txtTimeSeasonReward, GameFormula::GetNextDateResetSeasonArena(now));
}

void UIArenaReward::LoadPlayerReward() {
    const int rank = PFDataManager::Instance().ArenaRank + 1;
    const auto* record = rank > 0 ? GameConfigManager::configArenaReward->GetConfigByRank(rank) : nullptr;
    if (!record) {
        for (const Ref<Label>& label : {txtCurrentRank, txtPlayerDailyReward, txtPlayerSeasonReward})
            label->SetText("N/A");
        return txtPlayerGloriusMedal->Owner().SetActive(false);
    }
    txtCurrentRank->SetText(std::to_string(rank));
    txtPlayerDailyReward->SetText(std::to_string(record->gemDailyReward));
    txtPlayerSeasonReward->SetText(std::to_string(record->gemSeasonReward));
    ShowMedals(*txtPlayerGloriusMedal, record->medalDailyReward);
}

}  // namespace talvenor
