#include <algorithm>

#include "engine/text/Strings.h"
#include "foundation/UtcTime.h"
#include "model/config/ConfigElderTreeLevel.h"
#include "model/config/ConfigEventLogin.h"
#include "model/config/ConfigFeatureUnlock.h"
#include "model/config/ConfigHero.h"
#include "model/config/ConfigHeroSkinShop.h"
#include "model/config/ConfigSignatureItem.h"
#include "model/config/GameConfigManager.h"
#include "model/data/ClientDataPlayer.h"
#include "model/data/PFHero.h"
#include "model/events/LoginRewards.h"
#include "model/events/RiseOfEmpire.h"
#include "model/heroes/ElderTreeInfo.h"
#include "model/heroes/HeroHelper.h"
#include "model/modes/CastleLordInfo.h"
#include "model/shop/ShopOffers.h"
#include "model/social/ClanActivity.h"

namespace talvenor {

bool ClientDataPlayer::IsUnlocked(GameFeature feature) const {
    return ConfigFeatureUnlock::IsUnlocked(feature, Statistic.Stage);
}
bool ClientDataPlayer::IsJoinedClan() const { return Data.KeyClan.info && !Data.KeyClan.info->id.empty(); }

int ClientDataPlayer::GetTotalCastleTicket() const {
    const auto& castles = Data.KeyCastleLord.castleLordInfo;
    return (castles ? castles->freeTicket : 0) + Inventory.CountOf("CASTLE_TICKET");
}

int ClientDataPlayer::GetClanBossCountLimit() const {
    return ClanActivity::BossFightsADay(Statistic.VipLevel);
}

Items ClientDataPlayer::GetFreeGears() const {
    const auto worn = Data.KeyEquippedGear.GetALLEquippedGears();
    Items gears = Inventory.FindFromItemClass("Gear");
    std::erase_if(gears, [&](const ItemRef& gear) { return worn.contains(gear->ItemInstanceId); });
    return gears;
}

ItemRef ClientDataPlayer::GetEmblemByRace(ERace race) const {
    return Inventory.FirstOfItemId("EMBLEM_" + ToUpper(ToString(race)));
}
int ClientDataPlayer::GetNumEmblemByRace(ERace race) const {
    const ItemRef emblem = GetEmblemByRace(race);
    return emblem ? emblem->RemainingUses.value_or(0) : 0;
}

bool ClientDataPlayer::HasResourceToLevelUpSignatureByHero(const ItemInstance& hero) const {
    const auto* record = HeroHelper::RowOf(hero);
    return hero.ItemClass == "Hero" && record && record->GetHeroRarity() != ItemRarity::Common &&
           HeroHelper::TierOf(hero) >= ConfigSignatureItem::kActivationTier &&
           HasResourceToLevelupSignature(PFHero::GetSignatureLevel(hero) + 1, record->Race_());
}
bool ClientDataPlayer::HasResourceToLevelupSignature(int level, ERace race) const {
    const auto* price = GameConfigManager::ConfigSignatureEnhance->GetConfigByLevel(level);
    if (!price) return false;
    if (price->regular >= 1) return GetNumEmblemRegular() >= price->regular;
    if (price->super >= 1) return GetNumEmblemSuper() >= price->super;
    return race != ERace::None && GetNumEmblemChest() + GetNumEmblemByRace(race) >= price->mighty;
}

bool ClientDataPlayer::HasElderTreeExp() const {
    const auto& levels = GameConfigManager::ConfigElderTreeLevel->Records();
    const auto& tree = Data.KeyElderTree.elderTreeInfo;
    return !levels.empty() && Statistic.ElderLevel < levels.back()->level && tree &&
           !tree->expElderTreeBonus.empty();
}

bool ClientDataPlayer::IsWeekOf(CircleEventID event) const {
    const auto& weekly = Data.KeyEventOffer.weeklyEvent;
    return weekly && weekly->IsEventPlayerActive(event, Statistic.Stage);
}

/// Returns whether a day of the comeback calendar is left to claim.
bool ClientDataPlayer::IsComebackLoginActive() const {
    const auto& comeback = Data.KeyReward.ComebackLoginReward;
    const auto& table = *GameConfigManager::ConfigComebackLogin;
    return comeback && comeback->activeAt > DateTime() && comeback->activeAt <= UtcTime::Now() &&
           table.IsEnabled() && comeback->currentDayIdx < table.Records()[0]->Rewards.Count() - 1;
}
bool ClientDataPlayer::CanClaimComebackLogin() const {
    return IsComebackLoginActive() && UtcTime::Now() >= Data.KeyReward.ComebackLoginReward->canClaimAt;
}
bool ClientDataPlayer::IsComebackEventActive() const {
    const auto& comeback = Data.KeyReward.ComebackLoginReward;
    return comeback && GameConfigManager::ConfigComebackLogin->IsEnabled() &&
           UtcTime::Now() < comeback->EventConcludeAt;
}

bool ClientDataPlayer::IsShowLoginOffer() const {
    const auto& offer = Data.KeyShop.shopLoginOffer;
    return offer && UtcTime::Now() > offer->showAt && UtcTime::Now() < offer->expiredAt;
}
bool ClientDataPlayer::HasNotSeenSkinsInShop() const {
    const auto& seen = Data.KeyShop.shopSkinOffer;
    return std::ranges::any_of(GameConfigManager::ConfigHeroSkinShop->Records(), [&](const auto* skin) {
        return skin->available && !(seen && seen->seenSkinIds.Contains(skin->skinId));
    });
}
bool ClientDataPlayer::IsEventRiseOfEmpireActive() const {
    const auto& event = Data.KeyActivity.riseOfEmpire;
    return event && IsVerified() && !event->IsExpired();
}

}  // namespace talvenor
