#pragma once

#include <optional>

#include "engine/values/DateTime.h"
#include "engine/values/List.h"
#include "model/config/ZKConfigDataTable.h"

namespace talvenor {

enum class EventLoginType : int;
enum class EventLoginStyle : int;
struct GiftPack;

/// The rewards for each day of a login calendar: amounts by currency or item.
class DayRewards {
public:
    DayRewards() = default;
    explicit DayRewards(std::string_view cell);

    int Count() const { return days_.Count(); }
    /// Returns the rewards for a day, or nothing if the calendar doesn't have this day.
    std::optional<GiftPack> GetGiftPack(int day) const;

private:
    Map<int, Map<Text, int>> days_ = kEmpty;
};

/// The login calendar of an occasion such as New Year.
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
    std::string Picture() const { return "feast_" + eventLoginType; }
};

class ConfigEventLogin : public ZKConfigDataTable<ConfigEventLoginRecord, &ConfigEventLoginRecord::id> {
public:
    const ConfigEventLoginRecord* GetConfigById(int id) const { return GetRecordByIndex(id); }
    const ConfigEventLoginRecord* GetConfigByEventType(EventLoginType type) const;
    /// Returns the login calendar for an EventID of the event hub. These ids begin at 13, in the order of
    /// EventLoginType.
    const ConfigEventLoginRecord* GetConfigEventByEventId(int eventId) const;
    bool IsEventActive(EventLoginType type) const;
    static bool IsAnyEventActive();

protected:
    void RebuildIndex() override;
};

/// The rewards for a login.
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
    std::string rewardId;  // "DailyLogin", or else for players who come back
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
    /// Returns the calendar page of up to 30 days with day `idx`. From day 120 on, it returns all days.
    Days GetDailyListConfigByCurrentIndex(int idx) const;

protected:
    void RebuildIndex() override;
};

/// Login rewards for players who come back. The first row has the conditions.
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
    // These return false or 0 if the table is empty.
    bool IsEnabled() const { return !Records().empty() && Records()[0]->enable; }
    int AbsentDaysRequired() const { return Records().empty() ? 0 : Records()[0]->absentRequire; }
    int StageRequired() const { return Records().empty() ? 0 : Records()[0]->stage; }

protected:
    void RebuildIndex() override;
};

struct ConfigNewComerLoginRecord : LoginReward {
    int id = 0;
    std::string catalogId, title, description;

    /// Returns the days until a player can claim this reward. One reward opens each day, the first when the
    /// account is created.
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
