#include "model/data/PlayerSections.h"

#include "engine/describe/Describe.h"
#include "model/data/CreateRecords.h"
#include "model/events/LoginRewards.h"
#include "model/heroes/ElderTreeInfo.h"
#include "model/heroes/Mercenaries.h"
#include "model/heroes/TrialHeroes.h"
#include "model/modes/DungeonMode.h"
#include "model/modes/MatrixMode.h"
#include "model/modes/TowerKind.h"
#include "model/modes/TowerRaceMode.h"
#include "model/modes/TrailAscensionInfo.h"
#include "model/pvp/GrandTournament.h"
#include "model/shop/AdsReward.h"
#include "model/shop/BattlePass.h"
#include "model/shop/OfferEvents.h"
#include "model/shop/ShopOffers.h"
#include "model/social/ClanActivity.h"
#include "model/social/ClanWar.h"
#include "model/social/FriendExplore.h"
#include "model/social/FriendRecords.h"
#include "model/social/GiftMails.h"

namespace talvenor {

DESCRIBE(KeyGameMode, Member<&Self::DungeonMode>("d"), Member<&Self::TowerBeast>("tb"),
         Member<&Self::TowerElf>("te"), Member<&Self::TowerGoblin>("tg"), Member<&Self::TowerHuman>("th"),
         Member<&Self::TowerUndead>("tu"), Member<&Self::GrandTournamentBet>("gt"));
DESCRIBE(KeyMatrix, Member<&Self::matrix>("0"));
DESCRIBE(KeyElderTree, MEMBERS(elderTreeInfo));
DESCRIBE(KeyTrailAscension, Member<&Self::info>("0"));
DESCRIBE(KeyUndefinedMailBox, Member<&Self::UndefinedMails>("0"), Member<&Self::ClaimedMails>("1"));
DESCRIBE(KeyBigOffer, Member<&Self::firstPurchase>("0"), Member<&Self::giftOfSaint>("1"),
         Member<&Self::miracleGift>("2"), Member<&Self::fortuneGift>("3"));
DESCRIBE(KeyBattlePass, Member<&Self::heroic>("0"), Member<&Self::crusade>("1"), Member<&Self::glorius>("2"),
         Member<&Self::gloriusDailyLimit>("gl"));
DESCRIBE(KeyFriend, Member<&Self::friendReward>("0"), Member<&Self::rentMercenaries>("1"),
         Member<&Self::mercenaryApplications>("2"), Member<&Self::heroesOnLoan>("3"),
         Member<&Self::loanApplicants>("4"), Member<&Self::resetMercenaryAt>("5"),
         Member<&Self::version>("6"), Member<&Self::friendReferral>("7"), Member<&Self::friendExplore>("8"));
DESCRIBE(KeyClan, Member<&Self::info>("0"), Member<&Self::activity>("1"), Member<&Self::application>("2"),
         Member<&Self::clanWar>("3"));
DESCRIBE(KeyAds, Member<&Self::arenaLuckyWheel>("a"), Member<&Self::tournamentLuckyWheel>("t"),
         Member<&Self::dungeonLuckyWheel>("d"), Member<&Self::matrixLuckyWheel>("m"));
DESCRIBE(KeyEventOffer, Member<&Self::EventBlackFriday>().NotInJson(),
         Member<&Self::weeklyEvent>().NotInJson(), Member<&Self::HeroGrowthEvent>().NotInJson(),
         Member<&Self::HeroGrowthCustom>().NotInJson(), Member<&Self::EventSkinOffer>().NotInJson());
DESCRIBE(KeyEventTrial, Member<&Self::TrialHero>().NotInJson());

KeyGameMode::KeyGameMode() { CreateRecords(*this); }
KeyMatrix::KeyMatrix() { CreateRecords(*this); }
KeyElderTree::KeyElderTree() { CreateRecords(*this); }
KeyTrailAscension::KeyTrailAscension() { CreateRecords(*this); }
KeyUndefinedMailBox::KeyUndefinedMailBox() { CreateRecords(*this); }
KeyBigOffer::KeyBigOffer() { CreateRecords(*this); }
KeyBattlePass::KeyBattlePass() { CreateRecords(*this); }
KeyFriend::KeyFriend() { CreateRecords(*this); }
KeyClan::KeyClan() { CreateRecords(*this); }
KeyAds::KeyAds() { CreateRecords(*this); }
KeyEventOffer::KeyEventOffer() { CreateRecords(*this); }
KeyEventTrial::KeyEventTrial() { CreateRecords(*this); }

bool KeyGameMode::IsTowerRaceLimited(TowerRace race) const {
    const auto today = TowerKind::Of(race).today;
    return today && this->*today && (this->*today)->IsLimited();
}

}  // namespace talvenor
