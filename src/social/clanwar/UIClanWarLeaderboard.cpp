#include "social/clanwar/UIClanWarLeaderboard.h"

#include <algorithm>
#include <vector>

#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Translate.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "engine/ui/Theme.h"
#include "engine/ui/Toggle.h"
#include "model/net/messages/ClanWarMessages.h"
#include "model/social/ClanWar.h"
#include "model/social/MasterClan.h"
#include "social/UILeaderboardComp.h"
#include "social/clan/ClientClanManager.h"
#include "social/clanwar/UIClanWarHallOfFameComp.h"
#include "ui/widgets/EmptyNote.h"

namespace talvenor {

DESCRIBE(UIClanWarResultComp, MEMBERS(playerComp, opponentComp, txtBattleResult));
DESCRIBE(UIClanWarLeaderboard,
         MEMBERS(ToggleSeason, ToggleFights, ToggleFame, pnlLeaderboard, pnlWarResult, pnlHallOfFame),
         Member<&Self::contentLeaderboard>().Rows<UILeaderboardComp>(),
         Member<&Self::contentWarResult>().Rows<UIClanWarResultComp>(),
         Member<&Self::contentHallOfFame>().Rows<UIClanWarHallOfFameComp>(),
         MEMBERS(txtSeasonLeaderboard, txtSeasonWarResult, myClanLeaderboard),
         Operation<&Self::OnChangeToggle>());

using Manager = ClientClanManager;

static std::string Season() { return Translate("UI_SEASON_NUMBER", Manager::SeasonClanWar()); }

void UIClanWarLeaderboard::OnEnabled() { OnChangeToggle(); }

void UIClanWarLeaderboard::OnChangeToggle() {
    pnlLeaderboard->SetActive(ToggleSeason->IsOn());
    pnlWarResult->SetActive(ToggleFights->IsOn());
    pnlHallOfFame->SetActive(ToggleFame->IsOn());
    if (ToggleSeason->IsOn()) LoadUILeaderboard();
    if (ToggleFights->IsOn()) LoadUIWarResult();
    if (ToggleFame->IsOn()) LoadUIHallOfFame();
}

void UIClanWarLeaderboard::LoadUILeaderboard() {
    txtSeasonLeaderboard->SetText(Season());
    myClanLeaderboard->Owner().SetActive(false);
    EmptyNote::SetKnown(contentLeaderboard, false);
    const auto show = [this](ClanWarGetLeaderboardResponse& answer) {
        EmptyNote::SetKnown(contentLeaderboard, true);
        ShowClans(answer.data);
    };
    Manager::RequestGetLeaderboard({Visit(), show});
}
void UIClanWarLeaderboard::ShowClans(const Clans& clans) {
    const MasterClan* mine = Manager::myClan.get();
    if (mine) myClanLeaderboard->LoadDataClanWar(mine->ToClanLeaderboard(), "--");
    myClanLeaderboard->Owner().SetActive(mine && !clans.empty());
    Rows(contentLeaderboard, clans.size(), [&](int i, UILeaderboardComp& row) {
        row.LoadDataClanWar(*clans[i], i + 1);
        if (mine && clans[i]->id == mine->sharedInfo->id)
            myClanLeaderboard->LoadDataClanWar(*clans[i], i + 1);
    });
}

void UIClanWarLeaderboard::LoadUIWarResult() {
    txtSeasonWarResult->SetText(Season());
    EmptyNote::SetKnown(contentWarResult, false);
    const auto show = [this](ClanWarGetWarResultResponse& answer) {
        EmptyNote::SetKnown(contentWarResult, true);
        Rows(contentWarResult, answer.data.size(),
             [&](int i, UIClanWarResultComp& row) { row.LoadUI(*answer.data[i]); });
    };
    Manager::RequestGetWarResult({Visit(), show});
}

void UIClanWarLeaderboard::LoadUIHallOfFame() {
    EmptyNote::SetKnown(contentHallOfFame, false);
    const auto show = [this](ClanWarGetHallOfFameResponse& answer) {
        EmptyNote::SetKnown(contentHallOfFame, true);
        ShowSeasons(answer.data);
    };
    Manager::RequestGetHallOfFame({Visit(), show});
}
/// Shows the latest season first.
void UIClanWarLeaderboard::ShowSeasons(const Map<int, Clans>& seasons) {
    std::vector<std::pair<int, Clans>> ordered(seasons.begin(), seasons.end());
    std::ranges::sort(ordered, std::greater(), [](const auto& season) { return season.first; });
    Rows(contentHallOfFame, ordered.size(),
         [&](int i, UIClanWarHallOfFameComp& block) { block.LoadUI(ordered[i].second, ordered[i].first); });
}

void UIClanWarResultComp::LoadUI(const ClanWarResult& fight) {
    if (fight.playerData) playerComp->LoadDataClanWar(*fight.playerData, "");
    if (fight.opponentData) opponentComp->LoadDataClanWar(*fight.opponentData, "");
    const bool isWon = fight.result == BattleResult::WIN, isLost = fight.result == BattleResult::LOSE;
    txtBattleResult->SetText(Translate(isWon    ? "UI_CLAN_WAR_RESULT_VICTORY"
                                       : isLost ? "UI_CLAN_WAR_RESULT_DEFEAT"
                                                : "UI_CLAN_WAR_RESULT_DRAW"));
    txtBattleResult->SetColor(Theme::ColorOf(isWon ? "gold" : isLost ? "missing" : "faint"));
}

}  // namespace talvenor
