#pragma once

#include "engine/core/Event.h"
#include "engine/values/List.h"
#include "engine/values/Map.h"
#include "engine/values/Text.h"
#include "foundation/Singleton.h"
#include "model/data/ItemInstance.h"

namespace talvenor {

inline void SetAndNotify(int& field, int value, Event<void(int)>& changed) {
    if (field == value) return;
    field = value;
    changed(value);
}
inline int AtLeast0(int value) { return value < 0 ? 0 : value; }

/// Counters of an account. Some raise an event when they change.
class PlayerStatistics {
public:
    Event<void(int)> expChanged, LevelChanged, RankChanged, RankPointChanged, ChestPointChanged;

    int Exp() const { return exp_; }
    int Level() const { return level_; }
    int Rank() const { return rank_; }
    int RankPoint() const { return rankPoint_; }
    int CountChestOpened() const { return countChestOpened_; }
    void SetExp(int value) { SetAndNotify(exp_, value, expChanged); }
    void SetLevel(int value) { SetAndNotify(level_, value, LevelChanged); }
    void SetRank(int value) { SetAndNotify(rank_, value, RankChanged); }
    // Never below 0.
    void SetRankPoint(int value) { SetAndNotify(rankPoint_, AtLeast0(value), RankPointChanged); }
    void SetCountChestOpened(int value) {
        SetAndNotify(countChestOpened_, AtLeast0(value), ChestPointChanged);
    }

    int RankRewarded = 0;
    int Lose = 0, Win = 0, TotalMatches = 0, HighestRankPoint = 0;
    int VipPoint = 0;
    int CountDailyBattleReward = 0, CountChangedName = 0;
    int subscribe = 0;
    List<int> frameOwn;
    int countLogin = 0, countPurchased = 0, firstPurchasedGem = 0;

    std::string ToString() const;

private:
    int exp_ = 0, level_ = 1, rank_ = 0, rankPoint_ = 0, countChestOpened_ = 0;
};

/// The currencies of an account, never below 0. Most raise an event when they change.
class PlayerCurrency {
public:
    Event<void(int)> coinChanged, gemChanged, heroEssenceChanged, levelEssenceChanged, friendPointChanged,
        guildPointChanged;

    int Gold() const { return gold_; }
    int Gem() const { return gem_; }
    int HeroEssence() const { return heroEssence_; }
    int LevelEssence() const { return levelEssence_; }
    int FriendPoint() const { return friendPoint_; }
    int GuildPoint() const { return guildPoint_; }
    int QuestPoint() const { return questPoint_; }
    void SetGold(int value) { SetAndNotify(gold_, AtLeast0(value), coinChanged); }
    void SetGem(int value) { SetAndNotify(gem_, AtLeast0(value), gemChanged); }
    void SetHeroEssence(int value) { SetAndNotify(heroEssence_, AtLeast0(value), heroEssenceChanged); }
    void SetLevelEssence(int value) { SetAndNotify(levelEssence_, AtLeast0(value), levelEssenceChanged); }
    void SetFriendPoint(int value) { SetAndNotify(friendPoint_, AtLeast0(value), friendPointChanged); }
    void SetGuildPoint(int value) { SetAndNotify(guildPoint_, AtLeast0(value), guildPointChanged); }
    void SetQuestPoint(int value) { questPoint_ = AtLeast0(value); }

    std::string ToString() const;

private:
    int gold_ = 0, gem_ = 0, heroEssence_ = 0, levelEssence_ = 0, friendPoint_ = 0, guildPoint_ = 0,
        questPoint_ = 0;
};

/// What the realtime client knows about a player.
class PlayerModel {
public:
    PlayerModel() = default;
    PlayerModel(std::string_view playFabId, std::string_view nickname, std::string_view fbId,
                std::string_view deviceId)
        : playFabId(playFabId), nickName(nickname), fbId(fbId), deviceId(deviceId) {}
    virtual ~PlayerModel() = default;

    Text playFabId = kEmpty, nickName = kEmpty;
    Text fbId, deviceId;
    Text country, continent;
    int avatarIdEquipped = 0, avatarFrameEquipped = 0;
    PlayerStatistics Statistics;

    virtual bool IsPlayerMe() const { return false; }
};

/// Something that an account owns.
struct OwnedModel {
    Text itemId, instanceId;
    int usesLeft = 0;
    bool isEquipped = false;
};
using HeroModel = OwnedModel;
using EmoteModel = OwnedModel;
using AvatarModel = OwnedModel;

/// A chest that opens after a while.
struct ChestDetail {
    Text id, instanceId;
    bool checkedOpen = false, isCountdown = false;
    int timeOpenRemaining = 0;
};

class PlayerInventory {
public:
    // The keys are catalog ids.
    Map<Text, HeroModel> listHeroes = kEmpty;
    Map<Text, EmoteModel> listEmotes = kEmpty;
    Map<Text, AvatarModel> listAvatars = kEmpty;
    List<Text> masterPassItems = kEmpty;

    /// Ignores everything but heroes and battle passes.
    void AddItem(const ItemRef& item);
    /// Removes all battle passes of one kind and returns their id, or null if there is none.
    Text FindAndRemoveMasterPass();
    void Clear();
};

/// The player of this device.
class PlayerMeModel : public PlayerModel {
public:
    using PlayerModel::PlayerModel;

    int playedDay = 0;
    PlayerInventory Inventory;
    PlayerCurrency Currency;

    bool IsPlayerMe() const override { return true; }
    /// The first returns the experience within the current level, the second the share of that level, 0 to 1.
    int GetAccountExp() const;
    float GetCurrentExpPercent() const;
    /// Clears the statistics and currencies, also their event handlers, and all items except battle passes.
    void ClearAllData() {
        Statistics = {};
        Inventory.Clear();
        Currency = {};
    }
};

class ZKPlayersManager : public Singleton<ZKPlayersManager> {
public:
    static inline std::shared_ptr<PlayerMeModel> PlayerMe;  // null until CreatePlayerMe

    static void CreatePlayerMe(std::string_view playFabId, std::string_view nickname, std::string_view fbId,
                               std::string_view googleId);
    void ClearData();
    /// Returns the player with an id, or a new one if the id is unknown. Returns null for an empty id.
    std::shared_ptr<PlayerModel> GetPlayerModelByID(std::string_view id);
    std::string GetPlayerNameByID(std::string_view id);

private:
    Map<std::string, std::shared_ptr<PlayerModel>> otherPlayers_;
};

}  // namespace talvenor
