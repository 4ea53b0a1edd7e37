#pragma once

#include <memory>

#include "engine/values/DateTime.h"

namespace talvenor {

enum class TowerRace : int;
struct AdsLuckyWheel;
struct AdsLuckyWheelMatrix;
struct AutoWeeklyEvent;
struct BattlePass;
struct ClanActivity;
struct ClanApply;
struct ClanPersistenceInfo;
struct ClaimedMails;
struct DungeonMode;
struct ElderTreeInfo;
struct EventOffer;
struct EventSkinOffer;
struct EventTrialHero;
struct FirstPurchaseOffer;
struct FriendExplore;
struct FriendReferral;
struct FriendReward;
struct GloriusPassLimit;
struct GrandTournamentBetMode;
struct HeroGrowthCustom;
struct HeroGrowthEvent;
struct HeroesOnLoan;
struct LoanApplicants;
struct MatrixMode;
struct MercenaryApplications;
struct PlayerClanWar;
struct RentMercenaries;
struct TowerRaceMode;
struct TrailAscensionInfo;
struct UndefinedMails;

// The small sections of a player's data. Each is a document of the account service, except for two whose
// members are only sent one by one.

struct KeyGameMode {
    KeyGameMode();

    std::shared_ptr<talvenor::DungeonMode> DungeonMode;
    std::shared_ptr<TowerRaceMode> TowerBeast, TowerElf, TowerGoblin, TowerHuman, TowerUndead;
    std::shared_ptr<GrandTournamentBetMode> GrandTournamentBet;

    /// Returns whether no more floors of a race tower may be fought today.
    bool IsTowerRaceLimited(TowerRace race) const;
};

struct KeyMatrix {
    KeyMatrix();
    std::shared_ptr<MatrixMode> matrix;
};

struct KeyElderTree {
    KeyElderTree();
    std::shared_ptr<ElderTreeInfo> elderTreeInfo;
};

struct KeyTrailAscension {
    KeyTrailAscension();
    std::shared_ptr<TrailAscensionInfo> info;
};

/// Mails from the game.
struct KeyUndefinedMailBox {
    KeyUndefinedMailBox();
    std::shared_ptr<talvenor::UndefinedMails> UndefinedMails;  // with a gift to claim, or a text to read
    std::shared_ptr<talvenor::ClaimedMails> ClaimedMails;
};

/// Gifts for players who have spent enough money. Each can be claimed once.
struct KeyBigOffer {
    KeyBigOffer();
    std::shared_ptr<FirstPurchaseOffer> firstPurchase, giftOfSaint, miracleGift, fortuneGift;
};

struct KeyBattlePass {
    KeyBattlePass();
    std::shared_ptr<BattlePass> heroic, crusade, glorius;
    std::shared_ptr<GloriusPassLimit> gloriusDailyLimit;
};

struct KeyFriend {
    KeyFriend();
    std::shared_ptr<FriendReward> friendReward;
    std::shared_ptr<RentMercenaries> rentMercenaries;
    std::shared_ptr<MercenaryApplications> mercenaryApplications;
    std::shared_ptr<HeroesOnLoan> heroesOnLoan;
    std::shared_ptr<LoanApplicants> loanApplicants;
    DateTime resetMercenaryAt;
    int version = 0;
    std::shared_ptr<FriendReferral> friendReferral;
    std::shared_ptr<FriendExplore> friendExplore;
};

struct KeyClan {
    KeyClan();
    std::shared_ptr<ClanPersistenceInfo> info;
    std::shared_ptr<ClanActivity> activity;
    std::shared_ptr<ClanApply> application;
    std::shared_ptr<PlayerClanWar> clanWar;
};

struct KeyAds {
    KeyAds();
    std::shared_ptr<AdsLuckyWheel> arenaLuckyWheel, tournamentLuckyWheel, dungeonLuckyWheel;
    std::shared_ptr<AdsLuckyWheelMatrix> matrixLuckyWheel;
};

struct KeyEventOffer {
    KeyEventOffer();
    std::shared_ptr<EventOffer> EventBlackFriday;
    std::shared_ptr<AutoWeeklyEvent> weeklyEvent;
    std::shared_ptr<talvenor::HeroGrowthEvent> HeroGrowthEvent;
    std::shared_ptr<talvenor::HeroGrowthCustom> HeroGrowthCustom;
    std::shared_ptr<talvenor::EventSkinOffer> EventSkinOffer;
};

struct KeyEventTrial {
    KeyEventTrial();
    std::shared_ptr<EventTrialHero> TrialHero;
};

}  // namespace talvenor
