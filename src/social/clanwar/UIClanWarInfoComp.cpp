#include "social/clanwar/UIClanWarInfoComp.h"

#include <fmt/core.h>

#include <algorithm>

#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Markup.h"
#include "engine/text/Translate.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "model/config/ConfigClan.h"
#include "model/social/ClanTypes.h"
#include "model/social/ClanWar.h"
#include "model/social/SharedClanInfo.h"
#include "social/clan/ClanBadge.h"

namespace talvenor {

DESCRIBE(UIClanWarInfoComp,
         MEMBERS(txtClanName, txtLevel, txtConquestPoint, txtTotalWarTicket, txtTowerStatus, sliderStatus,
                 imgClanBadge, pnlBattle));

void UIClanWarInfoComp::LoadUI(const SharedClanInfo& clan, const ClanWar* war) {
    ShowClan(clan.name, clan.level, clan.badge);
    ShowWar(war);
}
void UIClanWarInfoComp::LoadUI(const ClanOpponent& clan) {
    ShowClan(clan.name, clan.level, clan.badge);
    ShowWar(clan.clanWar.get());
}

void UIClanWarInfoComp::ShowClan(const Text& name, int level, int badge) {
    txtClanName->SetText(EscapeMarkup(name));
    txtLevel->SetText(Translate("UI_LEVEL_COMPACT") + std::to_string(level));
    ClanBadge::Show(*imgClanBadge, badge);
}

void UIClanWarInfoComp::ShowWar(const ClanWar* war) {
    constexpr int kMaxTickets = 250;
    const bool isBattle = war && ConfigClanWar::GetCurrentPhase() == ClanWarPhase::BATTLE;
    pnlBattle->SetActive(isBattle);
    if (!isBattle) return;
    txtConquestPoint->SetText(std::to_string(war->conquestPoint));
    txtTotalWarTicket->SetText(fmt::format(
        "{}/{}", std::clamp(war->totalWarTicket - war->ticketUsed, 0, kMaxTickets), war->totalWarTicket));
    const int alive = war->CountTowerBaseAlive(), all = war->CountMemberAssigned();
    txtTowerStatus->SetText(fmt::format("{}/{}", alive, all));
    sliderStatus->SetValue(static_cast<float>(alive) / static_cast<float>(all));
}

}  // namespace talvenor
