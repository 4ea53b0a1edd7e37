#include "events/hub/HubEntries.h"

#include "data/PFDataManager.h"
#include "events/EventTimes.h"
#include "events/bosses/WorldBossBoard.h"
#include "events/hub/PopupEventAdvance.h"
#include "events/items/PopupEventExchange.h"
#include "foundation/UtcTime.h"
#include "model/config/ConfigEvent.h"
#include "model/config/ConfigEventLogin.h"
#include "model/config/ConfigHero.h"
#include "model/config/ConfigTheCollector.h"
#include "model/config/GameConfigManager.h"
#include "model/config/GameFeature.h"
#include "model/data/ClientDataPlayer.h"
#include "model/data/KeyEvent.h"
#include "model/data/PlayerNotice.h"
#include "model/events/GameEventType.h"
#include "model/events/ItemEvents.h"
#include "model/events/LoginRewards.h"
#include "model/events/RiseOfEmpire.h"
#include "model/modes/IdleTime.h"
#include "model/modes/TrailAscensionInfo.h"
#include "model/shop/OfferEvents.h"
#include "modes/matrix/PopupEventMatrix.h"
#include "platform/GameAnalytic.h"
#include "platform/UICachedDataManager.h"
#include "ui/reddot/UINotificationManager.h"

namespace talvenor {

int64_t* HubEntry::Mark() const {
    const auto& notices = PFDataManager::Instance().notices;
    if (!notices || !markUntil) return nullptr;
    return mark ? &((*notices).*mark) : &notices->tickEvents[ToString(id)];
}
bool HubEntry::IsUnseen() const {
    const int64_t* seenUntil = Mark();
    return seenUntil && *seenUntil < UtcTime::CurrentSeconds();
}

namespace {

using Player = const ClientDataPlayer&;
using EventType = GameEventType;
using Marks = PlayerNotice;

// --- Which events are shown

/// Shows an event as long as it is open to the player.
template <EventType type>
HubState Window(Player me, const HubEntry& entry) {
    return {.isShown = ConfigEvent::IsEventPlayerActive(type, me.Statistic.Stage),
            .isNew = entry.IsUnseen(),
            .until = EventTimes::EndOf(type)};
}

HubState TreasureHunter(Player me, const HubEntry& entry) {
    HubState state = Window<EventType::Treasure_Hunter>(me, entry);
    const auto& event = me.Data.KeyEvent->treasureHunter;
    state.isNew |=
        event && ConfigTheCollector::HasChestCanClaimable(event->itemAccumulate, event->listChestClaimed);
    return state;
}
HubState CollectKey(Player me, const HubEntry& entry) {
    constexpr int kMatrixStage = 605;
    HubState state = Window<EventType::Collect_Key>(me, entry);
    state.isShown &= entry.matrix == EventMatrixMode::None || me.Statistic.Stage >= kMatrixStage;
    return state;
}
HubState Lunar(Player me, const HubEntry& entry) {
    HubState state = Window<EventType::Lunar>(me, entry);
    const auto& event = me.Data.KeyEvent->lunar;
    state.isNew = event && !event->flagSeenDaily;
    return state;
}
/// Hides the boss once there is nothing more to win from it.
HubState LunarBoss(Player me, const HubEntry& entry) {
    HubState state = Window<EventType::Lunar>(me, entry);
    const auto& event = me.Data.KeyEvent->lunar;
    state.until = EventTimes::EndOfDrops(EventType::Lunar);
    state.isShown &= UtcTime::Now() < state.until;
    state.isNew = event && (!event->flagSeenBossDaily || event->countDailyActive < 1);
    return state;
}
HubState FortuneWheel(Player me, const HubEntry&) {
    const auto& event = me.Data.KeyEvent->fortuneWheel;
    return {.isShown = ConfigEvent::IsEventActive(EventType::FortuneWheel),
            .isNew = event && (!event->seenEvent || event->HasCollectableChests()),
            .until = EventTimes::EndOf(EventType::FortuneWheel)};
}
HubState NagaBoss(Player me, const HubEntry&) {
    const auto& event = me.Data.KeyEvent->fortuneWheel;
    const DateTime end = EventTimes::EndOfDrops(EventType::FortuneWheel);
    return {.isShown = ConfigEvent::IsEventActive(EventType::FortuneWheel) && UtcTime::Now() < end,
            .isNew = event && !event->seenBossDaily,
            .until = end};
}
HubState LostSigils(Player me, const HubEntry& entry) {
    HubState state = Window<EventType::Lost_Sigil>(me, entry);
    state.isNew = UINotificationManager::CheckGameEvent(EventType::Lost_Sigil);
    return state;
}
HubState WorldBoss(Player me, const HubEntry& entry) {
    HubState state = Window<EventType::WorldBoss>(me, entry);
    state.isNew |=
        me.Data.CanClaimIndividualReward(me) || me.Data.CanClaimServerReward(WorldBossBoard::CrownsOfAll());
    state.caption = "UI_ENDS_IN";
    state.challengeUntil = EventTimes::EndOfDrops(EventType::WorldBoss);
    return state;
}

/// Shows an event that runs for a week. The event for the idle chest is also shown to players who haven't
/// reached its stage yet.
template <CircleEventID event>
HubState Weekly(Player me, const HubEntry&) {
    const auto& weekly = me.Data.KeyEventOffer.weeklyEvent;
    if (!weekly) return {};
    return {.isShown = event == CircleEventID::X2_AFK ? weekly->IsActiveEvent(event) : me.IsWeekOf(event),
            .isNew = UINotificationManager::CheckAutoWeeklyEvent(event),
            .until = weekly->endDate};
}

HubState NewComer(Player me, const HubEntry&) {
    return {.isShown = !me.Data.IsFinishNewComerLoginReward(),
            .isNew = me.Data.HasClaimableNewComerLoginReward()};
}
HubState ComebackLogin(Player me, const HubEntry&) { return {.isShown = me.IsComebackLoginActive()}; }
HubState Comeback(Player me, const HubEntry&) {
    const auto& login = me.Data.KeyReward.ComebackLoginReward;
    return {.isShown = me.IsComebackEventActive(), .until = login ? login->EventConcludeAt : DateTime()};
}
HubState BootCamp(Player me, const HubEntry&) {
    const auto& camp = me.Data.KeyActivity.bootCampInfo;
    return {.isShown = me.Data.HasBootCamp(),
            .isNew = me.Data.HasClaimableQuestBootCamp(me.Statistic.Stage),
            .until = camp ? camp->expiredBootCampAt : DateTime()};
}
HubState Empire(Player me, const HubEntry&) {
    if (!me.IsEventRiseOfEmpireActive()) return {};
    const auto& event = me.Data.KeyActivity.riseOfEmpire;
    return {.isShown = true,
            .isNew = !event->seen || me.Data.HasClaimableROEReward(event->numEpicOrAboveAcquired) >= 0,
            .until = event->expireAt};
}
HubState BlackFriday(Player me, const HubEntry&) {
    const auto& offer = me.Data.KeyEventOffer.EventBlackFriday;
    return {.isShown = offer && offer->IsActive(),
            .isNew = offer && !offer->seem,
            .until = offer ? offer->endAt : DateTime()};
}

/// Shows the trail. After its end, the entry counts down to the next one.
HubState Trail(Player me, const HubEntry& entry) {
    const DateTime now = UtcTime::Now();
    const auto& trail = me.Data.KeyTrailAscension.info;
    if (!trail) return {};
    HubState state{.isShown = me.IsUnlocked(GameFeature::TrailAscension) &&
                              now.Day() >= TrailAscensionInfo::kFirstDay};
    if (now < trail->timeEnd) {
        state.isNew = entry.IsUnseen();
        state.until = trail->timeEnd;
    } else {
        state.until = trail->nextReset;
        state.caption = "UI_RESET_IN";
        state.isBetweenRounds = now < trail->nextReset;
    }
    return state;
}
DateTime NextTrail() { return UtcTime::NextMonth().AddDays(TrailAscensionInfo::kFirstDay - 1); }

const ConfigEventLoginRecord* CalendarOf(const HubEntry& entry) {
    return GameConfigManager::ConfigEventLogin->GetConfigEventByEventId(static_cast<int>(entry.id));
}
HubState LoginCalendarState(Player me, const HubEntry& entry) {
    const ConfigEventLoginRecord* calendar = CalendarOf(entry);
    if (!calendar) return {};
    return {.isShown = calendar->IsActive(),
            .isNew = me.Data.KeyReward.HasClaimableLoginReward(*calendar),
            .until = calendar->ExpiredAt};
}
std::any CalendarFor(const HubEntry& entry) { return CalendarOf(entry); }
std::string CalendarPicture(const HubEntry& entry) {
    const ConfigEventLoginRecord* calendar = CalendarOf(entry);
    return calendar ? calendar->Picture() : "";
}

/// Always shows the entry, because only heroes on trial get one.
HubState TrialHero(Player, const HubEntry&) { return {.isShown = true}; }

/// Returns the face of the hero who comes on the last of the first days, or a calendar if no hero comes then.
std::string LastGift(const HubEntry&) {
    const auto& days = GameConfigManager::ConfigNewComerLogin->Records();
    const auto* hero =
        days.empty() ? nullptr
                     : GameConfigManager::configHero->GetConfigRecordByCatalogId(days.back()->idOfItems);
    return hero ? "face_" + hero->name : "event_newcomer";
}

template <EventType type>
DateTime End() {
    return EventTimes::EndOf(type);
}

// --- Parameters of the dialogs

template <EventType type>
std::any Exchange(const HubEntry&) {
    return PopupEventExchange::Param{type};
}
template <EventType type>
std::any Advance(const HubEntry&) {
    return PopupEventAdvance::Param{type};
}
std::any MatrixMode(const HubEntry& entry) { return PopupEventMatrix::Param{static_cast<int>(entry.matrix)}; }

// --- All entries, from the top of the hub to the bottom

using ID = EventID;
using Dialog = UIDialogName;

constexpr HubEntry Calendar(ID id, std::string_view name) {
    return {.id = id,
            .name = name,
            .dialog = Dialog::PopupEventLogin,
            .look = LoginCalendarState,
            .parameter = CalendarFor,
            .findPicture = CalendarPicture};
}

constexpr HubEntry kEntries[] = {
    {.id = ID::NewComerLogin,
     .name = "UI_HUB_NEWCOMER",
     .dialog = Dialog::PopupNewComerLogin,
     .look = NewComer,
     .findPicture = LastGift},
    {ID::ComebackLogin, "UI_HUB_COMEBACK_LOGIN", "event_comeback_login", Dialog::PopupComebackLogin,
     ComebackLogin},
    {ID::EventComeback, "UI_HUB_COMEBACK", "event_comeback", Dialog::PopupEventComeback, Comeback},
    {ID::BootCamp, "UI_BOOT_CAMP", "event_boot_camp", Dialog::PopupQuestBootCamp, BootCamp},
    {ID::RiseOfEmpire, "UI_HUB_RISE_OF_EMPIRE", "event_rise_of_empire", Dialog::PopupEventRiseOfEmpire,
     Empire},
    Calendar(ID::NewYearLogin, "UI_NEW_YEAR_LOGIN_EVENT"),
    Calendar(ID::LunarNewYearLogin, "UI_LUNAR_NEW_YEAR_LOGIN_EVENT"),
    Calendar(ID::ValentineLogin, "UI_VALENTINE_LOGIN_EVENT"),
    Calendar(ID::WomenDayLogin, "UI_WOMEN_DAY_LOGIN_EVENT"),
    Calendar(ID::AprilFoolLogin, "UI_APRIL_FOOL_DAY_LOGIN_EVENT"),
    Calendar(ID::InternaltionalWorkersLogin, "UI_INTERNATIONAL_WORKERS_LOGIN_EVENT"),
    Calendar(ID::MotherDayLogin, "UI_MOTHER_DAY_LOGIN_EVENT"),
    Calendar(ID::ChildrenDayLogin, "UI_CHILDREN_DAY_LOGIN_EVENT"),
    Calendar(ID::FatherDayLogin, "UI_FATHER_DAY_LOGIN_EVENT"),
    Calendar(ID::GameLaunchAnniversaryLogin, "UI_GAME_LAUNCH_ANNIVERSARY_LOGIN_EVENT"),
    Calendar(ID::InternationalYouthLogin, "UI_INTERNALTIONAL_YOUTH_LOGIN_EVENT"),
    Calendar(ID::Back2SchoolLogin, "UI_BACK2SCHOOL_LOGIN_EVENT"),
    Calendar(ID::HalloweenLogin, "UI_HALLOWEEN_LOGIN_EVENT"),
    Calendar(ID::ChristmasLogin, "UI_CHRISTMAS_LOGIN_EVENT"),

    {ID::FortuneWheel, "UI_HUB_FORTUNE_WHEEL", "event_fortune_wheel", Dialog::PopupWheelOfFortune,
     FortuneWheel},
    {ID::NagaBoss, "UI_HUB_NAGA_BOSS", "face_bossnagaqueen", Dialog::PopupEventNagaBoss, NagaBoss},
    {ID::Lunar, "UI_HUB_LUNAR", "event_lunar", Dialog::PopupEventExchange, Lunar, nullptr, nullptr,
     Exchange<EventType::Lunar>},
    {ID::LunarBoss, "UI_HUB_LUNAR_BOSS", "face_bosskaiser", Dialog::PopupEventLunarBoss, LunarBoss},
    {ID::WorldBoss, "UI_HUB_WORLD_BOSS", "face_bosstranqui", Dialog::PopupEventWorldBossInfo, WorldBoss,
     &Marks::tickWorldBoss, UtcTime::Tomorrow},
    {ID::LostSigils, "UI_HUB_LOST_SIGILS", "event_lost_sigils", Dialog::PopupEventLostSigils, LostSigils},
    {ID::TreasureHunter, "UI_HUB_TREASURE_HUNTER", "event_treasure_hunter", Dialog::PopupEventExchange,
     TreasureHunter, &Marks::tickEventTreasureHunter, End<EventType::Treasure_Hunter>,
     Exchange<EventType::Treasure_Hunter>, GameAnalytic::EventForbiddenDungeonStart},
    {ID::Halloween, "UI_HUB_HALLOWEEN", "event_halloween", Dialog::PopupEventExchange,
     Window<EventType::Halloween>, &Marks::tickEventHalloween, UtcTime::Tomorrow,
     Exchange<EventType::Halloween>},
    {ID::CollectKey, "UI_HUB_COLLECT_KEY", "event_collect_key", Dialog::PopupEventCollectKey, CollectKey,
     &Marks::tickEventCollectKey, UtcTime::Tomorrow},
    {ID::CollectKey, "UI_HUB_MATRIX_KEYS", "event_matrix_keys", Dialog::PopupEventMatrix, CollectKey,
     &Marks::tickEventCollectKey, UtcTime::Tomorrow, MatrixMode, nullptr,
     EventMatrixMode::Matrix_Collect_Key},
    {ID::LostTreasure, "UI_HUB_LOST_TREASURE", "event_lost_treasure", Dialog::PopupEventLostTreasure,
     Window<EventType::The_Lost_Treasure>, &Marks::tickEventLostTreasure, End<EventType::The_Lost_Treasure>},
    {ID::Matrix, "UI_MATRIX", "event_matrix", Dialog::PopupEventMatrix, Window<EventType::Matrix>,
     &Marks::tickEventMatrix, End<EventType::Matrix>, MatrixMode, GameAnalytic::EventMatrixStart,
     EventMatrixMode::Matrix_Common},
    {ID::TrailAscension, "UI_HUB_TRAIL_ASCENSION", "event_trail_ascension", Dialog::PopupTrailAscension,
     Trail, &Marks::tickEventTrialAscension, NextTrail},

    {ID::X2AFK, "UI_HUB_X2_AFK", "event_x2_afk", Dialog::PopupEventAFK, Weekly<CircleEventID::X2_AFK>,
     nullptr, nullptr, Advance<EventType::X2_AFK>},
    {ID::X2Bounty, "UI_HUB_X2_BOUNTY", "event_x2_bounty", Dialog::PopupEventBounty,
     Weekly<CircleEventID::X2_Bounty>, nullptr, nullptr, Advance<EventType::X2_Bounty>},
    {ID::DailyDungeon, "UI_HUB_DAILY_DUNGEON", "event_daily_dungeon", Dialog::PopupEventDungeon,
     Weekly<CircleEventID::Daily_Dungeon>, nullptr, nullptr, Advance<EventType::Daily_Dungeon>},
    {ID::ClanGift, "UI_HUB_CLAN_GIFT", "event_clan_gift", Dialog::PopupEventClanGift,
     Window<EventType::Clan_Gift>, &Marks::tickEventClanGift, End<EventType::Clan_Gift>,
     Advance<EventType::Clan_Gift>},
    {ID::CustomBundle, "UI_HUB_CUSTOM_BUNDLE", "event_custom_bundle", Dialog::PopupEventCustomBundle,
     Window<EventType::Custom_Bundle>, &Marks::tickEventCustomBundle, End<EventType::Custom_Bundle>,
     Advance<EventType::Custom_Bundle>},
    {ID::BlackFriday, "UI_HUB_BLACK_FRIDAY", "event_black_friday", Dialog::PopupEventBlackFriday, BlackFriday,
     nullptr, nullptr, Advance<EventType::Black_Friday>},
};

constexpr HubEntry kTrial{ID::TrialHero, "UI_HUB_TRIAL_HERO", "icon_trial_hero", Dialog::PopupTrialHero,
                          TrialHero};

}  // namespace

std::span<const HubEntry> HubEntry::All() { return kEntries; }
const HubEntry& HubEntry::OfTrialHero() { return kTrial; }

}  // namespace talvenor
