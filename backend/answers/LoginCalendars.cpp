#include <algorithm>

#include "Answers.h"
#include "Owned.h"
#include "Schedule.h"
#include "SendMail.h"
#include "WaitLimit.h"
#include "model/config/ConfigEventLogin.h"
#include "model/config/GameConfigManager.h"
#include "model/data/KeyReward.h"
#include "model/data/SyncEntityName.h"
#include "model/events/EventLoginType.h"
#include "model/events/LoginRewards.h"
#include "model/items/GiftPack.h"
#include "model/net/messages/LoginRewardMessages.h"

namespace talvenor::backend {
namespace {

using Calendar = ConfigEventLoginRecord;

int EntityOf(const Calendar& calendar) {
    return SyncEntityName::NEW_YEAR + static_cast<int>(calendar.EventLoginType());
}
/// Returns whether each day has a button of its own.
bool IsClaimedManually(const Calendar& calendar) {
    return dynamic_cast<LoginManualClaimModel*>(KeyReward().GetLoginModelByType(calendar.EventLoginType()));
}

// --- The feasts' calendars

void Begin(LoginAutoClaimModel& model, int /*days*/) { model.Init(); }
void Begin(LoginManualClaimModel& model, int days) { model.Init(days); }

/// Limits the wait for the next day of the calendar. A day opens on the day after the last claim, so tomorrow
/// at the latest, even if the clock was ahead at that claim.
void OpenDay(LoginAutoClaimModel& model) {
    model.CanClaimAt = std::min(model.CanClaimAt, UtcTime::Tomorrow());
}
/// Opens one more day for each day on which the player comes.
void OpenDay(LoginManualClaimModel& model) {
    for (int day = 0; day < model.Rewards.Count(); ++day)
        if (!model.IsClaimed(day) && !model.IsClaimable(day)) return model.SetClaimable(day, true);
}

/// Returns whether a day could still be claimed when the feast ended.
bool WasStillClaimable(const LoginAutoClaimModel& model, int day, int end) {
    return day == model.CurrentDayIndex + 1 && DayOf(model.CanClaimAt) < end;
}
bool WasStillClaimable(const LoginManualClaimModel& model, int day, int /*end*/) {
    return model.IsClaimable(day);
}

const SavedKey kWindow("login ");

template <class Model>
void Keep(StoredPlayer& player, const Calendar& calendar) {
    const int entity = EntityOf(calendar);
    const SavedKey key = kWindow + entity;
    const int window = calendar.IsActive() ? DayOf(calendar.ActiveAt) : 0, before = player.session.Get(key);
    if (!window && !before) return;
    if (before && window != before) {
        GiftPack left{.Name = "UI_" + calendar.eventLoginType + "_LOGIN_EVENT"};
        const auto model = player.Section<Model>(entity);
        for (int day = 0; day < calendar.Rewards.Count(); ++day)
            if (WasStillClaimable(model, day, before + Schedule::kDaysOfFeast))
                left.AddGiftPack(*calendar.GetGiftPack(day));
        MailUnclaimed(player, std::move(left));
    }
    player.Edit<Model>(entity, [&](auto& model) {
        if (!window)
            model.ResetEvent();
        else if (window != before)
            Begin(model, calendar.Rewards.Count());
        if (window) OpenDay(model);
        player.session[key] = window;
    });
}

// An older version called this "login calendars". The new name lets it run at once for players who were here
// on the day of the update. Otherwise they would miss the beginning of the new dates.
const PeriodicUpdate calendars("calendars of the feasts", DayOf, [](StoredPlayer& player) {
    for (const Calendar* calendar : GameConfigManager::ConfigEventLogin->Records())
        if (IsClaimedManually(*calendar))
            Keep<LoginManualClaimModel>(player, *calendar);
        else
            Keep<LoginAutoClaimModel>(player, *calendar);
});

void Take(LoginManualClaimModel& model, int day, int /*days*/) {
    if (model.IsClaimed(day)) throw Refusal{Error::ALREADY_CLAIMED_REWARD};
    if (!model.IsClaimable(day)) throw Refusal{Error::NOT_CLAIMABLE_REWARD};
    model.SetClaimed(day, true);
}
void Take(LoginAutoClaimModel& model, int day, int days) {
    if (day <= model.CurrentDayIndex) throw Refusal{Error::ALREADY_CLAIMED_REWARD};
    if (day >= days) throw Refusal{Error::EVENT_LOGIN_CLAIMED_ALL};
    if (day != model.CurrentDayIndex + 1 || !model.HasClaimable()) throw Refusal{Error::NOT_CLAIMABLE_REWARD};
    model.CurrentDayIndex = day;
    model.CanClaimAt = UtcTime::Tomorrow();
}

template <class Model>
void Take(StoredPlayer& player, const Calendar& calendar, int day) {
    player.Edit<Model>(EntityOf(calendar), [&](auto& model) {
        if (model.IsAtdefault()) throw Refusal{Error::EVENT_LOGIN_NOT_INIT};
        Take(model, day, calendar.Rewards.Count());
    });
}

ClaimEventLoginReponse ClaimFeast(StoredPlayer& player, const ClaimEventLoginRequest& request) {
    const auto* calendar =
        GameConfigManager::ConfigEventLogin->GetConfigByEventType(static_cast<EventLoginType>(request.type));
    if (!calendar) throw Refusal{Error::EVENT_LOGIN_UNDEFINED_EVENT};
    if (!calendar->IsActive()) throw Refusal{Error::EVENT_LOGIN_EXPIRED};
    const auto reward = calendar->GetGiftPack(request.day);
    if (!reward) throw Refusal{Error::WRONG_REWARD_INDEX};
    if (IsClaimedManually(*calendar))
        Take<LoginManualClaimModel>(player, *calendar, request.day);
    else
        Take<LoginAutoClaimModel>(player, *calendar, request.day);
    return {.reward = Give(player, *reward)};
}

// --- Calendars that run all the time

/// Claims the reward of a day. After the last page, the calendar begins anew.
ClaimDailyLoginLoginResponse ClaimDaily(StoredPlayer& player, const ClaimDailyLoginRequest& request) {
    auto login = player.Section<DailyLoginReward>();
    const auto& days = GameConfigManager::ConfigDailyAndComebackLogin->DailyList;
    if (request.day < login.CurrentDayIndex) throw Refusal{Error::ALREADY_CLAIMED_REWARD};
    if (request.day != login.CurrentDayIndex || UtcTime::Now() <= login.CanClaimAt)
        throw Refusal{Error::NOT_CLAIMABLE_REWARD};
    for (const auto* day : days) {
        if (day->day != request.day) continue;
        login.CurrentDayIndex = (request.day + 1) % static_cast<int>(days.size());
        login.CanClaimAt = UtcTime::Tomorrow();
        player.SetSection(login);
        return {.reward = Give(player, day->GetGiftPack())};
    }
    throw Refusal{Error::WRONG_REWARD_INDEX};
}

ClaimNewComerLoginResponse ClaimNewComer(StoredPlayer& player, const ClaimNewComerLoginRequest& request) {
    const auto* day = GameConfigManager::ConfigNewComerLogin->GetConfigRecordById(request.day);
    if (!day) throw Refusal{Error::WRONG_REWARD_INDEX};
    player.Edit<NewComerLoginReward>([&](auto& login) {
        if (login.IsClaimed(day->id)) throw Refusal{Error::ALREADY_CLAIMED_REWARD};
        if (day->DaysLeft(player.created) > 0) throw Refusal{Error::NOT_CLAIMABLE_REWARD};
        login.AddClaimed(day->id);
    });
    return {.reward = Give(player, day->GetGiftPack())};
}

const Answers answers(ClaimFeast, ClaimDaily, ClaimNewComer);

const WaitLimit<DailyLoginReward> next("next daily login", [](auto& login, auto cut) {
    cut(login.CanClaimAt, UtcTime::Tomorrow());
});

}  // namespace
}  // namespace talvenor::backend
