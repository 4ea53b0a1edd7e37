#include "ComputerPlayers.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <ranges>
#include <set>
#include <tuple>

#include "Clans.h"
#include "DefendingTeams.h"
#include "GameServer.h"
#include "OwnServers.h"
#include "PlayerStore.h"
#include "Training.h"
#include "engine/core/Guard.h"
#include "engine/io/Resources.h"
#include "engine/text/Strings.h"
#include "foundation/UtcTime.h"
#include "model/config/ConfigAccountLevel.h"
#include "model/config/ConfigAvatar.h"
#include "model/config/ConfigCampaignChapter.h"
#include "model/config/ConfigFeatureUnlock.h"
#include "model/config/ConfigGear.h"
#include "model/config/ConfigHero.h"
#include "model/config/ConfigTower.h"
#include "model/config/GameConfigManager.h"
#include "model/config/GameFeature.h"
#include "model/data/KeyEquippedGear.h"
#include "model/data/SyncEntityName.h"
#include "model/heroes/HeroHelper.h"
#include "model/heroes/SavedTeams.h"
#include "model/heroes/ShopResonate.h"
#include "model/items/GameShareUtils.h"
#include "model/items/HeroGearInfo.h"
#include "model/modes/TowerKind.h"
#include "model/pvp/PvpRules.h"
#include "model/rules/GameFormula.h"

namespace talvenor::backend {
namespace {

using Entity = SyncEntityName;
using Stage = ConfigCampaignChapterRecord;
using Team = Map<int, Text>;
constexpr int kTeams = TournamentRules::kTeams;

constexpr const char* kLogin = "house";  // a kind of login that no client can use
const SavedKey kLastUpdateHour("house renewed"),
    kTargetPower("house strength");  // the power that his teams should have, if possible
std::string SecretOf(int server, int number) { return std::to_string(server) + "/" + std::to_string(number); }

Text NameOf(int number) {
    static const auto text = Resources::Load<TextAsset>("ComputerPlayers");
    const auto names = Split(text ? std::string_view(text->text) : "", '\n');
    const auto place = static_cast<size_t>(number) - 1;
    return place < names.size() && !Trim(names[place]).empty() ? Text(std::string(Trim(names[place])))
                                                               : Text("Player " + std::to_string(number));
}

/// Returns a stage's enemy as a hero that a player can own, whose tier is at least that of his rarity.
std::shared_ptr<BattleHeroInfo> ToOwnedHero(const BattleHeroInfo& enemy) {
    auto hero = std::make_shared<BattleHeroInfo>(enemy);
    if (const auto* record = GameConfigManager::configHero->GetConfigRecordById(enemy.id))
        hero->tier = std::max(enemy.tier, static_cast<int>(record->GetHeroRarity()));
    return hero;
}

std::vector<int> PowersOfStages() {
    std::vector<int> powers;
    for (const Stage* stage : GameConfigManager::configCampaignChapter->Records()) {
        HeroTeam team = kEmpty;
        for (const auto& [place, enemy] : stage->listEnemyInfo) team[place] = ToOwnedHero(*enemy);
        powers.push_back(HeroHelper::GetFormationPowerRating(team));
    }
    return powers;
}

/// Returns the stage whose enemies come closest to a power.
size_t StageOfPower(const std::vector<int>& powers, double wanted) {
    const auto distance = [&](int power) { return power > 0 ? std::abs(power - wanted) : INFINITY; };
    return std::ranges::min_element(powers, {}, distance) - powers.begin();
}

/// Returns three teams without a common hero: the enemies of a stage, and of the stages next to it.
std::array<HeroTeam, kTeams> TeamsAround(size_t stage) {
    const auto stages = GameConfigManager::configCampaignChapter->Records();
    std::array<HeroTeam, kTeams> teams{kEmpty, kEmpty, kEmpty};
    std::set<int> taken;
    const auto add = [&](const auto& enemy, int place) {
        const auto free =
            std::ranges::find_if(teams, [&](const HeroTeam& team) { return !team.Contains(place); });
        if (free != teams.end() && taken.insert(enemy->id).second) (*free)[place] = ToOwnedHero(*enemy);
    };
    for (size_t distance = 0; distance < stages.size(); ++distance) {
        for (const size_t at : {stage - distance, stage + distance})
            if (at < stages.size())
                for (const auto& [place, enemy] : stages[at]->listEnemyInfo)
                    if (stages[stage]->listEnemyInfo.Contains(place)) add(enemy, place);
        if (std::ranges::all_of(teams, [&](const HeroTeam& team) {
                return team.Count() == stages[stage]->listEnemyInfo.Count();
            }))
            break;
    }
    return teams;
}

/// Exchanges heroes of the same tier between the teams, because otherwise neighbours on the ladders would
/// often have the same first team.
void SwapHeroes(std::array<HeroTeam, kTeams>& teams, const StoredPlayer& player) {
    for (auto& [place, hero] : teams[0]) {
        auto* other = teams[ComputerPlayers::Choose(player, "place", place, kTeams)].Find(place);
        if (other && (*other)->tier == hero->tier) std::swap(hero, *other);
    }
}

/// Makes heroes stronger than those of the last stage until the first team has `power`. They go the way of
/// real heroes: first they gain levels, then ranks, and at last the blessing of the resonance lifts them.
void Strengthen(std::array<HeroTeam, kTeams>& teams, double power) {
    const auto powerAt = [&](int level) {
        for (const HeroTeam& team : teams)
            for (const auto& [place, hero] : team) {
                hero->level = level;
                hero->levelStrengthen = ShopResonate::StepsTo(level);
            }
        return HeroHelper::GetFormationPowerRating(teams[0]);
    };
    const auto rise = [&](int lowest, int highest) {
        return powerAt(*std::ranges::lower_bound(std::views::iota(lowest, highest), power, {}, powerAt));
    };
    constexpr int kLastOwnLevel = ShopResonate::kFirstBlessedLevel;
    bool canAscend = rise(1, kLastOwnLevel) < power;
    while (canAscend && HeroHelper::GetFormationPowerRating(teams[0]) < power) {
        canAscend = false;
        for (const HeroTeam& team : teams)
            for (const auto& [place, hero] : team) {
                if (GameShareUtils::IsMaxAscend(hero->tier, hero->division)) continue;
                std::tie(hero->tier, hero->division) =
                    GameFormula::GetNextAscendTierDivision(hero->tier, hero->division);
                canAscend = true;
            }
    }
    if (HeroHelper::GetFormationPowerRating(teams[0]) < power)
        rise(kLastOwnLevel, ShopResonate::HighestBlessedLevel());
}

/// Adds a hero and his gear. The ids are made of the player's and the hero's, so they stay the same from day
/// to day.
void AddHero(StoredPlayer& player, KeyEquippedGear& equipment, const BattleHeroInfo& hero, Text& id) {
    const auto* record = GameConfigManager::configHero->GetConfigRecordById(hero.id);
    if (!record) return;
    id = player.id + "-" + std::to_string(hero.id);
    ItemInstance item{.ItemInstanceId = id, .ItemId = record->catalogId, .ItemClass = "Hero"};
    item.SetInt("lv", std::min(hero.level, ShopResonate::kFirstBlessedLevel));
    item.SetInt("t", hero.tier);
    item.SetInt("d", hero.division);
    player.items[id] = item;
    auto worn = std::make_shared<EquippedGears>();
    for (const auto& gear : hero.listGearEquipped) {
        const auto* row = GameConfigManager::configGear->GetGearByID(gear->id);
        if (!row) continue;
        const int slot = GameShareUtils::ConvertGearTypeToIndex(row->GearType);
        const Text gearId = id + "-" + std::to_string(slot);
        ItemInstance own{.ItemInstanceId = gearId, .ItemId = row->unstackCatalogId, .ItemClass = "Gear"};
        own.SetInt("star", gear->lv);
        player.items[gearId] = own;
        worn->Set(slot, gearId);
    }
    equipment.EquippedOfHeroes[id] = worn;
}

/// Returns the resonance of a player whose heroes have all been blessed in some steps.
ShopResonate ResonanceOf(const List<Team>& teams, int steps) {
    ShopResonate resonance{.slotData = kEmpty, .strengthBlessing = steps > 0, .levelStrengthen = steps};
    for (const Team& team : teams)
        for (const auto& [place, id] : team)
            if (steps > 0)
                resonance.slotData.push_back(
                    std::make_shared<PFShopSlotResonate>(PFShopSlotResonate{.heroInstanceId = id}));
    return resonance;
}

void SaveTeams(StoredPlayer& player, const std::array<HeroTeam, kTeams>& heroes) {
    KeyEquippedGear equipment;
    List<Team> teams = kEmpty;
    int power = 0;
    for (const HeroTeam& team : heroes) {
        teams.push_back(kEmpty);
        for (const auto& [place, hero] : team) AddHero(player, equipment, *hero, teams.back()[place]);
        power += HeroHelper::GetFormationPowerRating(team);
    }
    player.SetSection(Entity::EQUIPPED_GEAR, equipment);
    player.SetSection(ResonanceOf(teams, heroes[0].begin()->second->levelStrengthen));

    const Team& best = teams[0];
    player.SetSection(CampaignFormation{.l = best});
    for (const TowerKind& tower : TowerKind::All())
        player.SetSection(tower.teamEntity, TowerFormation{.l = best});
    player.SetSection(ArenaFormation{.atkFormation = best, .defFormation = best});
    player.SetSection(EventFormation{.formation = best});
    for (int tournament : {Entity::TOURNAMENT_FORMATION, Entity::GRAND_TOURNAMENT_FORMATION})
        player.SetSection(tournament, TournamentFormation{.atkTeam = teams, .defTeam = teams});
    auto& statistics = player.statistics;
    statistics["powerCampaign"] = statistics["powerTower"] = statistics["powerArena"] =
        statistics["powerLostSigil"] = HeroHelper::GetFormationPowerRating(heroes[0]);
    statistics["powerTournament"] = statistics["powerGrandTournament"] = power;
}

/// Gives a player what somebody at that stage has: level, experience and floors in the towers that are open
/// to him. Arena and tournaments don't depend on it, because beginners need weak opponents there, and the
/// grand tournament needs 64 players.
void SaveProgress(StoredPlayer& player, size_t stage) {
    const auto stages = GameConfigManager::configCampaignChapter->Records();
    auto& statistics = player.statistics;
    statistics["stage"] = stages[stage]->id;
    int exp = 0;
    for (size_t i = 0; i < stage; ++i) exp += stages[i]->playerExpReward;
    statistics["exp"] = exp;
    statistics["level"] = 1 + ConfigAccountLevel::LevelChangeOnUpdateExp(1, exp);

    const auto isOpen = [&](GameFeature feature) {
        return ConfigFeatureUnlock::IsUnlocked(feature, stages[stage]->id);
    };
    const auto floor = [&](TowerRace tower, size_t wanted) {
        return std::clamp(static_cast<int>(wanted), 1,
                          static_cast<int>(ConfigTower::Of(tower).Records().size()));
    };
    if (isOpen(GameFeature::Tower)) statistics["towerLevel"] = floor(TowerRace::Normal, stage / 2);
    if (!isOpen(GameFeature::TowerRace)) return;
    for (const TowerKind& tower : TowerKind::OfRaces())
        statistics[tower.statistic] = floor(tower.race, stage / 4);
}

}  // namespace

StoredPlayer* ComputerPlayers::Find(PlayerStore& players, int server, int number) {
    try {
        return players.FindByLogin(kLogin, SecretOf(server, number));
    } catch (const std::exception&) {
        return nullptr;  // his record is damaged; tomorrow he is created anew
    }
}

void ComputerPlayers::PutLast(std::vector<StoredPlayer*>& players) {
    std::ranges::stable_partition(players, [](const StoredPlayer* player) { return !Is(player); });
}

void ComputerPlayers::Update() {
    constexpr int kSeconds = 10;
    const int64_t now = UtcTime::CurrentSeconds() / kSeconds;
    if (std::exchange(lastLook_, now) != now && pendingSteps_.empty()) {
        bool isAnybodyHere = false;
        for (const OwnGameServer& server : kGameServers) isAnybodyHere |= LookAt(server.id);
        if (!isAnybodyHere) lastLook_ = 0;  // looks in every update until the first player comes
    }
    if (pendingSteps_.empty()) return;
    const auto next = std::move(pendingSteps_.front());
    pendingSteps_.pop_front();
    Guarded("the renewal of a computer player", [&] { game_.Players().Data().Transact(next); });
}

static size_t StageIndexOf(int id) {
    const auto& campaign = *GameConfigManager::configCampaignChapter;
    const auto stages = campaign.Records();
    const auto found = std::ranges::find(stages, campaign.GetConfigOrLast(id));
    return found == stages.end() ? 0 : found - stages.begin();
}

bool ComputerPlayers::LookAt(int server) {
    int power = -1;  // of the best real player
    size_t bestStage = 0;
    for (const StoredPlayer* player : game_.Players().Everybody(server))
        if (!Is(*player)) {
            power = std::max(power, DefendingTeams::PeakPowerOf(*player));
            bestStage = std::max(bestStage, StageIndexOf(player->Statistic("stage")));
        }
    if (power < 0) return false;  // no real player is there to meet them
    // The strongest is renewed last: if he is up to date, so are all others.
    const StoredPlayer* strongest = Find(game_.Players(), server, kCount);
    constexpr int kDay = 24;
    if (!strongest ||
        strongest->session.Get(kLastUpdateHour) / kDay != UtcTime::HoursFromBegin2020() / kDay ||
        strongest->session.Get(kTargetPower) < power) {
        for (int number = 1; number <= kCount; ++number) {
            const double share = 0.5 + static_cast<double>(number - 1) / (kCount - 1);
            pendingSteps_.push_back([=, this] { UpdatePlayer({server, number, power * share, bestStage}); });
        }
        powersOfStages_ = PowersOfStages();
    }
    std::ranges::move(game_.AllClans().StepsToFillComputerClans(server), std::back_inserter(pendingSteps_));
    return true;
}

/// Returns one of the frames that a computer player's level unlocks.
static int FrameOf(const StoredPlayer& player) {
    std::vector<int> frames{0};
    for (const ConfigAvatarFrameRecord* frame : GameConfigManager::configAvatarFrame->Records())
        if (frame->unlockDesc == "UI_FRAME_LEVEL" && player.Statistic("level") >= frame->unlockValue)
            frames.push_back(frame->id);
    return frames[ComputerPlayers::Choose(player, "frame", 0, static_cast<int>(frames.size()))];
}

/// Returns the stage that a computer player has reached. He is about as far as the best real player, but wins
/// only a few stages in an hour.
static size_t StageReachedBy(const StoredPlayer& player, int number, size_t bestStage) {
    constexpr size_t kAhead = 20;
    const double share = 0.45 + 0.7 * number / ComputerPlayers::kCount;
    const auto fitting = std::min(static_cast<size_t>(static_cast<double>(bestStage + kAhead) * share),
                                  GameConfigManager::configCampaignChapter->Records().size() - 1);
    if (!player.Statistic("stage")) return fitting;
    const int now = UtcTime::HoursFromBegin2020();
    const size_t hours = std::max(now - player.session.Get(kLastUpdateHour), 0),
                 pace = 2 + ComputerPlayers::Choose(player, "stages", now, 3);
    const size_t before = StageIndexOf(player.Statistic("stage"));
    return std::max(before, std::min(fitting, before + hours * pace));
}

void ComputerPlayers::UpdatePlayer(const Due& due) {
    StoredPlayer* known = Find(game_.Players(), due.server, due.number);
    StoredPlayer& player = known ? *known : game_.Players().Create(kLogin, SecretOf(due.server, due.number));
    game_.Change(player, [&] {
        auto& statistics = player.statistics;
        if (!Is(player)) {
            player.session[kNumber] = due.number;
            player.displayName = NameOf(due.number);
            statistics["server"] = due.server;
            statistics["ladderPoint"] = LadderPointsOf(due.number);
            statistics["tournamentPoint"] = TournamentPointsOf(due.number);
        }
        const size_t reached = StageReachedBy(player, due.number, due.bestStage);
        player.session[kLastUpdateHour] = UtcTime::HoursFromBegin2020();
        player.session[kTargetPower] = static_cast<int>(std::min(due.power, 2e9));
        player.items = kEmpty;
        size_t stage = StageOfPower(powersOfStages_, due.power);
        const bool isBeyond = powersOfStages_[stage] == std::ranges::max(powersOfStages_);
        // Many computer players are stronger than any stage. Each gets the heroes of another late stage.
        constexpr int kLateStages = 200;
        if (isBeyond) stage -= std::min<size_t>(stage, Choose(player, "heroes", 0, kLateStages));
        while (powersOfStages_[stage] == 0) ++stage;  // some stages have no enemies
        auto teams = TeamsAround(stage);
        SwapHeroes(teams, player);
        if (isBeyond)
            Strengthen(teams, due.power);
        else
            Train(teams[0], due.power);
        SaveTeams(player, teams);
        SaveProgress(player, reached);
        auto face = teams[0].begin();
        std::advance(face, Choose(player, "face", 0, static_cast<int>(teams[0].size())));
        statistics["avatar"] = face->second->id;
        statistics["frame"] = FrameOf(player);
    });
}

int ComputerPlayers::Choose(const StoredPlayer& player, std::string_view what, int when, int choices) {
    uint64_t mixed = 0xcbf29ce484222325;
    const auto mix = [&](std::string_view text) {
        for (const unsigned char letter : text) mixed = (mixed ^ letter) * 0x100000001b3;
    };
    mix(player.id);
    mix(what);
    mix(std::to_string(when));
    mixed = (mixed ^ mixed >> 32) * 0x9e3779b97f4a7c15;  // or else the last letters would hardly count
    return static_cast<int>((mixed >> 32) % static_cast<uint64_t>(choices));
}

int ComputerPlayers::StatusOf(const StoredPlayer& player) {
    if (!Is(player)) return player.isOnline ? 0 : player.Statistic("status");
    // Computer players are online for an hour, now and then.
    const int hour = UtcTime::HoursFromBegin2020();
    for (int ago = 0; ago < 48; ++ago)
        if (Choose(player, "online", hour - ago, 6) == 0)
            return ago == 0 ? 0 : (hour - ago + 1) * UtcTime::SECOND_IN_HOUR;
    return (hour - 48) * UtcTime::SECOND_IN_HOUR;
}

}  // namespace talvenor::backend
