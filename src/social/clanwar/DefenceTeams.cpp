#include "social/clanwar/DefenceTeams.h"

#include <utility>

#include "engine/core/Log.h"
#include "model/battle/BattleHeroInfo.h"
#include "model/config/ConfigClan.h"
#include "model/rules/GameFormula.h"
#include "model/social/ClanPlayer.h"
#include "model/social/MasterClan.h"
#include "social/clan/ClientClanManager.h"
#include "ui/widgets/PublicPlayer.h"

namespace talvenor {

using Manager = ClientClanManager;

static ClanWar::Base Find(int tower, int defBase) {
    const auto war = Manager::myClan ? Manager::myClan->clanWar : nullptr;
    return war ? war->GetOwnTowerDefenseBase(tower, defBase) : nullptr;
}
static Text HolderOf(const ClanWar::Base& base) {
    return base && base->memberAssigned ? base->memberAssigned->playFabId : Text();
}

PublicPlayer DefenceTeams::DefenderOf(const ClanTowerDefenseBasePlayer& base) {
    PublicPlayer player = base.memberAssigned ? PublicPlayer::Of(*base.memberAssigned) : PublicPlayer{};
    player.status.reset();
    int power = 0;
    for (const auto& hero : base.listHeroes)
        if (hero) power += GameFormula::GetHeroPowerRating(*hero);
    player.power = power;
    return player;
}

List<ClanWar::Base> DefenceTeams::FreeBases(int tower) {
    List<ClanWar::Base> bases = kEmpty;
    const ClanTowerConfig* config = ConfigClanWar::GetTowerBase(tower);
    for (int id = 1; config && id <= config->maxBase; ++id) {
        bases.push_back(std::make_shared<ClanTowerDefenseBasePlayer>());
        bases.back()->id = id;
    }
    ClanWar side;
    side.listTowerDefenseStatus[tower] = bases;
    side.ResetTowerDefenseBase();
    return bases;
}

// --- Changes

void DefenceTeams::Move(int tower, int defBase, int towerTarget, int defBaseTarget,
                        std::function<void()> moved) {
    if (!Manager::myClan || !Manager::myClan->clanWar) return LogError("Clan not found");
    const Text holder = HolderOf(Find(tower, defBase));
    Manager::RequestSwitchBase(tower, defBase, towerTarget, defBaseTarget,
                               [=, moved = std::move(moved)](ClanWarSwitchAssignBaseResponse* answer) {
                                   if (!answer) return;
                                   const ClanWar::Base from = Find(tower, defBase),
                                                       to = Find(towerTarget, defBaseTarget);
                                   if (from && to && HolderOf(from) == holder) {
                                       std::swap(from->memberAssigned, to->memberAssigned);
                                       std::swap(from->listHeroes, to->listHeroes);
                                   }
                                   if (moved) moved();
                               });
}

void DefenceTeams::Withdraw(int tower, int defBase) {
    const Text holder = HolderOf(Find(tower, defBase));
    Manager::RequestWithdraw(tower, defBase, [=](ClanWarWithdrawResponse* answer) {
        const ClanWar::Base base = answer ? Find(tower, defBase) : nullptr;
        if (!base || HolderOf(base) != holder) return;
        base->memberAssigned = nullptr;
        base->listHeroes = nullptr;
    });
}

}  // namespace talvenor
