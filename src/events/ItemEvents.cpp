#include "events/ItemEvents.h"

#include "engine/describe/Describe.h"
#include "events/GameEventType.h"
#include "heroes/team_setup/BattleHeroInfo.h"
#include "pvp/Leaderboards.h"
#include "shop/ShopOffers.h"

namespace talvenor {

using enum EventItemCanCollectable;

EventCollectKey::EventCollectKey() : EventModel(GameEventType::Collect_Key, AFK | DAILY_QUEST) {}
EventCustomBundle::EventCustomBundle() : EventModel(GameEventType::Custom_Bundle) {}
EventFortuneWheel::EventFortuneWheel()
    : EventModel(GameEventType::FortuneWheel, AFK | DAILY_QUEST | EVENT_DEALS | NAGA_BOSS_HUNT) {}
EventHalloween::EventHalloween() : EventModel(GameEventType::Halloween, AFK | DAILY_QUEST | CLAN_BOSS) {}
EventLunar::EventLunar()
    : EventModel(GameEventType::Lunar, AFK | DAILY_QUEST | EVENT_DEALS | LUNAR_BOSS_HUNT) {}
EventTheLostTreasure::EventTheLostTreasure() : EventModel(GameEventType::The_Lost_Treasure) {}
EventTreasureHunter::EventTreasureHunter() : EventModel(GameEventType::Treasure_Hunter, AFK | DAILY_QUEST) {}
EventLostSigil::EventLostSigil() : EventModel(GameEventType::Lost_Sigil) {}

DESCRIBE(ExchangeItem, Member<&ExchangeItem::id>(0), Member<&ExchangeItem::numExchanged>(1));
DESCRIBE(CollectKeyItemRewarded, Member<&CollectKeyItemRewarded::configId>(0),
         Member<&CollectKeyItemRewarded::numRewarded>(1));
DESCRIBE(EventCollectKey, Extends<EventModel>(), Member<&EventCollectKey::floor>(100),
         Member<&EventCollectKey::claimedDesireReward>(101), Member<&EventCollectKey::hasBegun>(102),
         Member<&EventCollectKey::itemDesire>(103), Member<&EventCollectKey::listBrickUnlocked>(104),
         Member<&EventCollectKey::listRewarded>(105), Member<&EventCollectKey::firstInit>(106),
         Member<&EventCollectKey::defaultItem>(107));
DESCRIBE(EventCustomBundle, Extends<EventModel>(), Member<&EventCustomBundle::eventOffers>(100),
         Member<&EventCustomBundle::claimedFree>(101));
DESCRIBE(EventFortuneWheel, Extends<EventModel>(), Member<&EventFortuneWheel::progressPoint>(100),
         Member<&EventFortuneWheel::claimedChestId>(101), Member<&EventFortuneWheel::usedFirstSpin>(102),
         Member<&EventFortuneWheel::seenEvent>(103), Member<&EventFortuneWheel::seenBossDaily>(104));
DESCRIBE(EventHalloween, Extends<EventModel>(), Member<&EventHalloween::listExchangeItem>(100));
DESCRIBE(EventLunar, Extends<EventModel>(), Member<&EventLunar::listExchangeItem>(100),
         Member<&EventLunar::flagSeenDaily>(101), Member<&EventLunar::flagSeenBossDaily>(102),
         Member<&EventLunar::unlockStage>(103));
DESCRIBE(EventTheLostTreasure, Extends<EventModel>(), Member<&EventTheLostTreasure::listSlotClaimed>(100),
         Member<&EventTheLostTreasure::listHorizontalClaimed>(101),
         Member<&EventTheLostTreasure::listVerticalClaimed>(102),
         Member<&EventTheLostTreasure::claimedFinalTreasure>(103),
         Member<&EventTheLostTreasure::questProgress>(104));
DESCRIBE(EventTreasureHunter, Extends<EventModel>(), Member<&EventTreasureHunter::listExchangeItem>(100),
         Member<&EventTreasureHunter::itemAccumulate>(101),
         Member<&EventTreasureHunter::listChestClaimed>(102));
DESCRIBE(EventLostSigil, Extends<EventModel>(), Member<&EventLostSigil::beastSigil>(100),
         Member<&EventLostSigil::elfSigil>(101), Member<&EventLostSigil::goblinSigil>(102),
         Member<&EventLostSigil::humanSigil>(103), Member<&EventLostSigil::undeadSigil>(104),
         Member<&EventLostSigil::demonSigil>(105), Member<&EventLostSigil::godSigil>(106),
         Member<&EventLostSigil::nagaSigil>(107), Member<&EventLostSigil::listExchangeItem>(108),
         Member<&EventLostSigil::curOpponentTeam>(109), Member<&EventLostSigil::curOpponentProfile>(110),
         Member<&EventLostSigil::listOpponentIdMatched>(111),
         Member<&EventLostSigil::hasFreeRefreshTicket>(112));

}  // namespace talvenor
