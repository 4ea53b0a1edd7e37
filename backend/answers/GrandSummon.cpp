#include <algorithm>

#include "Answers.h"
#include "Owned.h"
#include "SummonedHero.h"
#include "foundation/ExtensionMethods.h"
#include "model/config/ConfigHero.h"
#include "model/config/ConfigSummonHero.h"
#include "model/config/GameConfigManager.h"
#include "model/heroes/SummonRules.h"
#include "model/items/GiftPack.h"
#include "model/net/messages/SummonMessages.h"
#include "model/shop/ShopSummon.h"

namespace talvenor::backend {
namespace {

constexpr int kLegendaryRow = 0,
              kEpicRow = 1;  // these rows stand for the heroes that the player has chosen

ShopGrandSummon ChoiceOf(const StoredPlayer& player) {
    auto choice = player.Section<ShopGrandSummon>();
    if (choice.itemHeroEpicSelected == 0) choice.itemHeroEpicSelected = kGrandEpicHero;
    if (choice.itemHeroLegendSelected == 0) choice.itemHeroLegendSelected = kGrandLegendaryHero;
    return choice;
}

/// Takes the price; returns the number of summons.
int TakePrice(StoredPlayer& player, GrandSummonType type) {
    using Type = GrandSummonType;
    switch (type) {
        case Type::GEM:
            Pay(player, "GE", ConfigGrandSummon::PriceSummonByGem);
            return 1;
        case Type::GEM_PACK10:
            Pay(player, "GE", ConfigGrandSummon::PriceSummonPack10ByGem);
            return 10;
        case Type::GRAND_SCROLL:
            Use(player, "GRAND_SCROLL", 1, Error::NOT_ENOUGH_GRAND_SCROLL);
            return 1;
        case Type::GRAND_SCROLL_PACK10:
            Use(player, "GRAND_SCROLL", 10, Error::NOT_ENOUGH_GRAND_SCROLL);
            return 10;
    }
    throw Refusal{Error::SUMMON_TYPE_NOT_DEFINED};
}

const ConfigGrandSummonRecord& Draw() {
    const auto* row = Extensions::GetRandomByWeight(GameConfigManager::configGrandSummon->Records(),
                                                    [](const auto* one) { return one->dropRate; });
    return row ? *row : throw Refusal{Error::CONF_GRAND_SUMMON_INVLAID};
}

/// Summons heroes, and names them in the answer. For heroes whom the player already has, the client shows
/// shards.
GrandSummonResponse Summon(StoredPlayer& player, const GrandSummonRequest& request) {
    const int count = TakePrice(player, request.summonType);
    ShopGrandSummon choice = ChoiceOf(player);
    std::vector<const ConfigGrandSummonRecord*> rows(count);
    for (auto& row : rows) row = &Draw();
    const bool isFirstTen = count == 10 && choice.usedFirst10 < 1;
    if (isFirstTen && std::ranges::none_of(rows, [](const auto* row) { return row->id <= kEpicRow; }))
        rows.back() = GameConfigManager::configGrandSummon->GetConfigById(kEpicRow);
    if (count == 10) ++choice.usedFirst10;
    player.SetSection(choice);

    auto shown = std::make_shared<GiftPack>();
    GiftPack won;
    for (const auto* row : rows) {
        if (row->id == kLegendaryRow || row->id == kEpicRow) {
            const auto* hero = GameConfigManager::configHero->GetConfigRecordById(
                row->id == kLegendaryRow ? choice.itemHeroLegendSelected : choice.itemHeroEpicSelected);
            if (!hero) throw Refusal{Error::HERO_CONF_NOT_EXIST};
            shown->AddItem(hero->catalogId, 1);
            AddSummoned(won, player, *hero);
            continue;
        }
        for (GiftPack* pack : {shown.get(), &won})
            row->itemId == "Gem" ? pack->IncGem(row->quantity) : pack->AddItem(row->itemId, row->quantity);
    }
    player.Grant(won);
    player.CountAction("SUMMON_HERO", count);
    return {.giftPack = shown};
}

GrandSummonChangeHeroResponse ChangeHero(StoredPlayer& player, const GrandSummonChangeHeroRequest& request) {
    const auto check = [](int id, ItemRarity rarity) {
        const auto* hero = GameConfigManager::configHero->GetConfigRecordById(id);
        if (!hero || hero->unableSummon || hero->GetHeroRarity() != rarity)
            throw Refusal{Error::HERO_CONF_NOT_EXIST};
    };
    check(request.heroEpicId, ItemRarity::Epic);
    check(request.heroLegendId, ItemRarity::Legendary);
    ShopGrandSummon choice = ChoiceOf(player);
    choice.itemHeroEpicSelected = request.heroEpicId;
    choice.itemHeroLegendSelected = request.heroLegendId;
    player.SetSection(choice);
    return {};
}

const Answers answers(Summon, ChangeHero);

}  // namespace
}  // namespace talvenor::backend
