#include "social/clanwar/UIClanWarInfoLeague.h"

#include <fmt/core.h>

#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "model/config/ConfigClan.h"
#include "model/social/MasterClan.h"
#include "social/clan/ClientClanManager.h"

namespace talvenor {

DESCRIBE(UIClanWarLeagueRow, MEMBERS(txt_League, txt_CP, txt_rewardRatio));
DESCRIBE(UIClanWarInfoLeague, Member<&Self::contentLeague>().Rows<UIClanWarLeagueRow>(),
         MEMBERS(myClanLeague));

void UIClanWarLeagueRow::LoadUI(int leagueId, int conquestPoint, float rewardRatio) {
    txt_League->SetText(Translate("UI_LEAGUE_" + std::to_string(leagueId)));
    txt_CP->SetText(std::to_string(conquestPoint));
    txt_rewardRatio->SetText(fmt::format("x{}", rewardRatio));
}

void UIClanWarInfoLeague::OnCreated() {
    const auto& leagues = ConfigClanWar::ClanWarLeagueConfig();
    Rows(contentLeague, leagues.size(),
         [&](int i, UIClanWarLeagueRow& row) {
             row.LoadUI(leagues[i].leagueId, leagues[i].conquestPoint, leagues[i].rewardRatio);
         },
         {.reversed = true});
}

void UIClanWarInfoLeague::OnEnabled() {
    const auto& clan = ClientClanManager::myClan;
    const int points = clan && clan->clanWar ? clan->clanWar->totalConquestPoint : 0;
    if (const auto* league = ConfigClanWar::GetLeagueByConquestPoint(points))
        myClanLeague->LoadUI(league->leagueId, points, league->rewardRatio);
}

}  // namespace talvenor
