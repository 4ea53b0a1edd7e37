#include "model/config/ConfigEventLogin.h"

#include <algorithm>

#include "engine/values/FindBy.h"
#include "foundation/EnumExtension.h"
#include "foundation/UtcTime.h"
#include "model/config/Cells.h"
#include "model/config/Columns.h"
#include "model/config/GameConfigManager.h"
#include "model/config/Rewards.h"
#include "model/events/EventLoginType.h"
#include "model/items/GiftPack.h"

namespace talvenor {

COLUMNS(ConfigEventLoginRecord, id, eventLoginType, activeAt, expiredAt, enable, loginStyle, rewards);
TABLE(ConfigEventLogin);
COLUMNS(ConfigDailyAndComebackLoginRecord, id, rewardId, day, gem, gold, accountExp, heroExp, heroEssence,
        vipPoint, arenaTicket, collectorToken, idOfItems, quantityOfItems);
TABLE(ConfigDailyAndComebackLogin);
COLUMNS(ConfigComebackLoginRecord, id, absentRequire, enable, stage, rewards);
TABLE(ConfigComebackLogin);
COLUMNS(ConfigNewComerLoginRecord, id, catalogId, title, description, gem, gold, accountExp, heroExp,
        heroEssence, vipPoint, arenaTicket, collectorToken, idOfItems, quantityOfItems);
TABLE(ConfigNewComerLogin);

DayRewards::DayRewards(std::string_view cell) : days_(ReadJson<Map<int, Map<Text, int>>>(cell)) {}

std::optional<GiftPack> DayRewards::GetGiftPack(int day) const {
    const Map<Text, int>* rewards = day >= 0 && day < Count() ? days_.Find(day) : nullptr;
    if (!rewards) return std::nullopt;
    GiftPack pack;
    for (const auto& [id, amount] : *rewards) {
        if (id.size() == 2)
            pack.IncCurrency(id, amount);
        else
            pack.AddItem(id, amount);
    }
    return pack;
}

/// Reads the name or number of a member. Any other text means the first member.
template <class E>
static E ReadMember(std::string_view text) {
    return static_cast<E>(EnumExtension::ReadMembers(NamesOf<E>(), text).value_or(0));
}
EventLoginType ConfigEventLoginRecord::EventLoginType() const {
    return ReadMember<talvenor::EventLoginType>(eventLoginType);
}
EventLoginStyle ConfigEventLoginRecord::EventLoginStyle() const {
    return ReadMember<talvenor::EventLoginStyle>(loginStyle);
}
bool ConfigEventLoginRecord::IsActive() const {
    DateTime now = UtcTime::Now();
    return enable && ActiveAt <= now && now <= ExpiredAt;
}
std::optional<GiftPack> ConfigEventLoginRecord::GetGiftPack(int day) const {
    return Rewards.GetGiftPack(day);
}

void ConfigEventLogin::RebuildIndex() {
    for (ConfigEventLoginRecord* event : records) {
        event->ActiveAt = UtcTime::Read(event->activeAt);
        event->ExpiredAt = UtcTime::Read(event->expiredAt);
        event->Rewards = DayRewards(event->rewards);
    }
}

const ConfigEventLoginRecord* ConfigEventLogin::GetConfigByEventType(EventLoginType type) const {
    return FindBy(Records(), &ConfigEventLoginRecord::EventLoginType, type);
}
const ConfigEventLoginRecord* ConfigEventLogin::GetConfigEventByEventId(int eventId) const {
    constexpr int kFirst = 13;
    auto type = static_cast<EventLoginType>(eventId - kFirst);
    return eventId >= kFirst && type <= EventLoginType::CHRISTMAS ? GetConfigByEventType(type) : nullptr;
}
bool ConfigEventLogin::IsEventActive(EventLoginType type) const {
    const ConfigEventLoginRecord* event = GetConfigByEventType(type);
    return event && event->IsActive();
}
bool ConfigEventLogin::IsAnyEventActive() {
    return std::ranges::any_of(GameConfigManager::ConfigEventLogin->Records(),
                               &ConfigEventLoginRecord::IsActive);
}

GiftPack LoginReward::GetGiftPack() const {
    GiftPack reward;
    reward.IncGem(gem);
    reward.IncGold(gold);
    reward.IncAccountExp(accountExp);
    reward.IncHeroExp(heroExp);
    reward.IncHeroEssence(heroEssence);
    reward.IncVipExp(vipPoint);
    if (arenaTicket > 0) reward.AddItem("ARENA_TICKET", arenaTicket);
    AddItems(reward, IdOfItems, QuantityOfItems);
    return reward;
}

void ConfigDailyAndComebackLogin::RebuildIndex() {
    DailyList.clear();
    ComebackList.clear();
    for (ConfigDailyAndComebackLoginRecord* day : records) {
        ReadItems(day->idOfItems, day->quantityOfItems, day->IdOfItems, day->QuantityOfItems);
        (day->rewardId == "DailyLogin" ? DailyList : ComebackList).push_back(day);
    }
}

ConfigDailyAndComebackLogin::Days ConfigDailyAndComebackLogin::GetDailyListConfigByCurrentIndex(
    int idx) const {
    if (idx < 0) return {};
    if (idx >= 120) return DailyList;
    size_t begin = std::min(static_cast<size_t>(idx / 30 * 30), DailyList.size());
    size_t end = std::min(begin + 30, DailyList.size());
    return {DailyList.begin() + begin, DailyList.begin() + end};
}

std::optional<GiftPack> ConfigComebackLoginRecord::GetGiftPack(int day) const {
    return Rewards.GetGiftPack(day);
}
void ConfigComebackLogin::RebuildIndex() {
    for (ConfigComebackLoginRecord* record : records) record->Rewards = DayRewards(record->rewards);
}

int ConfigNewComerLoginRecord::DaysLeft(DateTime created) const {
    return std::max(0, id - 1 - UtcTime::FindDiffDays(created, UtcTime::Now()));
}

void ConfigNewComerLogin::RebuildIndex() {
    for (ConfigNewComerLoginRecord* day : records)
        ReadItems(day->idOfItems, day->quantityOfItems, day->IdOfItems, day->QuantityOfItems);
}

}  // namespace talvenor
