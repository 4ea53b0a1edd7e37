#include "battle/flow/FormationStore.h"

#include <algorithm>

#include "battle/BattleMode.h"
#include "battle/BattleSetup.h"

namespace talvenor {

static FormationRef NewFormation() { return std::make_shared<Formation>(kEmpty); }

FormationStore& FormationStore::Instance() {
    static FormationStore store;
    return store;
}

FormationStore::FormationStore() { std::ranges::generate(listPlayerSubFormation, NewFormation); }

FormationRef& FormationStore::Kept(Formations& formations, int number) {
    FormationRef& formation = formations[number];
    if (!formation) formation = NewFormation();
    return formation;
}

FormationRef* FormationStore::Find(BattleSetup& param) {
    const auto team = BattleMode::Of(param.gameMode).team;
    return team ? team(*this, param) : &Kept(param.teams, param.team);
}

FormationRef FormationStore::GetListFormationByGameMode(const BattleSetup& param) {
    if (param.gameMode == GameMode::CASTLE_LORD)
        return GetCastleLordFormation(param.isDefTeam, param.idxCastleFormation, param.castleId,
                                      param.isSubDefTeam);
    if (param.gameMode == GameMode::NONE && !param.subFormation) return NewFormation();
    if (const auto team = BattleMode::Of(param.gameMode).team) return *team(*this, param);
    return param.teams.Get(param.team, NewFormation());
}

void FormationStore::SaveHeroSetupForGameMode(BattleSetup& param, int idx, const HeroBoardInfo& info) {
    (**Find(param))[idx] = info;
}

void FormationStore::SaveHeroSetupForGameMode(BattleSetup& param, const FormationRef& list) {
    *Find(param) = list;
}

FormationRef FormationStore::GetCastleLordFormation(bool isDefTeam, int idxFormation, int castleId,
                                                    bool isSubDefTeam) const {
    const auto& castles = isSubDefTeam ? castleLordSubDef : castleLordDefense;
    const Formations* formations = isDefTeam ? castles.Find(castleId) : &castleLordAttack;
    const FormationRef* formation = formations ? formations->Find(idxFormation) : nullptr;
    return formation && *formation ? *formation : NewFormation();
}

}  // namespace talvenor
