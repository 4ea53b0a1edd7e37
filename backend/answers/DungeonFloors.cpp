#include "DungeonFloors.h"

#include <algorithm>
#include <array>
#include <iterator>
#include <tuple>
#include <utility>
#include <vector>

#include "DefendingTeams.h"
#include "PeriodicUpdate.h"
#include "Schedule.h"
#include "StoredPlayer.h"
#include "Training.h"
#include "Wares.h"
#include "foundation/ExtensionMethods.h"
#include "foundation/Utils.h"
#include "model/battle/BattleHeroInfo.h"
#include "model/config/ConfigCampaignChapter.h"
#include "model/config/ConfigEvent.h"
#include "model/config/ConfigHero.h"
#include "model/config/ConfigReward.h"
#include "model/config/ConfigRune.h"
#include "model/config/ConfigSingleValue.h"
#include "model/config/ConfigVip.h"
#include "model/config/GameConfigManager.h"
#include "model/config/Rewards.h"
#include "model/data/ClientDataPlayer.h"
#include "model/events/GameEventType.h"
#include "model/events/LoginRewards.h"
#include "model/heroes/HeroHelper.h"
#include "model/heroes/ShopResonate.h"
#include "model/items/GiftPack.h"
#include "model/items/PFItemRune.h"
#include "model/modes/DungeonMode.h"

namespace talvenor::backend {
namespace {

using Kind = DungeonNodeType;
using Ways = std::pair<Kind, Kind>;

constexpr Ways kFight{Kind::NORMAL_BATTLE, Kind::ELITE_BATTLE};
// Elite enemies and bosses are as strong as the usual enemies this many stages further on.
constexpr int kEliteAhead = 3, kBossAhead = 5;
// Three stages make hardly any difference, so usual enemies only have this share of their step's power.
constexpr float kPlainShare = 0.94f;

/// Returns both ways of a step.
Ways WaysOf(const DungeonMode& run, int step) {
    if (step == DungeonFloors::kBossStep) return {Kind::BOSS, Kind::EMPTY};
    if (step == 6) return {Kind::RUNE, Kind::EMPTY};
    if (step == 7 && run.floor == 1) return {Kind::MYSTERY_BOSS, Kind::ELITE_BATTLE};
    if (step % 2 == 1) return kFight;
    // The other places are shuffled once for each floor, so each kind comes up once.
    std::array places{Kind::RECRUIT, Kind::STORE, Kind::HEAL, Kind::RESURRECTION, Kind::MYSTERY, Kind::CHEST};
    Random luck(static_cast<uint64_t>(run.seedStage) * (DungeonMode::kLastFloor + 1) + run.floor);
    GenericExtension::ShuffleList(places, luck);
    const int first = step == 2 ? 0 : step == 4 ? 2 : 4;
    return {places[first], places[first + 1]};
}

int StageOf(const StoredPlayer& player) { return player.Statistic("stage"); }

/// Returns an amount with the bonus that a VIP level brings in the dungeon.
int WithBonus(int amount, const StoredPlayer& player, int ConfigVipRecord::*percent) {
    const auto* vip = GameConfigManager::ConfigVip->GetConfigRecordByLevel(player.Statistic("vipLevel"));
    return vip ? amount + amount * vip->*percent / 100 : amount;
}

HeroTeam TeamOf(const List<std::shared_ptr<BattleHeroInfo>>& heroes) {
    HeroTeam team = kEmpty;
    for (const auto& hero : heroes) team[hero->idx] = hero;
    return team;
}

}  // namespace

bool DungeonFloors::IsDungeonWeek() const {
    return Schedule::IsWeekOf(CircleEventID::Daily_Dungeon, player_);
}

std::shared_ptr<PFDungeonNode> DungeonFloors::Step(int number) const {
    auto node = std::make_shared<PFDungeonNode>();
    node->node = number;
    if (number > kBossStep) {
        node->nodeLeft = run_.floor < DungeonMode::kLastFloor ? Kind::DOOR : Kind::EMPTY;
        return node;
    }
    std::tie(node->nodeLeft, node->nodeRight) = WaysOf(run_, number);
    if (node->nodeRight == Kind::EMPTY) node->nodeChosen = 0;  // there is only one way
    for (const Kind kind : {node->nodeLeft, node->nodeRight}) FillNode(*node, kind);
    return node;
}

void DungeonFloors::FillNode(PFDungeonNode& node, Kind kind) const {
    switch (kind) {
        case Kind::NORMAL_BATTLE:
            node.listEnemiesNormal = Enemies(node.node, 0, kPlainShare);
            node.giftPackNormal = std::make_shared<GiftPack>(Prize("DUNGEON_FIGHT"));
            break;
        case Kind::ELITE_BATTLE:
            node.listEnemiesHard = Enemies(node.node, kEliteAhead);
            node.giftPackHard = std::make_shared<GiftPack>(Prize("DUNGEON_HARD_FIGHT"));
            break;
        case Kind::BOSS:
            node.listEnemiesHard = Enemies(node.node, kBossAhead);
            node.giftPackBoss = std::make_shared<GiftPack>(Prize("DUNGEON_BOSS"));
            break;
        case Kind::MYSTERY_BOSS: {
            node.listEnemiesMysteryBoss = Enemies(node.node, 0);
            if (node.listEnemiesMysteryBoss.empty()) break;
            constexpr int kMiddle = 1;
            node.listEnemiesMysteryBoss.resize(1);
            node.listEnemiesMysteryBoss[0]->idx = kMiddle;
            node.listEnemiesMysteryBoss[0]->instanceId = std::to_string(kMiddle);
            break;
        }
        case Kind::RECRUIT:
            node.listRecruits = Recruits();
            break;
        case Kind::STORE:
            node.listStoreItems = kEmpty;
            for (const Ware& ware : PickRandomWares("DUNGEON", 6))
                node.listStoreItems.push_back(std::make_shared<PFShopDungeonNode>(
                    PFShopDungeonNode{ware.itemId, ware.quantity, ware.price, ware.saleOff}));
            break;
        case Kind::RUNE:
            node.listRunesToChoose = DrawRuneOffer();
            break;
        default:
            break;
    }
}

Kind DungeonFloors::RandomMysteryKind() const {
    constexpr Kind kFound[] = {Kind::CHEST, Kind::RUNE, Kind::ELITE_BATTLE, Kind::RECRUIT};
    return Extensions::GetRandom(kFound);
}

DungeonFloors::Heroes DungeonFloors::Enemies(int step, int ahead, float share) const {
    // The way from one chapter to the next has no enemies, nor has a stage that several teams fight.
    std::vector<int> stages;
    int won = 0;
    for (const auto* stage : GameConfigManager::configCampaignChapter->Records()) {
        if (stage->listEnemyInfo.empty()) continue;
        won += stage->id < StageOf(player_);
        stages.push_back(stage->id);
    }
    if (stages.empty()) return kEmpty;
    constexpr int kFarthest = 40, kHarder = 12;
    // The steps of a run. kBossAhead is added so that the last boss is as strong as the stage at which an
    // experienced player stands.
    constexpr int kSteps = (DungeonMode::kLastFloor + 1) * kBossStep + kBossAhead;
    const int left = kSteps - run_.floor * kBossStep - step;
    const int end = static_cast<int>(stages.size()) - 1;
    const int reached = won + (run_.hardMode ? kHarder : 0), own = std::min(reached, end);
    // A beginner has won few stages, so harder enemies may come from stages that he hasn't reached yet.
    const int place = own - std::min(kFarthest, won * 2 / 3) * left / kSteps + ahead;
    // Sorts the squads of these stages by power, because later stages aren't always stronger.
    const int last = std::clamp(place, own, end), first = std::max(last - kFarthest, 0);
    std::vector<std::pair<int, Heroes>> squads;
    for (int i = first; i <= last; ++i) {
        Heroes heroes = PFDungeonNode::RandomHeroByCampaignStage(stages[i]);
        squads.emplace_back(HeroHelper::GetFormationPowerRating(TeamOf(heroes)), std::move(heroes));
    }
    std::ranges::stable_sort(squads, {}, &std::pair<int, Heroes>::first);
    const int middle = std::min(place, last) - first;
    const auto& [power, usual] = squads[middle];

    // Similar squads of the same size take turns, so that the player meets others in the next dungeon, two
    // days later.
    const int aside = std::clamp(won / 10, 2, 8);
    std::vector<Heroes> others;
    for (int i = std::max(middle - aside, 0); i <= std::min(middle + aside, last - first); ++i) {
        const Heroes& squad = squads[i].second;
        const auto id = [](const auto& hero) { return hero->id; };
        const auto isSame = [&](const Heroes& other) {  // though they may stand on other cells
            return std::ranges::is_permutation(squad, other, {}, id, id);
        };
        if (squad.Count() == usual.Count() && std::ranges::none_of(others, isSame)) others.push_back(squad);
    }
    const size_t turn = DayOf(run_.sessionTime) / 2 + run_.floor * kBossStep + step + (ahead > 0 ? aside : 0);
    const Heroes heroes = others[turn % others.size()];
    // There are no stages beyond the end of the campaign, so enemies get more power instead.
    share *= 1 + 0.005f * static_cast<float>(reached - own);
    Train(TeamOf(heroes), static_cast<int>(share * static_cast<float>(power)));
    return heroes;
}

/// Returns random heroes, as strong as the player's best one.
DungeonFloors::Heroes DungeonFloors::Recruits() const {
    constexpr int kOffered = 3;
    std::vector<const ConfigHeroRecord*> heroes;
    for (const ConfigHeroRecord* hero : GameConfigManager::configHero->Records())
        if (!hero->unableSummon && hero->GetHeroRarity() >= ItemRarity::Rare) heroes.push_back(hero);
    Utils::Shuffle(heroes);
    const auto client = DefendingTeams::AsClient(player_);
    std::tuple best(1, 0, 0);
    for (const ItemRef& hero : client->Inventory.FindFromItemClass("Hero"))
        best = std::max(best, client->RankOfHero(*hero));
    const auto [level, tier, division] = best;
    Heroes offered = kEmpty;
    for (int i = 0; i < kOffered && i < static_cast<int>(heroes.size()); ++i) {
        const int born = static_cast<int>(heroes[i]->GetHeroRarity());
        offered.push_back(std::make_shared<BattleHeroInfo>(
            BattleHeroInfo{.idx = -1,
                           .id = heroes[i]->id,
                           .level = level,
                           .tier = std::max(tier, born),
                           .division = division,
                           .levelStrengthen = ShopResonate::StepsTo(level)}));
    }
    return offered;
}

/// Returns three runes to choose from. Most can be chosen once in a run, and some until they reach their
/// limit.
List<int> DungeonFloors::DrawRuneOffer() const {
    constexpr int kOffered = 3;
    List<int> offered = kEmpty;
    const auto canBeChosen = [&](int id) {
        int choices = 0;
        for (const auto& held : run_.listRunes)
            if (held && held->id == id) choices += held->currentStack;
        return !offered.Contains(id) &&
               choices < std::max(GameConfigManager::configRune->GetConfigByID(id)->isStackable, 1);
    };
    const std::array byRarity{ConfigRune::runeRareId(), ConfigRune::runeEpicId(),
                              ConfigRune::runeLegendaryId()};
    using namespace ConfigSingleValueName;
    const float legendary = ConfigSingleValue::GetFloatValue(DUNGEON_LEGENDARY_RUNE);
    const float epic = ConfigSingleValue::GetFloatValue(DUNGEON_EPIC_RUNE);
    const float better = ConfigSingleValue::GetFloatValue(DUNGEON_BETTER_RUNES_OF_FLOOR);
    for (int i = 0; i < kOffered; ++i) {
        const float luck = Random::Battle().Float(0, 1) - better * static_cast<float>(run_.floor);
        const size_t drawn = luck < legendary ? 2 : luck < legendary + epic ? 1 : 0;
        std::vector<int> runes;
        for (size_t next = 0; runes.empty() && next < byRarity.size(); ++next)
            std::ranges::copy_if(byRarity[(drawn + next) % byRarity.size()], std::back_inserter(runes),
                                 canBeChosen);
        if (!runes.empty()) offered.push_back(Extensions::GetRandom(runes));
    }
    return offered;
}

/// Returns a reward from the table, with more gold and coins for VIPs, and twice as much in the dungeon's
/// week.
GiftPack DungeonFloors::Prize(std::string_view name) const {
    const ConfigRewardRecord& row = ConfigReward::RowOf(name);
    const int times = IsDungeonWeek() ? 2 : 1, stage = StageOf(player_);
    // Beginners need so little for their levels that a whole run would otherwise be worth more than
    // everything else in their first days.
    using namespace ConfigSingleValueName;
    const int share =
        std::min(ConfigSingleValue::GetIntValue(DUNGEON_STAGE_PERCENT) +
                     ConfigSingleValue::GetIntValue(DUNGEON_STAGE_PERCENT_OF_CHAPTER) * (stage / 100),
                 100);
    GiftPack prize;
    if (const auto* record = GameConfigManager::configCampaignChapter->GetConfigOrLast(stage)) {
        const int stages = row.stageRewards * times;
        prize.IncGold(WithBonus(record->goldReward * stages * share / 100, player_,
                                &ConfigVipRecord::goldDungeonTrial));
        prize.IncHeroExp(record->heroExpReward * stages * share / 100);
    }
    const bool hasTreasures = ConfigEvent::IsEventPlayerActive(GameEventType::Treasure_Hunter, stage) &&
                              !ConfigEvent::IsEventConcluded(GameEventType::Treasure_Hunter);
    for (const auto& [id, amount] : row.rewardMap)
        if (id == "CC")
            prize.IncChallengerCoin(WithBonus(amount * times, player_, &ConfigVipRecord::coinDungeonTrial));
        else if (id != "DUNGEON_TREASURE" || hasTreasures)
            AddReward(prize, id, amount);
    return prize;
}

GiftPack DungeonFloors::Chest() const { return Prize("DUNGEON_CHEST"); }

GiftPack DungeonFloors::EndChest() const {
    return Prize((run_.hardMode ? "DUNGEON_HARD_FLOOR_" : "DUNGEON_FLOOR_") + std::to_string(run_.floor + 1));
}

GiftPack DungeonFloors::Treasure() const {
    const auto [coin, amount] = Extensions::GetRandom(ConfigReward::RowOf("DUNGEON_TREASURE_BOSS").rewardMap);
    GiftPack found;
    const int times = IsDungeonWeek() ? 2 : 1;
    found.IncCurrency(coin, WithBonus(amount * times, player_, &ConfigVipRecord::coinDungeonTrial));
    return found;
}

}  // namespace talvenor::backend
