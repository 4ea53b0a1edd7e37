#pragma once

#include <memory>

#include "engine/values/DateTime.h"

namespace talvenor {

enum class EventLoginType : int;
struct AdsReward;
struct ArenaReward;
struct ComebackLoginReward;
struct ConfigEventLoginRecord;
struct DailyLoginReward;
struct FastReward;
struct FreeGem;
struct HallOfFameReward;
struct IEventLoginModel;
struct IdleTime;
struct LoginAutoClaimModel;
struct LoginManualClaimModel;
struct MonthlyCardRewards;
struct NewComerLoginReward;
struct TournamentReward;

/// Rewards that the player may claim, such as idle rewards and those of login calendars.
struct KeyReward {
    KeyReward();

    std::shared_ptr<talvenor::IdleTime> IdleTime;
    DateTime CreatePlayerAt;  // when the account was created, once its data has arrived
    std::shared_ptr<talvenor::NewComerLoginReward> NewComerLoginReward;
    std::shared_ptr<talvenor::DailyLoginReward> DailyLoginReward;
    std::shared_ptr<talvenor::FastReward> FastReward;
    std::shared_ptr<talvenor::ArenaReward> ArenaReward;
    std::shared_ptr<talvenor::TournamentReward> TournamentReward;
    std::shared_ptr<talvenor::MonthlyCardRewards> MonthlyCardRewards;
    std::shared_ptr<talvenor::AdsReward> AdsReward;
    std::shared_ptr<talvenor::HallOfFameReward> HallOfFameReward;
    std::shared_ptr<talvenor::FreeGem> FreeGem;
    // The login calendars of the seasons, and the one for players who come back.
    std::shared_ptr<LoginManualClaimModel> LoginNewYear, LoginLunarNewYear, LoginValentine;
    std::shared_ptr<LoginAutoClaimModel> LoginWomenDay, LoginAprilFool, LoginInternationalWorker,
        LoginMotherDay, LoginChildrenDay, LoginFatherDay, LoginGameLaunch, LoginInternationalYouth,
        LoginBack2School;
    std::shared_ptr<LoginManualClaimModel> LoginHalloween, LoginChristmas;
    std::shared_ptr<talvenor::ComebackLoginReward> ComebackLoginReward;

    /// Returns the calendar of a season, or null if there is none.
    IEventLoginModel* GetLoginModelByType(EventLoginType type) const;
    bool HasClaimableLoginReward(const ConfigEventLoginRecord& event) const;
};

}  // namespace talvenor
