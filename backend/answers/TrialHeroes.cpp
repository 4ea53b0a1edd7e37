#include "model/heroes/TrialHeroes.h"

#include <algorithm>

#include "Answers.h"
#include "ChangeHandler.h"
#include "ComputerPlayers.h"
#include "DefendingTeams.h"
#include "Formations.h"
#include "Owned.h"
#include "PeriodicUpdate.h"
#include "SendMail.h"
#include "engine/text/Format.h"
#include "foundation/UtcTime.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "model/data/ClientDataPlayer.h"
#include "model/data/PFHero.h"
#include "model/heroes/HeroHelper.h"
#include "model/items/GiftPack.h"
#include "model/items/ItemRarity.h"
#include "model/net/messages/HeroMessages.h"

namespace talvenor::backend {

/// Lends a hero who is on offer, as strong as the player's best one.
static GetTrialHeroResponse Claim(StoredPlayer& player, const GetTrialHeroRequest& request) {
    const auto offers = player.Section<EventTrialHero>();
    auto owned = player.Section<TrialHeroOwned>();
    if (!offers.IsActive(request.heroTrialId) || owned.HasTrialHero(request.heroTrialId))
        throw Refusal{Error::WRONG_REQUEST};
    for (const auto& offer : offers.trialHeroes) {
        if (offer->heroId != request.heroTrialId) continue;
        const DateTime now = UtcTime::Now();
        owned.listOwnedTrialHeroes.push_back(
            std::make_shared<TrialHeroInfo>(TrialHeroInfo{.heroId = offer->heroId,
                                                          .startAt = now,
                                                          .endAt = now.AddDays(std::max(offer->daysTrial, 1)),
                                                          .daysTrial = offer->daysTrial}));
        break;
    }
    player.SetSection(owned);

    GiftPack lent;
    lent.AddItem(request.heroTrialId, 1);
    const auto reward = Give(player, std::move(lent));
    ItemInstance& hero = *player.FindItem(request.heroTrialId);
    const ItemInstance* model = player.items.Find(request.highestPowerHeroId);
    const auto* record = HeroHelper::RowOf(hero);
    const int rarity = record ? static_cast<int>(record->GetHeroRarity()) : 0;
    const int level = model ? DefendingTeams::AsClient(player)->GetLevelHero(*model) : 1;
    const int modelTier = model ? HeroHelper::TierOf(*model) : 0, tier = std::max(rarity, modelTier);
    const int division =
        model && modelTier >= rarity ? PFHero::GetDivision(*model) : 0;  // each tier begins anew
    hero.SetInt("lv", level);
    hero.SetInt("t", tier);
    hero.SetInt("d", division);
    reward->heroTrialCustomData = Format("{0}_{1}_{2}", level, tier, division);
    PFHeroTrial::SetGearInfo(hero, std::to_string(rarity) + "_0_0");
    return {.reward = reward};
}

static const Answers answers(Claim);

static const SavedKey kTurn("turn of heroes on trial");

/// Offers the next legendary hero whom the player doesn't own; none if he owns them all. Heroes who were lent
/// before can come again.
static void OfferNext(StoredPlayer& player) {
    constexpr int kDaysLent = 3;
    EventTrialHero offers;
    const auto& heroes = GameConfigManager::configHero->GetListRecordsByRarity(ItemRarity::Legendary, true);
    int& turn = player.session[kTurn];
    for (size_t tries = heroes.size(); tries > 0 && offers.trialHeroes.empty(); --tries) {
        const auto* hero = heroes[static_cast<size_t>(turn++) % heroes.size()];
        if (player.OwnsHero(hero->catalogId)) continue;
        offers.trialHeroes.push_back(
            std::make_shared<TrialHeroInfo>(TrialHeroInfo{.heroId = hero->catalogId + "_Trial",
                                                          .startAt = UtcTime::NextMonday().AddDays(-7),
                                                          .endAt = UtcTime::NextMonday(),
                                                          .daysTrial = kDaysLent}));
    }
    player.SetSection(offers);
}

/// Takes back heroes whose trial is over, and tells the player, whose team may be weaker now.
static const PeriodicUpdate over("trials that are over", [](StoredPlayer& player) {
    for (const auto& lent : player.Section<TrialHeroOwned>().listOwnedTrialHeroes) {
        const ItemInstance* hero = lent->endAt <= UtcTime::Now() ? player.FindItem(lent->heroId) : nullptr;
        if (!hero) continue;
        player.items.Remove(Text(hero->ItemInstanceId));
        SavePowers(player);
        SendMail(player, PrivateMail{.title = "UI_MAIL_TRIAL_OVER",
                                     .body = "UI_MAIL_TRIAL_OVER_TEXT",
                                     .type = MailType::GRAND_TOURNAMENT});
    }
});

static const PeriodicUpdate offers("hero on trial", WeekOf, [](StoredPlayer& player, GameServer& server) {
    over.RunIfDue(player, server);  // needs the list from which the next lines remove heroes
    auto owned = player.Section<TrialHeroOwned>();
    if (std::erase_if(owned.listOwnedTrialHeroes,
                      [now = UtcTime::Now()](const auto& lent) { return lent->endAt <= now; }))
        player.SetSection(owned);
    if (!ComputerPlayers::Is(player)) OfferNext(player);
});

/// Offers another hero once the player owns this one.
static const ChangeHandler stays([](const StoredPlayer&, StoredPlayer& player) {
    for (const auto& offer : player.Section<EventTrialHero>().trialHeroes)
        if (player.OwnsHero(offer->heroId.substr(0, offer->heroId.rfind("_Trial")))) return OfferNext(player);
});

}  // namespace talvenor::backend
