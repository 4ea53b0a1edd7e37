#include "Traveller.h"

#include <algorithm>
#include <limits>
#include <ranges>
#include <utility>

#include "DefendingTeams.h"
#include "battle/GameManager.h"
#include "battle/flow/FinishedBattle.h"
#include "battle/flow/RunReport.h"
#include "battle/flow/UnitLoader.h"
#include "config/ConfigBeginnerAndAdvancePack.h"
#include "config/ConfigCampaignChapter.h"
#include "config/ConfigElderTreeSkill.h"
#include "config/ConfigFastReward.h"
#include "config/ConfigFeatureUnlock.h"
#include "config/ConfigHero.h"
#include "config/ConfigHeroLevelCap.h"
#include "config/ConfigLevelUpHeroRequire.h"
#include "config/ConfigMatrixGameMode.h"
#include "config/ConfigQuest.h"
#include "config/ConfigTower.h"
#include "config/ConfigTrailAscension.h"
#include "config/GameConfigManager.h"
#include "data/PFHero.h"
#include "data/SyncEntityName.h"
#include "engine/Loop.h"
#include "engine/math/Random.h"
#include "engine/scene/Scenes.h"
#include "engine/time/Clock.h"
#include "events/LoginRewards.h"
#include "heroes/progression/BetterGears.h"
#include "heroes/progression/ShopResonate.h"
#include "heroes/team_setup/PopupSetupTeam.h"
#include "items/GiftPack.h"
#include "items/ItemConsumableType.h"
#include "items/gear/GearEnhancement.h"
#include "items/runes/PFItemRune.h"
#include "modes/TowerRace.h"
#include "modes/campaign/IdleTime.h"
#include "modes/dungeon/DungeonMode.h"
#include "modes/matrix/GameMatrixBoardHelper.h"
#include "modes/matrix/MatrixMode.h"
#include "modes/quests/Quest.h"
#include "modes/quests/QuestLineModel.h"
#include "modes/quests/QuestLines.h"
#include "modes/quests/QuestState.h"
#include "modes/trail/AscensionTeam.h"
#include "modes/trail/TrailAscensionInfo.h"
#include "net/messages/ArenaMessages.h"
#include "net/messages/CampaignMessages.h"
#include "net/messages/ClanMessages.h"
#include "net/messages/DungeonMessages.h"
#include "net/messages/ElderTreeMessages.h"
#include "net/messages/FormationMessages.h"
#include "net/messages/FriendMessages.h"
#include "net/messages/GearMessages.h"
#include "net/messages/HeroMessages.h"
#include "net/messages/ItemMessages.h"
#include "net/messages/LoginRewardMessages.h"
#include "net/messages/MailMessages.h"
#include "net/messages/MatrixMessages.h"
#include "net/messages/OfferMessages.h"
#include "net/messages/QuestMessages.h"
#include "net/messages/StoreMessages.h"
#include "net/messages/SummonMessages.h"
#include "net/messages/TrailAscensionMessages.h"
#include "rules/GameFormula.h"
#include "shop/MerchantShopType.h"
#include "shop/ShopStores.h"
#include "social/clan/SharedClanInfo.h"
#include "social/mail/GiftMails.h"

namespace talvenor::journey {

using Entity = SyncEntityName;

const std::vector<Habit> Habit::kAll{{"careful", {8, 20}, 60, true, false},
                                     {"lazy", {20}, 30, false, false},
                                     {"paying", {8, 20}, 60, true, true},
                                     {"homely", {8, 20}, 60, true, false, false}};

int PowerOf(const Heroes& team) {
    int power = 0;
    for (const auto& hero : team) power += GameFormula::GetHeroPowerRating(*hero);
    return power;
}
int PowerOf(const HeroTeam& team) {
    Heroes heroes = kEmpty;
    for (const auto& [slot, hero] : team)
        if (hero) heroes.push_back(hero);
    return PowerOf(heroes);
}

int PowerOfStage(int stage) {
    const auto* row = GameConfigManager::configCampaignChapter->GetConfigById(stage);
    if (row && row->IsInterstitialStage())
        row = GameConfigManager::configCampaignChapter->GetNextStageFromCurrentId(stage);
    return row ? PowerOf(row->listEnemyInfo) : 0;
}

static const ConfigHeroRecord& RowOf(const ItemInstance& hero) {
    return *GameConfigManager::configHero->GetConfigRecordByCatalogId(hero.ItemId);
}

Traveller::Traveller(World& world, const Habit& habit, int seed)
    : habit(habit), client_(std::make_shared<Client>(world, habit.name + std::to_string(seed))), seed_(seed) {
    client_->LogIn();
    Look();
    if (habit.isPaying) BuyStarters();
    client_->LogOut();
}

bool Traveller::IsOpen(const char* feature) const {
    return GameConfigManager::configFeatureUnlock->GetConfigByFeature(feature)->IsUnlockedByCurrentStage(
        Stage());
}
int Traveller::Count(std::string_view item) const {
    const ItemInstance* found = std::as_const(client_->record).FindItem(item);
    return found ? found->FindRemainQuantity() : 0;
}
void Traveller::Look() {
    me_ = backend::DefendingTeams::AsClient(client_->record);
    ClientDataPlayer::SetPlayerMe(me_);
}

void Traveller::Live() {
    day = {};
    World& world = client_->world;
    const DateTime midnight = world.Now().Date();
    for (const int hour : habit.hours) {
        world.GoOn(midnight.AddSeconds(hour * 3600));
        client_->LogIn();
        day.minutes += static_cast<float>(habit.minutes) / static_cast<float>(habit.hours.size());
        Collect();
        Spend();
        PlayCampaign();
        PlayClan();
        PlayArena();
        PlayTrail();
        PlayTowers();
        PlayMatrix();
        PlayDungeon();
        Collect();
        Spend();
        SaveTeam(GameMode::CAMPAIGN);
        client_->LogOut();
    }
    world.GoOn(midnight.AddDays(1));
}

// --- What comes in

void Traveller::Collect() {
    Do(CollectIdleRewardRequest{});
    List<Text> ids = kEmpty;
    for (const auto& mail : Section<UndefinedMails>(Entity::UNDEFINED_MAILS).Mails) ids.push_back(mail->Id);
    for (const auto& [id, item] : client_->record.items)
        if (item.ItemClass == "GiftBox") ids.push_back(id);
    if (!ids.empty()) Do(MailBoxClaimRequest{.idOfMails = ids});
    Do(ClaimDailyLoginRequest{.day = Section<DailyLoginReward>(Entity::DAILY_LOGIN_REWARD).CurrentDayIndex});
    for (int day = 1; day <= 7; ++day) Do(ClaimNewComerLoginRequest{.day = day});
    for (int type = 0; type < 14; ++type)
        for (int day = 0; day < 14; ++day) Do(ClaimEventLoginRequest{.type = type, .day = day});
    // The free one; who spends well also buys the first for gems, and who has more of them the next.
    const int most = habit.isPaying ? 120 : habit.isCareful ? 50 : 0;
    for (const ConfigFastRewardRecord* next = nullptr;;) {
        const int index = Section<FastReward>(Entity::FAST_REWARD).CurrentIndex;
        next = GameConfigManager::ConfigFastReward->GetConfigById(index);
        if (!next || next->gemPrice > most ||
            !Do(ClaimFastRewardRequest{.DailyIndex = index, .SpendGem = next->gemPrice}))
            break;
    }
    for (const int type : {0, 1}) {
        Do(BountyCollectRequest{.collectAll = true, .questType = type});
        Do(BountyDispatchRequest{.dispatchAll = true, .autoFill = true, .questType = type});
    }
    for (const auto* pack : GameConfigManager::ConfigBeginnerAndAdvancePack->Records())
        for (const MerchantShopType shop : {MerchantShopType::DAILY_OFFER, MerchantShopType::WEEKLY_OFFER,
                                            MerchantShopType::MONTHLY_OFFER, MerchantShopType::BEGINNER_PACK})
            if (pack->IsFree())
                Do(ClaimBeginnerOrAdvancePackRequest{.productId = pack->productId,
                                                     .merchantType = static_cast<int>(shop),
                                                     .merchantItemId = pack->id});
    ClaimQuests();
}

void Traveller::ClaimQuests() {
    for (const QuestLinePlace& line : QuestLinePlace::All()) {
        for (bool hasClaimed = true; std::exchange(hasClaimed, false);)  // a goal makes room for the next
            for (const auto& quest : Section<QuestLineModel>(line.entity).quests) {
                const auto* row =
                    quest ? GameConfigManager::ConfigQuest->GetConfigById(quest->Id()) : nullptr;
                if (row && StateOf(*quest, *row, Stage()) == QuestState::Finished)
                    hasClaimed |= Do(QuestClaimRewardRequest{.lineName = line.name, .questId = quest->Id()});
            }
        if (!HasChests(line.name)) continue;
        const auto model = Section<QuestLineModel>(line.entity);
        const auto chests = GameConfigManager::ConfigQuestChest->GetChestsByCampaignStage(line.name, Stage());
        for (int i = 0; i < static_cast<int>(chests.size()); ++i)
            if (!model.IsOpenedChess(i) && model.myQuestPoint >= chests[i]->needQuestPoint)
                Do(QuestOpenChestRequest{.lineName = line.name, .chestIndex = i});
    }
}

/// A monthly card, and all that is offered to beginners.
void Traveller::BuyStarters() {
    for (const auto* pack : GameConfigManager::ConfigBeginnerAndAdvancePack->Records())
        if (pack->type == "begin" && !pack->IsFree())
            client_->Buy(pack->productId,
                         ClaimBeginnerOrAdvancePackRequest{
                             .productId = pack->productId,
                             .merchantType = static_cast<int>(MerchantShopType::BEGINNER_PACK),
                             .merchantItemId = pack->id});
    Do(ClaimBigOfferRequest{.type = ClaimBigOfferRequest::TYPE_FIRST_PURCHASE});
    constexpr const char* kCard = "com.orlent.talvenor.smallmonthlycard";
    client_->Buy(kCard, ClaimMonthlyCardRequest{.productId = kCard});
}

// --- What goes out

void Traveller::Spend() {
    OpenBag();
    if (habit.summons) Summon();
    Look();
    Ascend();
    if (!habit.isCareful) return;
    Equip();
    Enhance();
    Refine();
    Resonate();
    LevelUp(7);
}

void Traveller::OpenBag() {
    for (int type = 1; type <= static_cast<int>(ItemConsumableType::HERO_CHOICE_LEGENDARY_CARD); ++type) {
        const auto item = static_cast<ItemConsumableType>(type);
        const std::string name(ToString(item));
        const int count = name.empty() ? 0 : Count(name) / (name.ends_with("SOULSTONE") ? 60 : 1);
        if (count > 0) Do(UseItemConsumableRequest{.itemType = item, .quantity = count});
    }
    // With gold that levels don't need.
    const auto deals = Section<ShopDailyDeal>(Entity::SHOP_DAILY_DEAL).l;
    for (int place = 0; day.lacks != "gold" && place < deals.Count(); ++place)
        if (const int price = deals[place]->goldCost; price > 0 && price < Has("GO") / 4)
            Do(BuyShopDailyDealRequest{.idx = place});
    // Coins that buy nothing else.
    for (int place = 0; habit.isCareful && place < 12; ++place) {
        Do(BuyShopBarrackRequest{.idx = place});
        Do(BuyShopChallengerRequest{.idx = place});
        Do(BuyShopClanRequest{.idx = place});
    }
}

void Traveller::Summon() {
    using enum SummonHeroType;
    const auto whileAny = [&](const char* scroll, int least, SummonHeroType type) {
        while (Count(scroll) >= least && Do(SummonHeroRequest{.summonType = type})) continue;
    };
    whileAny("HERO_SCROLL_SPECIAL", 1, HERO_SPECIAL_SCROLL);
    whileAny("HERO_SCROLL_COMMON", 10, HERO_SCROLL_PACK10);
    whileAny("HERO_SCROLL_COMMON", 1, HERO_SCROLL);
    while (Has("GE") >= 2700 && Do(SummonHeroRequest{.summonType = GEM_PACK10})) continue;
    while (Count("GRAND_SCROLL") > 0 && Do(GrandSummonRequest{.summonType = GrandSummonType::GRAND_SCROLL}))
        continue;
}

/// By what they could be at the same level.
Items Traveller::Best(size_t count, const MayFight& mayFight) const {
    Items heroes = me_->Inventory.FindFromItemClass("Hero");
    if (mayFight) std::erase_if(heroes, [&](const ItemRef& hero) { return !mayFight(RowOf(*hero)); });
    std::ranges::stable_sort(heroes, std::greater(), [&](const ItemRef& hero) {
        const ConfigHeroRecord& row = RowOf(*hero);
        return GameFormula::GetHeroPowerRating({.id = row.id,
                                                .level = habit.isCareful ? 30 : PFHero::GetLevel(*hero),
                                                .tier = PFHero::GetTier(*hero, row.GetHeroRarity()),
                                                .division = PFHero::GetDivision(*hero)});
    });
    if (heroes.size() > count) heroes.resize(count);
    return heroes;
}

void Traveller::Ascend() {
    for (const ItemRef& hero : me_->Inventory.FindFromItemClass("Hero"))
        while (Count(RowOf(*hero).GetHeroShardId()) > 0 && Do(HeroAscendRequest{.heroId = RowOf(*hero).id}))
            continue;
    Look();
}

/// The weakest of the team first, as long as all three currencies suffice. Who has left it gives his levels
/// back.
void Traveller::LevelUp(size_t heroes) {
    const Items team = Best(heroes);
    if (habit.isCareful)
        for (const ItemRef& hero : me_->Inventory.FindFromItemClass("Hero"))
            if (std::ranges::find(team, hero) == team.end() && PFHero::GetLevel(*hero) > 5)
                Do(HeroResetRequest{.heroInstanceId = hero->ItemInstanceId});
    std::map<Text, int> levels;
    for (const ItemRef& hero : team) levels[hero->ItemInstanceId] = PFHero::GetLevel(*hero);
    const auto mayGrow = [&](const ItemRef& hero) {
        const auto* cap = GameConfigManager::ConfigHeroLevelCap->GetConfigByHeroTierAndDivision(
            PFHero::GetTier(*hero, RowOf(*hero).GetHeroRarity()), PFHero::GetDivision(*hero));
        return !cap || levels[hero->ItemInstanceId] < cap->levelCap;
    };
    int gold = Has("GO"), exp = Has("HX"), essence = Has("HE");
    for (day.lacks = "cap";;) {
        auto growing = team | std::views::filter(mayGrow);
        const auto next =
            std::ranges::min_element(growing, {}, [&](auto& hero) { return levels[hero->ItemInstanceId]; });
        if (next == growing.end()) break;
        int& level = levels[(*next)->ItemInstanceId];
        const auto* price = GameConfigManager::ConfigLevelUpHeroRequire->GetConfigByLevel(level + 1);
        if (!price) break;
        if (price->Gold > gold || price->HeroExp > exp || price->HeroEssence > essence) {
            day.lacks = price->Gold > gold ? "gold" : price->HeroExp > exp ? "elixir" : "essence";
            break;
        }
        gold -= price->Gold, exp -= price->HeroExp, essence -= price->HeroEssence;
        ++level;
    }
    for (const ItemRef& hero : team)
        if (const int from = PFHero::GetLevel(*hero), to = levels[hero->ItemInstanceId]; to > from)
            Do(HeroLevelUpRequest{
                .heroInstanceId = hero->ItemInstanceId, .currentLevel = from, .uptoLevel = to});
    Look();
}

void Traveller::Equip() {
    for (const ItemRef& hero : Best(7)) {
        List<Text> ids = kEmpty;
        for (const ItemRef& gear : FindBetterGears(*me_, *hero)) ids.push_back(gear->ItemInstanceId);
        if (!ids.empty() &&
            Do(HeroEquipGearsRequest{.heroInstanceId = hero->ItemInstanceId, .gearInstanceIds = ids}))
            Look();
    }
}

/// What nobody of the team wears becomes stars of the gear that they wear.
void Traveller::Enhance() {
    for (const ItemRef& hero : Best(7)) {
        const auto worn = me_->Data.KeyEquippedGear.GetEquippedGearsOfHero(hero->ItemInstanceId);
        if (!worn) continue;
        for (const ItemRef& gear : me_->Inventory.GetGearInstances(*worn)) {
            const int need = GearEnhancement::PointsToNextStar(*gear, PFGear::GetStar(*gear));
            HeroEnhanceGearRequest request{.heroInstanceId = hero->ItemInstanceId,
                                           .gearInstanceId = gear->ItemInstanceId,
                                           .gearMaterials = kEmpty,
                                           .gearQuantities = kEmpty,
                                           .itemTokens = kEmpty,
                                           .itemQuantities = kEmpty};
            int64_t points = 0;
            for (const auto& [id, item] : client_->record.items) {
                const int each = GearEnhancement::PointsOf(item);
                if (each == 0 || !item.RemainingUses || points >= need || request.gearMaterials.Count() >= 10)
                    continue;
                const int count = std::min<int>(item.FindRemainQuantity(),
                                                static_cast<int>((need - points + each - 1) / each));
                const bool isGear = item.ItemClass == "Gear";
                (isGear ? request.gearMaterials : request.itemTokens).push_back(id);
                (isGear ? request.gearQuantities : request.itemQuantities).push_back(count);
                points += int64_t{each} * count;
            }
            const bool isCheap = points * GearEnhancement::kGoldForPoint <= Has("GO") / 4;
            if (need > 0 && points >= need && isCheap && Do(request)) Look();
        }
    }
}

/// Artifacts, signature items and the elder tree.
void Traveller::Refine() {
    Items artifacts = me_->Inventory.FindFromItemClass("Artifact");
    for (const ItemRef& hero : Best(7)) {
        const Text& id = hero->ItemInstanceId;
        for (int slot = 0; slot < 3 && !artifacts.empty(); ++slot)
            if (Do(HeroChangeArtifactRequest{.heroInstanceId = id,
                                             .artifactInstanceId = artifacts.back()->ItemInstanceId,
                                             .slot = slot}))
                artifacts.pop_back();
        for (int level = PFHero::GetSignatureLevel(*hero); Do(SignatureLevelUpRequest{
                 .heroInstanceId = id, .currentLevel = level, .uptoLevel = level + 1});)
            ++level;
    }
    for (const ItemRef& artifact : me_->Inventory.FindFromItemClass("Artifact"))
        while (Do(EnhanceArtifactRequest{.artifactInstanceId = artifact->ItemInstanceId})) continue;
    Do(ElderTreeLevelUpRequest{});
    while (Do(ElderTreeRankUpRequest{})) continue;
    for (const auto& [rank, skills] : ConfigElderTreeSkill::ListAllSkill())
        for (const auto& skill : skills)
            while (Do(ElderTreeLearnSkillRequest{.rank = std::atoi(rank.c_str()), .idSkill = skill.id}))
                continue;
    Look();
}

/// Those behind the best borrow their levels, for towers and runs that take more than seven.
void Traveller::Resonate() {
    while (Do(BuySlotResonateRequest{.buyType = ResonateBuyType::BLESSING_ESSENCE})) continue;
    const Items best = Best(7);
    const auto slots = Section<ShopResonate>(Entity::SHOP_RESONATE).slotData;
    for (int slot = 0; slot < slots.Count(); ++slot)
        if (std::ranges::find(best, slots[slot]->heroInstanceId, &ItemInstance::ItemInstanceId) != best.end())
            Do(HeroRemoveResonatedRequest{.slot = slot});
    const Items all = Best(7 + slots.size());
    for (size_t next = 7, slot = 0; next < all.size() && slot < slots.size(); ++slot)
        if (slots[slot]->heroInstanceId.empty())
            next += Do(HeroResonateRequest{.heroInstanceId = all[next]->ItemInstanceId,
                                           .slot = static_cast<int>(slot)});
}

// --- Battles

Heroes Traveller::Team(const MayFight& mayFight) const {
    constexpr int kFront = 3;
    Items heroes = Best(7, mayFight);
    const auto back = std::stable_partition(heroes.begin(), heroes.end(),
                                            [](const ItemRef& hero) { return !RowOf(*hero).rangeType; });
    // Who has lost tries other places.
    if (!heroes.empty()) {
        const auto turn = [&](auto from, auto to) {
            if (from != to) std::rotate(from, from + tries_ % (to - from), to);
        };
        turn(heroes.begin(), back), turn(back, heroes.end());
    }
    Heroes team = kEmpty;
    int front = 0, behind = kFront;
    for (const ItemRef& hero : heroes) {
        auto info = std::make_shared<BattleHeroInfo>(me_->GetBattleHeroInfo(*hero));
        const bool isNear = !RowOf(*hero).rangeType;
        info->idx = (isNear && front < kFront) || behind > 6 ? front++ : behind++;
        team.push_back(info);
    }
    return team;
}

void Traveller::SaveTeam(GameMode mode, const MayFight& mayFight) {
    Map<int, Text> slots = kEmpty;
    const Heroes team = Team(mayFight);
    for (const auto& hero : team) slots[hero->idx] = hero->instanceId;
    Do(SetupFormationRequest{.gameMode = mode, .heroes = slots, .powerRating = PowerOf(team)});
}

Traveller::Battle Traveller::Fight(const Heroes& team, GameMode mode, int chance,
                                   const std::function<void()>& loadEnemies) {
    const DateTime now = Clock::UtcNow();
    const auto reset = [&] {
        Loop::Reset();
        Clock::SetUtcNow(now);
    };
    reset();
    Random::Battle().Seed(chance);
    Scenes::Load("scene_battle");
    Loop::Run(0.05);
    GameManager& battle = *GameManager::instance;
    battle.gameMode = mode;
    for (const auto& hero : team) UnitLoader::Add(*hero, "Player");
    loadEnemies();
    battle.BeginPreparation();
    constexpr int kLongest = 300;  // seconds
    for (int i = 0; i < 60 * kLongest && !battle.isEndGame; ++i) Loop::Frame(1 / 60.f);
    auto finished = FinishedBattle::Of(battle, battle.battleResult);
    finished->seconds = battle.Steps() / 60;
    reset();
    return finished;
}

Traveller::Battle Traveller::Fight(GameMode mode, const Heroes& team,
                                   const std::function<void()>& loadEnemies) {
    constexpr float kTaps = 20;  // seconds
    const Battle battle = Fight(team, mode, seed_ * 100'000 + ++fights_, loadEnemies);
    const float minutes = (kTaps + static_cast<float>(battle->seconds) / (IsOpen("X2Speed") ? 2 : 1)) / 60;
    day.minutes -= minutes, minutesPlayed_ += minutes;
    return battle;
}

bool Traveller::FightStage() {
    const int stage = Stage();
    if (GameConfigManager::configCampaignChapter->GetConfigById(stage)->IsInterstitialStage())
        return Do(CampaignNextChapterRequest{});
    if (!Do(CampaignStageBeginRequest{.playerStage = stage})) return false;
    // Whoever goes on until he loses has always lost his last fight, mostly against somebody clearly
    // stronger.
    constexpr float kClearlyStronger = 1.1f;
    const Heroes team = Team();
    const bool isFirstTry = tries_ == 0 && static_cast<float>(PowerOfStage(stage)) <
                                               kClearlyStronger * static_cast<float>(PowerOf(team));
    const Battle battle =
        Fight(GameMode::CAMPAIGN, team, [&] { UnitLoader::LoadEnemyFromCampaignStage(stage); });
    const bool isWon = battle->result == BattleResult::WIN;
    Do(CampaignStageCompletedRequest{.result = isWon ? BattleResult::WIN : BattleResult::LOSE});
    ++day.fights;
    day.seconds += static_cast<float>(battle->seconds);
    auto& [fights, seconds] = chapters[stage / 100];
    ++fights, seconds += battle->seconds;
    day.firstTries += isFirstTry, day.firstWins += isFirstTry && isWon;
    tries_ = isWon ? 0 : tries_ + 1;
    if (!isWon) ++walls[stage];
    if (!isWon && !first.stage) first = {stage, static_cast<int>(minutesPlayed_)};
    return isWon;
}

void Traveller::PlayCampaign() {
    for (int lost = 0, won = 0; lost < 3 && day.minutes > 0;) {
        if (!GameConfigManager::configCampaignChapter->GetConfigById(Stage())) return;
        if (FightStage()) {
            lost = 0;
            if (++won % 3 == 0) Spend();
        } else {
            ++lost;
            Collect();
            Spend();
            if (!habit.isCareful) Equip(), Enhance(), LevelUp(3);  // nobody wants to lose for ever
        }
    }
}

void Traveller::PlayTowers() {
    for (int race = 0; race <= static_cast<int>(TowerRace::Undead); ++race) {
        const auto tower = static_cast<TowerRace>(race);
        const std::string name(race ? ToString(tower) : "");
        for (int lost = 0; lost < 2 && day.minutes > 0 && IsOpen(race ? "TowerRace" : "Tower");) {
            const int floor = std::max(Statistic(("towerLevel" + name).c_str()), 1);
            if (!Do(TowerBeginRequest{.towerType = tower, .towerLevel = floor})) break;
            PopupSetupTeam::param = {};
            PopupSetupTeam::param.towerRace = tower;
            const Heroes team =
                Team([&](const ConfigHeroRecord& hero) { return !race || hero.races == name; });
            const Battle battle =
                Fight(GameMode::TOWER, team, [&] { UnitLoader::LoadEnemyFromTowerLevel(floor); });
            Do(TowerCompletedRequest{.result = battle->result});
            lost += battle->result != BattleResult::WIN;
        }
    }
}

/// Against whoever stands a little above him, with the free tickets.
void Traveller::PlayArena() {
    if (!IsOpen("Arena")) return;
    Do(ArenaActiveRankRequest{});
    backend::PlayerStore& players = client_->world.Players();
    while (day.minutes > 0) {
        const auto ladder = players.Ranking("ladderPoint");
        const auto own = std::ranges::find(ladder, &client_->record);
        if (own == ladder.begin() || own == ladder.end()) return;
        const StoredPlayer& other = **std::prev(own);
        if (!Do(ArenaBeginRequest{.opponentId = other.id})) return;
        const auto enemies = backend::DefendingTeams::Of(other, GameMode::ARENA)[0];
        const Battle battle = Fight(GameMode::ARENA, Team(), [&] { UnitLoader::LoadEnemyFromList(enemies); });
        Do(ArenaCompletedRequest{.result = battle->result});
    }
}

void Traveller::PlayTrail() {
    while (day.minutes > 0 && IsOpen("TrailAscension")) {
        Look();
        const int floor = Section<TrailAscensionInfo>(Entity::TRAIL_ASCENSION).currentFloorUnlocked;
        const auto* enemies = GameConfigManager::ConfigTrailAscension->GetEnemyInfoByFloor(floor);
        if (!enemies || !Do(TrailAscensionStartBattleRequest{.floor = floor})) return;
        const Battle battle = Fight(GameMode::CAMPAIGN, Team(),
                                    [&] { UnitLoader::LoadEnemyFromList(AscensionTeam(*enemies)); });
        Do(TrailAscensionCompletedBattleRequest{
            .result = battle->result, .floor = floor, .logInfo = battle->log});
        if (battle->result != BattleResult::WIN) return;
        Do(TrailAscensionClaimFloorRewardRequest{.floor = floor});
    }
}

/// Those of a run who stand in its team, with their wounds.
static Heroes Fighters(const Heroes& run) {
    Heroes team = kEmpty;
    for (const auto& hero : run)
        if (hero->status != HeroStatus::DIED && hero->idx >= 0) team.push_back(hero);
    return team;
}

/// He takes the easier fights.
void Traveller::PlayDungeon() {
    if (!IsOpen("Fortress")) return;
    if (Section<DungeonMode>(Entity::DUNGEON_MODE).listHeroes.empty()) SaveTeam(GameMode::DUNGEON);
    while (day.minutes > 0) {
        const auto run = Section<DungeonMode>(Entity::DUNGEON_MODE);
        if (run.giftPackFinishedFloor) {
            if (!Do(DungeonClaimRewardRequest{})) return;
            continue;
        }
        if (!run.nextNode) return;
        const int way = std::max(run.nextNode->nodeChosen, 0);
        const DungeonNodeType kind = way ? run.nextNode->nodeRight : run.nextNode->nodeLeft;
        const auto& enemies = kind == DungeonNodeType::NORMAL_BATTLE ? run.nextNode->listEnemiesNormal
                                                                     : run.nextNode->listEnemiesHard;
        DungeonCompletedNodeRequest request{.heroesStatus = kEmpty, .pathChosen = way};
        if (run.nextNode->nodeChosen < 0) Do(DungeonChooseNodeRequest{.node = way});
        if (kind == DungeonNodeType::NORMAL_BATTLE || kind == DungeonNodeType::ELITE_BATTLE ||
            kind == DungeonNodeType::BOSS) {
            if (!Do(DungeonStartBattleRequest{})) return;
            const Battle battle = Fight(GameMode::DUNGEON, Fighters(run.listHeroes),
                                        [&] { UnitLoader::LoadEnemyFromList(enemies); });
            request.result = battle->result;
            request.heroesStatus = RunReport::AfterBattle(run.listHeroes, *battle);
        }
        if (!Do(request) || request.result == BattleResult::LOSE) return;
    }
}

/// What it costs to take a tile of the matrix board: nothing, a fight, or all that is left on the floor.
static int EffortFor(const MatrixMode& run, int tile) {
    using enum EMatrixTile;
    constexpr int kNever = std::numeric_limits<int>::max();
    const EMatrixTile kind = run.GetETileByCurrentStageFloor(tile);
    if (GameMatrixBoardHelper::IsEnemyTile(kind)) return PowerOf(run.GetListEnemiesByCurrentStageFloor(tile));
    if (kind == GATE_OPENED) return kNever - 1;
    const bool isUseful = kind == UNKNOWN || kind == RUNE || kind == TREE_OF_LIFE;
    return isUseful || GameMatrixBoardHelper::IsChestTile(kind) ? 0 : kNever;
}

/// The newest board, the easiest first. Who falls makes room for another, and a defeat ends the run.
void Traveller::PlayMatrix() {
    while (day.minutes > 0 && IsOpen("Matrix")) {
        const auto run = Section<MatrixMode>(Entity::MATRIX_GAME_MODE);
        const auto floor = run.GetCurrentMatrixFloor();
        if (!floor) {
            const int newest = run.GetMaxCurrentStage() + run.IsNewestStageUnlocked(Stage());
            if (run.IsStageCompleted(newest) || !Do(MatrixInitStageRequest{.stage = newest})) return;
            SaveTeam(GameMode::MATRIX);
            continue;
        }
        const auto* board = GameConfigManager::ConfigMatrixGameMode->GetConfigByStage(run.CurrentStage());
        if (!run.HasEnemyInBoard(*board)) Do(MatrixUpdateGateOpenRequest{});
        const int gate = board->GetGateTile(run.CurrentFloorNumber());
        const auto reached = GameMatrixBoardHelper::FindReachable(floor->matrix, {gate}).Cells();
        int next = gate;
        for (int tile = 0; tile < reached.Count(); ++tile)
            if (reached[tile] && EffortFor(run, tile) < EffortFor(run, next)) next = tile;

        bool isOver = next == gate && board->IsFinalFloor(run.CurrentFloorNumber());
        if (const auto enemies = run.GetListEnemiesByCurrentStageFloor(next);
            GameMatrixBoardHelper::IsEnemyTile(floor->GetETileByIndex(next))) {
            Do(MatrixStartBattleRequest{.tileIndex = next});
            const Battle battle = Fight(GameMode::MATRIX, Fighters(run.listHeroes),
                                        [&] { UnitLoader::LoadEnemyFromList(enemies); });
            const Heroes heroes = RunReport::AfterBattle(run.listHeroes, *battle);
            Do(MatrixCompletedBattleRequest{
                .result = battle->result, .playerHeroesStatus = heroes, .tileIndex = next});
            SaveTeam(GameMode::MATRIX, [&](const ConfigHeroRecord& row) {
                return std::ranges::none_of(heroes, [&](const auto& hero) {
                    return hero->id == row.id && hero->status == HeroStatus::DIED;
                });
            });
            isOver = battle->result != BattleResult::WIN;
        } else if (!isOver) {
            isOver = !Do(MatrixInteractTileRequest{.tileIndex = next, .customData = "0"});
        }
        if (isOver) return static_cast<void>(Do(MatrixFinishStageRequest{.stage = run.CurrentStage()}));
    }
}

/// The first clan that takes him, its boss, and a gift for each friend.
void Traveller::PlayClan() {
    const StoredPlayer& record = client_->record;
    List<Text> ids = kEmpty;
    List<bool> yes = kEmpty;
    for (const auto& [id, status] : record.friends) ids.push_back(id), yes.push_back(true);
    Do(FriendApproveRequest{.friendIds = ids, .isApprove = yes});
    Do(FriendSendAndReceiveGiftRequest{.sendList = ids, .receiveList = ids});
    if (!IsOpen("Clan")) return;
    for (const auto& clan : client_->Ask(GetListClanSuggestRequest{.lang = "en"}).listClans)
        if (clan && clan->info && Do(JoinClanRequest{.clanId = clan->info->id})) break;
    Do(ClanCheckInRequest{});
    while (day.minutes > 0 && Do(ClanBossFightBeginRequest{.bossType = ClanBossType::KING_OF_LIGHT})) {
        const Battle battle = Fight(GameMode::CLAN_BOSS_KOL, Team(),
                                    [] { UnitLoader::LoadClanBoss(ClanBossType::KING_OF_LIGHT); });
        Do(ClanBossFightCompletedRequest{.damage = battle->boss ? battle->boss->damage : 0});
    }
}

}  // namespace talvenor::journey
