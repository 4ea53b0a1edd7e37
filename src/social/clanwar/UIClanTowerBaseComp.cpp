#include "social/clanwar/UIClanTowerBaseComp.h"

#include <fmt/core.h>

#include <algorithm>

#include "data/Me.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "model/config/ConfigClan.h"
#include "model/social/ClanPlayer.h"
#include "model/social/ClanTypes.h"
#include "model/social/ClanWar.h"
#include "social/clanwar/UIClanTowerInfoComp.h"
#include "social/clanwar/WarTower.h"

namespace talvenor {

DESCRIBE(UIClanTowerBaseComp, MEMBERS(txtTowerName, txtMemberAssigned, hpBar, yourBaseGO, imgIconTower),
         Operation<&Self::OnClickedShowTower>().Button());

void UIClanTowerBaseComp::LoadUI(const Ref<UIClanTowerInfoComp>& info, const ClanWar& war, int tower,
                                 bool isOpponent) {
    towerInfo = info;
    towerId = tower;
    isOpponent_ = isOpponent;
    const bool isBattle = ConfigClanWar::GetCurrentPhase() == ClanWarPhase::BATTLE;
    int left = 0, most = 0;
    bool isMine = false;
    for (const ClanWar::Base& base : war.listTowerDefenseStatus.Get(tower)) {
        if (!base || !base->memberAssigned) continue;
        left += std::max(base->conquestPoint, 0);
        most += base->maxConquestPoint;
        isMine |= !isOpponent && base->memberAssigned->playFabId == Me().PlayerId;
    }
    hpBar->Owner().SetActive(isBattle);
    hpBar->SetValue(static_cast<float>(left) / static_cast<float>(most));
    Owner().Get<Image>()->SetPicture(isOpponent ? "door_demon_free" : "door_castle_free");
    imgIconTower->SetPicture(WarTower::PictureOf(tower, isOpponent, isBattle && left <= 0));
    yourBaseGO->SetActive(isMine && !isBattle);
    txtTowerName->SetText(WarTower::NameOf(tower, isOpponent));

    const ClanTowerConfig* config = ConfigClanWar::GetTowerBase(tower);
    const int alive = war.CountDefenseBaseAlive(tower);
    const int all = isBattle ? war.CountMemberAssignedInTower(tower) : config ? config->maxBase : 0;
    const char* color = isBattle || alive > 1 ? "#ffffff" : "#ff7200";
    txtMemberAssigned->SetText(fmt::format("<color={}>{}</color>/{}", color, alive, all));
}

void UIClanTowerBaseComp::OnClickedShowTower() {
    if (towerInfo && towerId) towerInfo->OpenTower(towerId, isOpponent_);
}

}  // namespace talvenor
