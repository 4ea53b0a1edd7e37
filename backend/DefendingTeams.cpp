#include "DefendingTeams.h"

#include <algorithm>
#include <set>

#include "StoredPlayer.h"
#include "foundation/QEVGameConst.h"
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

std::vector<std::pair<int, Text>> DefendingTeams::StrongestHeroes(const ClientDataPlayer& player,
                                                                  size_t most) {
    std::vector<std::pair<int, ItemRef>> heroes;
    for (const ItemRef& hero : player.Inventory.FindFromItemClass("Hero"))
        heroes.emplace_back(GameFormula::GetHeroPowerRating(player.GetBattleHeroInfo(*hero)), hero);
    std::ranges::stable_sort(heroes, std::greater(), &std::pair<int, ItemRef>::first);
    std::vector<std::pair<int, Text>> strongest;
    std::set<std::string_view> taken;
    for (const auto& [power, hero] : heroes)
        if (strongest.size() < most && taken.insert(hero->ItemId).second)
            strongest.emplace_back(power, hero->ItemInstanceId);
    return strongest;
}

int DefendingTeams::PeakPowerOf(const StoredPlayer& player) {
    // Players of an earlier version have no such number until they play again.
    return player.session.Get(kPeakPower, player.Statistic("powerCampaign"));
}
void DefendingTeams::UpdatePeakPower(StoredPlayer& player, const ClientDataPlayer& client) {
    int now = 0;
    for (const auto& [power, hero] : StrongestHeroes(client, QEVGameConst::MAX_HERO_EACH_SIDE)) now += power;
    if (now > player.session.Get(kPeakPower)) player.session[kPeakPower] = now;
}

}  // namespace talvenor::backend
