#include <algorithm>
#include <array>
#include <set>

#include "engine/core/Log.h"
#include "engine/text/Parse.h"
#include "engine/text/Strings.h"
#include "model/battle/BattleRun.h"
#include "model/battle/GameMode.h"
#include "model/config/ConfigGear.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "model/data/ClientDataPlayer.h"
#include "model/data/PFHero.h"
#include "model/heroes/ElderTreeInfo.h"
#include "model/heroes/HeroHelper.h"
#include "model/heroes/LevelLimits.h"
#include "model/heroes/Mercenaries.h"
#include "model/heroes/ShopResonate.h"
#include "model/heroes/TrialHeroes.h"
#include "model/items/GameShareUtils.h"
#include "model/items/HeroGearInfo.h"
#include "model/modes/CastleLordInfo.h"
#include "model/modes/DungeonMode.h"
#include "model/modes/MatrixMode.h"
#include "model/net/Debugger.h"
#include "model/shop/ShopPacks.h"

namespace talvenor {
namespace {

constexpr int kBlessedLevel = ShopResonate::kFirstBlessedLevel;

/// Logs a line only once, because screens ask for the same heroes again and again.
void LogOnce(std::string line) {
    static std::set<std::string> logged;
    if (const auto [at, isNew] = logged.insert(std::move(line)); isNew) LogError("{}", *at);
}

bool IsTrial(const ItemInstance& hero) { return hero.ItemClass == "HeroTrial"; }

/// Finds a hero that a run has lent. Only the run knows it.
std::shared_ptr<BattleHeroInfo> FindInRun(const PFData& data, GameMode mode, std::string_view instanceId) {
    BattleRun run;
    if (const auto& dungeon = data.KeyGameMode.DungeonMode; dungeon && mode == GameMode::DUNGEON)
        run.heroes = dungeon->listHeroes;
    if (const auto& matrix = data.KeyMatrix.matrix; matrix && mode == GameMode::MATRIX)
        run.heroes = matrix->listHeroes;
    return run.Find(instanceId);
}

/// Returns the gear of a trial hero: all that its class has of one rarity. The item stores it as
/// "rarity_tier_level".
List<std::shared_ptr<HeroGearInfo>> TrialGears(const ItemInstance& hero, const ConfigHeroRecord& record) {
    const std::string given = PFHeroTrial::GetGearInfo(hero);
    const auto parts = Split(given, '_');
    std::array<int, 3> numbers{};
    bool isWhole = parts.size() == numbers.size();
    for (size_t i = 0; isWhole && i < numbers.size(); ++i) {
        const auto number = Parse<int>(parts[i]);
        isWhole = number.has_value();
        numbers[i] = number.value_or(0);
    }
    List<std::shared_ptr<HeroGearInfo>> worn = kEmpty;
    if (!isWhole) return LogOnce("The gear of " + hero.ItemId + " makes no sense"), worn;
    const auto [rarity, tier, level] = numbers;
    for (const ConfigGearRecord* gear :
         ConfigGear::GetListGearByClass(GameShareUtils::GearClassOf(record), static_cast<ItemRarity>(rarity)))
        worn.push_back(std::make_shared<HeroGearInfo>(
            HeroGearInfo{.idx = worn.Count(), .id = gear->id, .lv = level, .rarity = rarity, .tier = tier}));
    return worn;
}

}  // namespace

bool ClientDataPlayer::IsOpenedStrengthenBlessing() const {
    return Data.KeyShop.shopResonate && Data.KeyShop.shopResonate->IsOpenedStrengthenBlessing();
}
int ClientDataPlayer::GetHeroLevelStrengthenBlessing() const {
    return IsOpenedStrengthenBlessing() ? Data.KeyShop.shopResonate->BlessedLevel() : 1;
}
int ClientDataPlayer::GetHighestHeroLevel() const {
    if (IsOpenedStrengthenBlessing()) return GetHeroLevelStrengthenBlessing();
    const ItemRef hero = Inventory.GetHeroHighestLevel();
    return hero ? GetLevelHero(*hero) : 1;
}
bool ClientDataPlayer::IsHeroResonated(const ItemInstance& hero) const {
    return Data.KeyShop.shopResonate && Data.KeyShop.shopResonate->IsHeroResonating(hero.ItemInstanceId);
}
int ClientDataPlayer::GetLevelElderTree() const {
    return Data.KeyElderTree.elderTreeInfo ? Data.KeyElderTree.elderTreeInfo->currentRank : 0;
}

int ClientDataPlayer::GetLevelHero(const ItemInstance& hero) const {
    if (!IsHeroResonated(hero)) return PFHero::GetLevel(hero);
    return IsOpenedStrengthenBlessing() ? GetHeroLevelStrengthenBlessing() : SeventhBestLevel(Inventory);
}

std::tuple<int, int, int> ClientDataPlayer::RankOfHero(const ItemInstance& hero) const {
    return {GetLevelHero(hero), HeroHelper::TierOf(hero), PFHero::GetDivision(hero)};
}

static int StepsOfBlessing(const ClientDataPlayer& player) {
    return player.IsOpenedStrengthenBlessing() ? player.Data.KeyShop.shopResonate->levelStrengthen : 0;
}
int ClientDataPlayer::GetLevelStrengthen(const ItemInstance& hero) const {
    if (IsTrial(hero)) return ShopResonate::StepsTo(PFHeroTrial::GetLevel(hero));
    return IsHeroResonated(hero) ? StepsOfBlessing(*this) : 0;
}

BattleHeroInfo ClientDataPlayer::GetBattleHeroInfo(const ItemInstance& hero, int level) const {
    BattleHeroInfo info;
    const ConfigHeroRecord* record = HeroHelper::RowOf(hero);
    if (!record) return LogOnce("There is no hero " + hero.ItemId), info;
    info.id = record->id;
    info.instanceId = hero.ItemInstanceId;
    info.level = level == -1 ? GetLevelHero(hero) : level;
    info.tier = HeroHelper::TierOf(hero);
    info.division = PFHero::GetDivision(hero);
    info.levelStrengthen = GetLevelStrengthen(hero);
    info.signatureLevel = PFHero::GetSignatureLevel(hero);
    info.levelTree = GetLevelElderTree();
    info.skinId = MyInventory::GetHeroSkinEquipped(Data.KeyEquippedGear, hero);
    if (IsTrial(hero) && !PFHeroTrial::GetGearInfo(hero).empty())
        return info.listGearEquipped = TrialGears(hero, *record), info;
    const auto worn = Data.KeyEquippedGear.GetEquippedGearsOfHero(hero.ItemInstanceId);
    info.listGearEquipped = Inventory.GetHeroGearsEquipped(worn.get(), hero);
    if (worn && info.listGearEquipped.Count() < worn->CountNumOfWearingGears())
        LogOnce("Equiped Gear not exist in Inventory, hero=" + hero.ItemId);
    return info;
}

std::shared_ptr<BattleHeroInfo> ClientDataPlayer::GetBattleHeroInfo(std::string_view heroInstanceId,
                                                                    GameMode mode) const {
    if (heroInstanceId.empty()) return nullptr;
    if (mode == GameMode::CASTLE_LORD) return GetBattleHeroInfoInCastle(heroInstanceId);
    if (const ItemRef hero = Inventory.FindFromInstanceId(heroInstanceId)) {
        // The server takes trial heroes back up to a minute after their time is over.
        const auto& trials = Data.KeyActivity.trialHeroesOwned;
        if (IsTrial(*hero) && trials && !trials->IsActive(hero->ItemId)) return nullptr;
        auto info = std::make_shared<BattleHeroInfo>(GetBattleHeroInfo(*hero));
        return info->id ? info : nullptr;
    }
    if (heroInstanceId.starts_with("sp_")) return FindInRun(Data, mode, heroInstanceId);
    const auto& rented = Data.KeyFriend.rentMercenaries;
    const auto slot = rented && RentMercenarySlot::IsMercenary(heroInstanceId)
                          ? rented->FindMercenarySlotByInstanceId(heroInstanceId)
                          : nullptr;
    const auto* record =
        slot ? GameConfigManager::configHero->GetConfigRecordByCatalogId(slot->heroItemId) : nullptr;
    if (!record) return nullptr;
    return std::make_shared<BattleHeroInfo>(BattleHeroInfo{.id = record->id,
                                                           .instanceId = heroInstanceId,
                                                           .level = GetHighestHeroLevel(),
                                                           .tier = slot->tier,
                                                           .division = slot->division,
                                                           .listGearEquipped = slot->Gears(),
                                                           .levelStrengthen = StepsOfBlessing(*this),
                                                           .signatureLevel = slot->sig,
                                                           .levelTree = slot->levelTree,
                                                           .skinId = slot->skinId});
}

std::shared_ptr<BattleHeroInfo> ClientDataPlayer::GetUsableBattleHeroInfo(std::string_view heroInstanceId,
                                                                          GameMode mode,
                                                                          TowerRace tower) const {
    const bool isRented = RentMercenarySlot::IsMercenary(heroInstanceId);
    const ItemRef hero = Inventory.FindFromInstanceId(heroInstanceId);
    if ((isRented || (hero && IsTrial(*hero))) && !AllowsBorrowedHeroes(mode)) return nullptr;
    if (isRented && UsesOfRentedLeft(mode, tower) < 1) return nullptr;
    return GetBattleHeroInfo(heroInstanceId, mode);
}

int ClientDataPlayer::UsesOfRented(GameMode mode) const {
    const bool isRun = mode == GameMode::DUNGEON || mode == GameMode::MATRIX;
    const auto& subscription = Data.KeyShop.subscriptionPack;
    return !isRun && subscription && subscription->IsSubscribed() ? 2 : 1;
}
int ClientDataPlayer::UsesOfRentedLeft(GameMode mode, TowerRace tower) const {
    const auto& rented = Data.KeyFriend.rentMercenaries;
    return UsesOfRented(mode) - (rented ? rented->GetUseCount(mode, tower) : 0);
}

std::shared_ptr<BattleHeroInfo> ClientDataPlayer::GetBattleHeroInfoInCastle(
    std::string_view heroInstanceId) const {
    const ItemRef hero = Inventory.FindFromInstanceId(heroInstanceId);
    if (!hero) return nullptr;
    auto info = std::make_shared<BattleHeroInfo>(GetBattleHeroInfo(*hero));
    if (!info->id) return nullptr;
    info->level = kBlessedLevel + std::max(info->level - kBlessedLevel, 0) / 10;
    info->tier = 5;
    info->division = 4;
    info->skinId = PFHero::GetSkinId(*hero);
    for (const auto& gear : info->listGearEquipped) {
        gear->lv = 5;
        gear->tier = 2;
        gear->isRaceBonus = false;
    }
    if (const auto& castles = Data.KeyCastleLord.castleLordInfo)
        info->hpPercent = castles->dictInjuredHeroes.Get(info->id, 1.f);
    return info;
}

HeroTeams ClientDataPlayer::GetCastleAttackingFormation() const {
    const auto& castles = Data.KeyCastleLord.castleLordInfo;
    return castles && !castles->castleLordAtkData.empty() ? castles->castleLordAtkData : HeroTeams();
}

}  // namespace talvenor
