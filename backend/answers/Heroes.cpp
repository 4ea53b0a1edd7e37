#include <algorithm>

#include "Answers.h"
#include "DefendingTeams.h"
#include "Equipment.h"
#include "Owned.h"
#include "PeriodicUpdate.h"
#include "engine/text/Strings.h"
#include "model/config/ConfigHero.h"
#include "model/config/ConfigLevelUpHeroRequire.h"
#include "model/config/ConfigSignatureItem.h"
#include "model/config/GameConfigManager.h"
#include "model/data/ClientDataPlayer.h"
#include "model/data/PFHero.h"
#include "model/heroes/ElderTreeInfo.h"
#include "model/heroes/HeroHelper.h"
#include "model/heroes/LevelLimits.h"
#include "model/items/GiftPack.h"
#include "model/net/messages/HeroMessages.h"
#include "model/rules/GameFormula.h"
#include "model/rules/GameUtils.h"

namespace talvenor::backend {
namespace {

/// Returns the price of raising a hero's level. Each row of the table holds the price of reaching its level.
int PriceOfLevels(const char* currency, int from, int to) {
    return GameConfigManager::ConfigLevelUpHeroRequire->GetResourceRequiredFromToLevel(currency, from + 1,
                                                                                       to + 1);
}

int ErrorOf(LevelLimit limit) {
    switch (limit) {
        case LevelLimit::None:
            return Error::SUCCESSFUL;
        case LevelLimit::InSlot:
            return Error::HERO_LEVEL_IN_RESONATING;
        case LevelLimit::Resonance:
        case LevelLimit::BestHeroes:
            return Error::HERO_HEPTAGON_LEVEL;
        case LevelLimit::LastLevel:
        case LevelLimit::Ascension:
            break;
    }
    return Error::HERO_LEVEL_CAP;
}

HeroLevelUpResponse LevelUp(StoredPlayer& player, const HeroLevelUpRequest& request) {
    ItemInstance& hero = HeroOf(player, request.heroInstanceId);
    const int level = PFHero::GetLevel(hero);
    const auto client = DefendingTeams::AsClient(player);
    if (client->IsOpenedStrengthenBlessing()) throw Refusal{Error::HERO_LEVEL_UP_STRENGTHEN_BLESSING};
    if (!HeroHelper::RowOf(hero)) throw Refusal{Error::HERO_ID_CONF_NOT_FOUND};
    if (request.currentLevel != level) throw Refusal{Error::HERO_INSTANCE_IS_DIRTY};
    for (int from = level; from < request.uptoLevel; ++from)
        if (const int error = ErrorOf(LimitOf(hero, from, *client))) throw Refusal{error};

    for (const char* currency : {"GO", "HX", "HE"})
        Pay(player, currency, PriceOfLevels(currency, level, request.uptoLevel));
    hero.SetInt("lv", request.uptoLevel);
    player.CountAction("LEVEL_UP_HERO", request.uptoLevel - level);
    return {};
}

/// Turns the shards that are left over from a fully ascended hero into experience of the elder tree. Shards
/// of the hero that come later are turned into it at once.
void ConvertShardsToElderExp(StoredPlayer& player, const ConfigHeroRecord& hero) {
    const ItemInstance* left = player.FindItem(hero.GetHeroShardId());
    if (!left || !GameUtils::IsMaxAscend(player.FindItem(hero.catalogId))) return;
    const int shards = left->FindRemainQuantity();
    player.items.Remove(Text(left->ItemInstanceId));
    player.AddShards(hero.GetHeroShardId(), shards);
}
/// Runs once for each player, for heroes who were fully ascended before this rule existed.
const PeriodicUpdate leftovers(
    "shards left over", [](DateTime) { return 1; },
    [](StoredPlayer& player) {
        for (const auto* hero : GameConfigManager::configHero->Records())
            ConvertShardsToElderExp(player, *hero);
    });

HeroAscendResponse Ascend(StoredPlayer& player, const HeroAscendRequest& request) {
    const auto* record = GameConfigManager::configHero->GetConfigRecordById(request.heroId);
    if (!record) throw Refusal{Error::HERO_ID_CONF_NOT_FOUND};
    ItemInstance* hero = player.FindItem(record->catalogId);
    if (!hero) throw Refusal{Error::HERO_INSTANCE_NOT_EXIST};
    if (GameUtils::IsMaxAscend(hero)) throw Refusal{Error::MAX_HERO_ASCEND};

    int tier = HeroHelper::TierOf(*hero), division = PFHero::GetDivision(*hero);
    int shards = GameFormula::GetRequireShardAscendByTier(tier, division);
    if (shards == 0) throw Refusal{Error::HERO_ACSEND_COMMON};
    std::tie(tier, division) = GameFormula::GetNextAscendTierDivision(tier, division);
    hero->SetInt("t", tier);
    hero->SetInt("d", division);
    Use(player, record->GetHeroShardId(), shards, Error::NOT_ENOUGH_HERO_SHARD);
    player.CountAction("ASCEND_HERO");
    if (const int exp = ElderTreeInfo::ExpOfAscension(tier, division))
        player.AddElderExp(record->GetHeroShardId(), exp);
    ConvertShardsToElderExp(player, *record);
    return {};
}

/// Sets a hero back to level 1 and returns what his levels have cost, including the price of the first row.
HeroResetResponse Reset(StoredPlayer& player, const HeroResetRequest& request) {
    ItemInstance& hero = HeroOf(player, request.heroInstanceId);
    int level = PFHero::GetLevel(hero);
    if (level < 2) throw Refusal{Error::HERO_LEVEL_RESET_INVALID};
    Pay(player, "GE", GameFormula::GemCostResetHero);
    hero.SetInt("lv", 1);
    UnequipAll(player, request.heroInstanceId);

    GiftPack prices;
    for (const char* currency : {"GO", "HX", "HE"})
        prices.IncCurrency(currency, PriceOfLevels(currency, 0, level));
    return {.giftPack = GiveInReturn(player, std::move(prices))};
}

/// Gives gems when a hero's story is read for the first time.
HeroClaimStoryRewardResponse ClaimStory(StoredPlayer& player, const HeroClaimStoryRewardRequest& request) {
    ItemInstance& hero = HeroOf(player, request.heroInstanceId);
    if (PFHero::IsGotStoryReward(hero)) throw Refusal{Error::HERO_GOT_STORY_REWARD};
    PFHero::SetGotStoryReward(hero, true);
    GiftPack reward;
    reward.IncGem(HeroClaimStoryRewardRequest::kGems);
    return {.reward = Give(player, std::move(reward))};
}

/// Raises the signature item by one level, for emblems. Level -1 means that it isn't awake yet. Missing
/// emblems of the hero's race are replaced by choice chests.
SignatureLevelUpResponse RaiseSignature(StoredPlayer& player, const SignatureLevelUpRequest& request) {
    ItemInstance& hero = HeroOf(player, request.heroInstanceId);
    const int level = PFHero::GetSignatureLevel(hero), next = level + 1;
    if (request.currentLevel != level || request.uptoLevel != next)
        throw Refusal{Error::HERO_INSTANCE_IS_DIRTY};
    const auto* record = HeroHelper::RowOf(hero);
    const auto* item = GameConfigManager::ConfigSignatureItem->GetConfigByHeroCatalogId(hero.ItemId);
    if (!record || !item || !item->enable || HeroHelper::TierOf(hero) < ConfigSignatureItem::kActivationTier)
        throw Refusal{Error::WRONG_REQUEST};
    if (static_cast<float>(next) > item->maxLevel) throw Refusal{Error::SIGNATURE_LEVEL_CAP};

    const auto& price = *GameConfigManager::ConfigSignatureEnhance->GetConfigByLevel(next);
    const auto take = [&](const std::string& emblem, int count) {
        if (count > 0) Use(player, emblem, count, Error::SIGNATURE_NOT_ENOUGH_RESOURCE);
    };
    if (price.regular > 0 || price.super > 0) {
        take(price.regular > 0 ? "EMBLEM_REGULAR" : "EMBLEM_SUPER", price.GetResourceRequired());
    } else {
        const std::string emblem = "EMBLEM_" + ToUpper(ToString(record->Race_()));
        const int own = std::min(price.mighty, CountOf(player, emblem));
        take(emblem, own);
        take("ITEM_EMBLEM", price.mighty - own);
    }
    hero.SetInt("sig", next);
    return {};
}

const Answers answers(LevelUp, Ascend, Reset, ClaimStory, RaiseSignature);

}  // namespace
}  // namespace talvenor::backend
