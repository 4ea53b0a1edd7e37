#include "social/clanwar/UIClanWarHallOfFameComp.h"

#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "model/social/ClanWar.h"
#include "social/UILeaderboardComp.h"

namespace talvenor {

DESCRIBE(UIClanWarHallOfFameComp, MEMBERS(txtSeason), Member<&Self::content>().Rows<UILeaderboardComp>());

void UIClanWarHallOfFameComp::LoadUI(const List<std::shared_ptr<ClanLeaderboard>>& clans, int season) {
    txtSeason->SetText(Translate("UI_SEASON_NUMBER", season));
    Rows(content, clans.size(),
         [&](int i, UILeaderboardComp& row) { row.LoadDataClanWar(*clans[i], i + 1); });
}

}  // namespace talvenor
