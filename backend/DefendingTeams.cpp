#include "DefendingTeams.h"

#include "StoredPlayer.h"
#include "model/battle/GameMode.h"
#include "model/data/ClientDataPlayer.h"
#include "model/data/SyncPlayerDataReceipt.h"
#include "model/data/TeamRecords.h"
#include "model/rules/GameFormula.h"

namespace talvenor::backend {

std::shared_ptr<ClientDataPlayer> DefendingTeams::AsClient(const StoredPlayer& player) {
    auto client = std::make_shared<ClientDataPlayer>(player.id);
    client->Sync(Changes(nullptr, player));
    return client;
}

List<DefendingTeams::Slots> DefendingTeams::Saved(const ClientDataPlayer& player, GameMode mode) {
    const KeyFormation& saved = player.Data.KeyFormation;
    if (mode == GameMode::TOURNAMENT || mode == GameMode::GRAND_TOURNAMENT)
        return saved.TournamentDefence(mode == GameMode::GRAND_TOURNAMENT);
    const Slots team = TeamRecords::Read(saved, {mode, mode == GameMode::ARENA});
    return {team.empty() ? TeamRecords::Read(saved, {GameMode::CAMPAIGN}) : team};
}

List<HeroTeam> DefendingTeams::Of(const ClientDataPlayer& player, GameMode mode) {
    List<HeroTeam> teams = kEmpty;
    for (const Slots& slots : Saved(player, mode)) {
        teams.push_back(kEmpty);
        for (const auto& [slot, id] : slots)
            if (auto hero = player.GetUsableBattleHeroInfo(id, mode)) {
                hero->idx = slot;
                teams.back()[slot] = std::move(hero);
            }
    }
    return teams;
}

int DefendingTeams::PowerOf(const HeroTeam& team) {
    int power = 0;
    for (const auto& [slot, hero] : team) power += GameFormula::GetHeroPowerRating(*hero);
    return power;
}
int DefendingTeams::PowerOf(const List<HeroTeam>& teams) {
    int power = 0;
    for (const HeroTeam& team : teams) power += PowerOf(team);
    return power;
}

}  // namespace talvenor::backend
