#include "Answers.h"
#include "config/ConfigHero.h"
#include "config/ConfigHeroLevelCap.h"
#include "config/ConfigSummonHero.h"
#include "config/GameConfigManager.h"
#include "engine/math/Random.h"
#include "engine/text/Parse.h"
#include "net/codes/NetAPIErrorCode.h"
#include "net/messages/HeroMessages.h"
#include "net/messages/SummonMessages.h"
#include "shop/GiftPack.h"

namespace talvenor::backend {
namespace {

int Progress(const StoredItem& hero, const char* key, int missing) {
    return Parse<int32_t>(hero.CustomData.Get(key)).value_or(missing);
}

void Pay(StoredPlayer& player, const char* currency, int amount, int error) {
    int& balance = player.currencies[currency];
    if (balance < amount) throw Refusal{error};
    balance -= amount;
}

HeroLevelUpResponse LevelUp(StoredPlayer& player, const HeroLevelUpRequest& request) {
    StoredItem* hero = player.items.Find(request.heroInstanceId);
    if (!hero || hero->ItemClass != "Hero") throw Refusal{NetAPIErrorCode::WRONG_REQUEST};
    int level = Progress(*hero, "lv", 1);
    if (!request.IsValid() || request.currentLevel != level) throw Refusal{NetAPIErrorCode::WRONG_REQUEST};
    const auto* cap = GameConfigManager::ConfigHeroLevelCap->GetConfigByHeroTierAndDivision(
        Progress(*hero, "t", 0), Progress(*hero, "d", 0));
    if (cap && request.uptoLevel > cap->levelCap) throw Refusal{NetAPIErrorCode::HERO_LEVEL_CAP};

    auto price = [&](const char* currency) {
        return GameConfigManager::ConfigLevelUpHeroRequire->GetResourceRequiredFromToLevel(currency, level,
                                                                                           request.uptoLevel);
    };
    Pay(player, "GO", price("GO"), NetAPIErrorCode::NOT_ENOUGH_GOLD);
    Pay(player, "HX", price("HX"), NetAPIErrorCode::NOT_ENOUGH_HERO_EXP);
    Pay(player, "HE", price("HE"), NetAPIErrorCode::NOT_ENOUGH_HERO_ESSENCE);
    hero->CustomData["lv"] = std::to_string(request.uptoLevel);
    return {};
}

SummonHeroResponse Summon(StoredPlayer& player, const SummonHeroRequest& request) {
    SummonHeroResponse answer{.listHeroId = kEmpty};
    int count = 1;
    bool isForFriends = false;
    switch (request.summonType) {
        case SummonHeroType::GEM:
            Pay(player, "GE", ConfigSummonHero::GetPriceSummonByGem(), NetAPIErrorCode::NOT_ENOUGH_GEM);
            break;
        case SummonHeroType::GEM_PACK10:
            count = 10;
            Pay(player, "GE", ConfigSummonHero::GetPriceSummonPack10ByGem(), NetAPIErrorCode::NOT_ENOUGH_GEM);
            break;
        case SummonHeroType::FRIEND_POINT:
            isForFriends = true;
            Pay(player, "FP", ConfigSummonHero::GetPriceSummonByFriendPoint(),
                NetAPIErrorCode::NOT_ENOUGH_FRIEND_POINT);
            break;
        case SummonHeroType::FRIEND_POINT_PACK10:
            isForFriends = true;
            count = 10;
            Pay(player, "FP", ConfigSummonHero::GetPriceSummonPack10ByFriendPoint(),
                NetAPIErrorCode::NOT_ENOUGH_FRIEND_POINT);
            break;
        default:
            throw Refusal{NetAPIErrorCode::SUMMON_TYPE_NOT_DEFINED};
    }
    for (int i = 0; i < count; ++i) {
        ItemRarity rarity = isForFriends ? ConfigSummonHero::RandomHeroRarityByFriend()
                                         : ConfigSummonHero::RandomHeroRarity(player.Statistic("summonLuck"));
        const auto& heroes = GameConfigManager::configHero->GetListRecordsByRarity(rarity, true);
        if (heroes.empty()) throw Refusal{NetAPIErrorCode::HERO_CONF_NOT_EXIST};
        const auto* hero = heroes[Random::Battle().Int(0, static_cast<int>(heroes.size()))];
        player.AddItem(hero->catalogId).CustomData["t"] = std::to_string(static_cast<int>(rarity));
        answer.listHeroId.push_back(hero->id);
    }
    return answer;
}

const Answers answers(LevelUp, Summon);

}  // namespace
}  // namespace talvenor::backend
