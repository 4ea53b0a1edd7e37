#include "Answers.h"
#include "Owned.h"
#include "config/ConfigHero.h"
#include "config/ConfigSummonHero.h"
#include "config/GameConfigManager.h"
#include "engine/math/Random.h"
#include "net/codes/NetAPIErrorCode.h"
#include "net/messages/SummonMessages.h"
#include "rules/GameFormula.h"

namespace talvenor::backend {
namespace {

/// Whom the player has already turns into shards of himself.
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
        if (rarity != ItemRarity::Common && player.FindItem(hero->catalogId))
            player.AddItem(hero->GetHeroShardId(), GameFormula::GetConvertShardByItemRarity(rarity));
        else
            player.AddItem(hero->catalogId).SetInt("t", static_cast<int>(rarity));
        answer.listHeroId.push_back(hero->id);
    }
    return answer;
}

const Answers answers(Summon);

}  // namespace
}  // namespace talvenor::backend
