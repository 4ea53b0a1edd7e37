#include "social/clanwar/UIClanWarLog.h"

#include <fmt/core.h>

#include <algorithm>
#include <utility>
#include <vector>

#include "engine/core/Log.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Markup.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Toggle.h"
#include "model/config/ConfigClan.h"
#include "model/net/messages/ClanWarMessages.h"
#include "model/social/ClanPlayer.h"
#include "model/social/MasterClan.h"
#include "social/clan/ClientClanManager.h"
#include "social/clanwar/UIClanWarLogComp.h"
#include "social/clanwar/WarTower.h"
#include "social/profile/PopupProfile.h"
#include "ui/widgets/AvatarSlotComp.h"
#include "ui/widgets/EmptyNote.h"
#include "ui/widgets/PublicPlayer.h"

namespace talvenor {

DESCRIBE(UIClanWarLogMemberStatusComp,
         MEMBERS(Avatar, txtMemberName, txtConquestStatus, txtWinAttack, txtLoseAttack, txtWinDefend,
                 txtLoseDefend, sliderConquest));
DESCRIBE(UIClanWarLogTower, MEMBERS(txtTowerName),
         Member<&Self::members>().Rows<UIClanWarLogMemberStatusComp>());
DESCRIBE(UIClanWarLog, MEMBERS(ToggleMembers, ToggleFights, pnlMemberStatus, pnlWarLog),
         Member<&Self::contentMemberStatus>().Rows<UIClanWarLogTower>(),
         Member<&Self::contentWarLog>().Rows<UIClanWarLogComp>(), Operation<&Self::OnChangeToggle>());

using Manager = ClientClanManager;

void UIClanWarLog::OnEnabled() { OnChangeToggle(); }

void UIClanWarLog::OnChangeToggle() {
    pnlMemberStatus->SetActive(ToggleMembers->IsOn());
    pnlWarLog->SetActive(ToggleFights->IsOn());
    if (ToggleMembers->IsOn()) LoadUILogMember();
    if (ToggleFights->IsOn()) LoadUIWarLog();
}

void UIClanWarLog::LoadUILogMember() {
    EmptyNote::SetKnown(contentMemberStatus, false);
    const auto show = [this](ClanWarGetLogMemberStatusResponse& answer) {
        EmptyNote::SetKnown(contentMemberStatus, true);
        ShowMembers(answer.data);
    };
    Manager::RequestGetLogMemberStatus({Visit(), show});
}

void UIClanWarLog::LoadUIWarLog() {
    constexpr int kAllTowers = 0;
    EmptyNote::SetKnown(contentWarLog, false);
    const auto show = [this](ClanWarGetWarLogResponse& answer) {
        EmptyNote::SetKnown(contentWarLog, true);
        Rows(contentWarLog, answer.data.size(),
             [&](int i, UIClanWarLogComp& row) { row.LoadUI(answer.data[i]); });
    };
    Manager::RequestGetWarLog(kAllTowers, {Visit(), show});
}

/// Lists the members by tower. If the answer leaves one out, at least his base is shown.
void UIClanWarLog::ShowMembers(const Statuses& known) {
    std::vector<std::pair<int, Statuses>> towers;
    const auto war = Manager::myClan && !known.empty() ? Manager::myClan->clanWar : nullptr;
    for (const ClanTowerConfig& config : ConfigClanWar::ClanTowerConfig()) {
        Statuses members = kEmpty;
        if (!war) break;
        for (const ClanWar::Base& base : war->listTowerDefenseStatus.Get(config.tower)) {
            if (!base || !base->memberAssigned || base->memberAssigned->playFabId.empty()) continue;
            const auto status = std::ranges::find_if(known, [&](const auto& one) {
                return one && one->tower == config.tower && one->defBase == base->id;
            });
            members.push_back(status != known.end()
                                  ? *status
                                  : std::make_shared<ClanWarMemberStatus>(
                                        ClanWarMemberStatus{.tower = config.tower,
                                                            .defBase = base->id,
                                                            .memberAssigned = base->memberAssigned,
                                                            .conquestPoint = base->conquestPoint,
                                                            .maxConquestPoint = base->maxConquestPoint}));
        }
        if (!members.empty()) towers.emplace_back(config.tower, members);
    }
    Rows(contentMemberStatus, towers.size(), [&](int i, UIClanWarLogTower& tower) {
        const auto& [number, members] = towers[i];
        tower.txtTowerName->SetText(WarTower::NameOf(number, false));
        Rows(tower.members, members.size(),
             [&](int j, UIClanWarLogMemberStatusComp& row) { row.LoadUI(*members[j]); });
    });
}

void UIClanWarLogMemberStatusComp::LoadUI(const ClanWarMemberStatus& status) {
    if (!status.memberAssigned) return LogError("Member not assigned");
    const ClanPlayer& member = *status.memberAssigned;
    const PublicPlayer shown = PublicPlayer::Of(member);
    Avatar->Render(shown);
    Avatar->OnClick = [this, shown] { PopupProfile::ShowOf(shown, Visit(), {PopupProfile::Tab::Info}); };
    txtMemberName->SetText(EscapeMarkup(shown.ShownName()));
    txtConquestStatus->SetText(fmt::format("{}/{}", status.conquestPoint, status.maxConquestPoint));
    sliderConquest->SetValue(status.maxConquestPoint > 0 ? static_cast<float>(status.conquestPoint) /
                                                               static_cast<float>(status.maxConquestPoint)
                                                         : 0);
    txtWinAttack->SetText(std::to_string(status.numWinAtk));
    txtLoseAttack->SetText(std::to_string(status.numLoseAtk));
    txtWinDefend->SetText(std::to_string(status.numWinDef));
    txtLoseDefend->SetText(std::to_string(status.numLoseDef));
}

}  // namespace talvenor
