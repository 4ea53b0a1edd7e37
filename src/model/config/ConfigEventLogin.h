#pragma once

#include <optional>

#include "engine/values/DateTime.h"
#include "engine/values/List.h"
#include "model/config/ZKConfigDataTable.h"

namespace talvenor {

enum class EventLoginType : int;
enum class EventLoginStyle : int;
struct GiftPack;

/// What each day of a login calendar gives: amounts by currency or item.
class DayRewards {
public:
    DayRewards() = default;
    explicit DayRewards(std::string_view cell);

    int Count() const { return days_.Count(); }
    /// None for a day that isn't there.
    std::optional<GiftPack> GetGiftPack(int day) const;

private:
    Map<int, Map<Text, int>> days_ = kEmpty;
};

/// The login calendar of a season.
struct ConfigEventLoginRecord {
    int id = 0;
    std::string eventLoginType;
    std::string activeAt, expiredAt;
    bool enable = false;
    std::string loginStyle;
    std::string rewards;

    DateTime ActiveAt, ExpiredAt;  // inclusive
    DayRewards Rewards;

    talvenor::EventLoginType EventLoginType() const;
    talvenor::EventLoginStyle EventLoginStyle() const;
    bool IsActive() const;
    std::optional<GiftPack> GetGiftPack(int day) const;
};

class ConfigEventLogin : public ZKConfigDataTable<ConfigEventLoginRecord, &ConfigEventLoginRecord::id> {
public:
    const ConfigEventLoginRecord* GetConfigById(int id) const { return GetRecordByIndex(id); }
    const ConfigEventLoginRecord* GetConfigByEventType(EventLoginType type) const;
    /// The calendar of an EventID of the event hub: 13 is the first, in the order of EventLoginType.
    const ConfigEventLoginRecord* GetConfigEventByEventId(int eventId) const;
    bool IsEventActive(EventLoginType type) const;
    static bool IsAnyEventActive();

protected:
    void RebuildIndex() override;
};

/// What a login gives.
struct LoginReward {
    int gem = 0, gold = 0, accountExp = 0, heroExp = 0, heroEssence = 0, vipPoint = 0, arenaTicket = 0;
    int collectorToken = 0;
    std::string idOfItems, quantityOfItems;

    List<Text> IdOfItems;
    List<int> QuantityOfItems;

    GiftPack GetGiftPack() const;
};

struct ConfigDailyAndComebackLoginRecord : LoginReward {
    int id = 0;
    std::string rewardId;  // "DailyLogin", else a day of the comeback
    int day = 0;
};

class ConfigDailyAndComebackLogin
    : public ZKConfigDataTable<ConfigDailyAndComebackLoginRecord, &ConfigDailyAndComebackLoginRecord::id> {
public:
    using Days = std::vector<const ConfigDailyAndComebackLoginRecord*>;
    Days DailyList, ComebackList;

    const ConfigDailyAndComebackLoginRecord* GetConfigRecordById(int id) const {
        return GetRecordByIndex(id);
    }
    /// The page of 30 days that has day `idx`, as far as the calendar goes. From day 120 on, all days.
    Days GetDailyListConfigByCurrentIndex(int idx) const;

protected:
    void RebuildIndex() override;
};

/// For players who come back; the first row has the conditions.
struct ConfigComebackLoginRecord {
    int id = 0;
    int absentRequire = 0;  // days
    bool enable = false;
    int stage = 0;
    std::string rewards;

    DayRewards Rewards;

    std::optional<GiftPack> GetGiftPack(int day) const;
};

class ConfigComebackLogin
    : public ZKConfigDataTable<ConfigComebackLoginRecord, &ConfigComebackLoginRecord::id> {
public:
    const ConfigComebackLoginRecord* GetConfigById(int id) const { return GetRecordByIndex(id); }
    // False and 0 in an empty table.
    bool IsEnabled() const { return !Records().empty() && Records()[0]->enable; }
    int AbsentDaysRequired() const { return Records().empty() ? 0 : Records()[0]->absentRequire; }
    int StageRequired() const { return Records().empty() ? 0 : Records()[0]->stage; }

protected:
    void RebuildIndex() override;
};

struct ConfigNewComerLoginRecord : LoginReward {
    int id = 0;
    std::string catalogId, title, description;

    /// Days until a player can claim this reward: one opens each day after his account was created.
    int DaysLeft(DateTime created) const;
};

class ConfigNewComerLogin
    : public ZKConfigDataTable<ConfigNewComerLoginRecord, &ConfigNewComerLoginRecord::id> {
public:
    const ConfigNewComerLoginRecord* GetConfigRecordById(int id) const { return GetRecordByIndex(id); }

protected:
    void RebuildIndex() override;
};

}  // namespace talvenor
