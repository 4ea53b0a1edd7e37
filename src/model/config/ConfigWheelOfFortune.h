#pragma once

#include "model/config/ZKConfigDataTable.h"

namespace talvenor {

struct GiftPack;

/// A slot of a wheel.
struct ConfigWheelOfFortuneRecord {
    int id = 0;
    std::string itemId;
    int quantity = 0;
    float firsrSpinRate = 0;
    int weight = 0;
    float normalRate = 0;  // in percent, as players are told
    int milestone = 0;
};

class ConfigWheelOfFortune
    : public ZKConfigDataTable<ConfigWheelOfFortuneRecord, &ConfigWheelOfFortuneRecord::id> {
public:
    const ConfigWheelOfFortuneRecord* GetConfigById(int id) const { return GetRecordByIndex(id); }
    const ConfigWheelOfFortuneRecord* GetConfigByItemId(std::string_view itemId) const {
        return Find(&ConfigWheelOfFortuneRecord::itemId, itemId);
    }
    /// These return the rewards of several spins, by the ids of their slots. Items are listed one by one.
    /// Currencies are added up; the Unstack function lists them one by one, too.
    GiftPack GenerateGiftPackFromRecordIds(std::span<const int> ids) const;
    GiftPack GenerateGiftPackUnstackFromRecordIds(std::span<const int> ids) const;
};

/// A chest that the points of the event's wheel open. Rows ascend.
struct ConfigWheelOfFortuneMilestoneRewardRecord {
    int id = 0;
    int milestone = 0;
    std::string itemId;
    int quantity = 0;

    GiftPack GenerateGiftPack() const;
};

class ConfigWheelOfFortuneMilestoneReward
    : public ZKConfigDataTable<ConfigWheelOfFortuneMilestoneRewardRecord,
                               &ConfigWheelOfFortuneMilestoneRewardRecord::id> {
public:
    const ConfigWheelOfFortuneMilestoneRewardRecord* GetConfigById(int id) const {
        return GetRecordByIndex(id);
    }
    int GetMaxMilestone() const { return Records().empty() ? 0 : Records().back()->milestone; }
};

}  // namespace talvenor
