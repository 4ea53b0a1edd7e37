#pragma once

#include "engine/core/Event.h"
#include "model/battle/BattleHeroInfo.h"
#include "model/data/MyCurrency.h"
#include "model/data/MyInventory.h"
#include "model/data/MyPFData.h"
#include "model/data/MyProfile.h"
#include "model/data/MyStatistic.h"
#include "model/net/accounts/ClusterAccount.h"
#include "model/net/transport/NetPlayer.h"

namespace talvenor {

enum class CircleEventID : int;
enum class ERace : int16_t;
enum class GameFeature : int;
enum class GameMode : int;
enum class TowerRace : int;
struct PlayerCombinedInfo;

/// All that is known about a player, and what follows from it. The player on this device stays the same
/// object until he logs out, even if the connection is lost.
class ClientDataPlayer : public NetPlayer {
public:
    explicit ClientDataPlayer(Text playerId, std::shared_ptr<NetPeer> peer = nullptr, Text token = nullptr)
        : NetPlayer(std::move(playerId), std::move(peer), std::move(token)), IsOnline(Peer() != nullptr) {}

    bool IsOnline;
    int64_t FirstLoadPlayFabDataAt = 0;  // Unix seconds
    int PlayedDays = 0;                  // since the account was created, at login
    Text ClanName;
    int TierAverage = 0, DivisionAverage = 0;  // of the best seven heroes; not kept up to date
    Text EntityKey;

    MyProfile Profile;
    MyStatistic Statistic;
    MyCurrency Currency;
    MyInventory Inventory;
    talvenor::ClusterAccount ClusterAccount;
    MyPFData Data;

    /// Imports what the account service sent at login.
    void UpdateDataFromPayload(const PlayerCombinedInfo& payload);
    /// Imports some of the account service's documents, by PFPlayerDataKey.
    void UpdateDataFromPayload(const Map<Text, Text>& documents);
    /// Applies what the game server has changed since.
    void Sync(const SyncPlayerDataReceipt& receipt);
    /// Imports the data of a new login of the same player, and raises the events of what differs.
    void UpdateFrom(const ClientDataPlayer& now);
    /// Raised with the account service's documents, for code that keeps documents other than the player's
    /// data.
    static Event<void(ClientDataPlayer&, const Map<Text, Text>& documents)>& OnPayload();
    /// Raised when balances and statistics that a server sent for any player have been stored.
    static Event<void(const ClientDataPlayer&, const Map<Text, int>& balances,
                      const Map<Text, int>& statistics)>&
    OnCurrencyAndStatistics();

    bool IsJoinedClan() const;
    bool IsUnlocked(GameFeature feature) const;
    bool IsOpenedStrengthenBlessing() const;
    bool IsUnlockCustomOffer() const { return Statistic.SpendMoney > 24; }
    bool UnlockedCastleLord() const { return Statistic.Stage > 2199; }
    bool IsFreeUser() const { return Statistic.SpendMoney <= 0 && PlayedDays > 20; }
    int GetCurrentChapter() const { return Statistic.GetCurrentChapter(); }
    bool IsVerified() const { return PFStatistic::IsVerifiedAt(Statistic.Stage); }

    // --- The player's heroes (ClientDataPlayerHeroes.cpp)
    /// Returns a hero's level: its own, or the one that the resonance gives it.
    int GetLevelHero(const ItemInstance& hero) const;
    /// Returns level, tier and division, to compare heroes.
    std::tuple<int, int, int> RankOfHero(const ItemInstance& hero) const;
    int GetLevelStrengthen(const ItemInstance& hero) const;
    int GetHeroLevelStrengthenBlessing() const;
    /// Returns the level at which rented heroes fight, or 1 if the player has no hero.
    int GetHighestHeroLevel() const;
    int GetLevelElderTree() const;
    bool IsHeroResonated(const ItemInstance& hero) const;
    /// Returns a hero as it enters a battle, with all that it wears. `level` replaces the hero's level unless
    /// it is -1.
    BattleHeroInfo GetBattleHeroInfo(const ItemInstance& hero, int level = -1) const;
    /// Finds a hero by its instance id: the player's own, a rented one, or one that was lent for a run
    /// through the dungeon or the matrix. Returns null if there is no such hero, or if its trial is over.
    std::shared_ptr<BattleHeroInfo> GetBattleHeroInfo(std::string_view heroInstanceId, GameMode mode) const;
    /// Does the same, but returns null for a rented or trial hero if the mode doesn't allow them, and for a
    /// rented hero once this week's uses are spent. It doesn't check whether a hero has fallen in a run: see
    /// BattleRun.
    std::shared_ptr<BattleHeroInfo> GetUsableBattleHeroInfo(std::string_view heroInstanceId, GameMode mode,
                                                            TowerRace tower = {}) const;
    /// Returns how many uses of rented heroes the player has each week in a mode, or in each of the towers.
    /// Subscribers get one more, except in the dungeon and the matrix.
    int UsesOfRented(GameMode mode) const;
    int UsesOfRentedLeft(GameMode mode, TowerRace tower = {}) const;
    /// Returns one of the player's heroes as it enters a castle battle, where all gear has the same stars and
    /// tier, and injuries stay.
    std::shared_ptr<BattleHeroInfo> GetBattleHeroInfoInCastle(std::string_view heroInstanceId) const;
    HeroTeams GetCastleAttackingFormation() const;

    // --- What the player has and may do (ClientDataPlayerQueries.cpp)
    int GetTotalCastleTicket() const;
    int GetClanBossCountLimit() const;
    Items GetFreeGears() const;
    ItemRef GetEmblemRegular() const { return Inventory.FirstOfItemId("EMBLEM_REGULAR"); }
    ItemRef GetEmblemSuper() const { return Inventory.FirstOfItemId("EMBLEM_SUPER"); }
    ItemRef GetChestEmblem() const { return Inventory.FirstOfItemId("ITEM_EMBLEM"); }
    ItemRef GetEmblemByRace(ERace race) const;
    int GetNumEmblemRegular() const { return Inventory.CountOf("EMBLEM_REGULAR"); }
    int GetNumEmblemSuper() const { return Inventory.CountOf("EMBLEM_SUPER"); }
    int GetNumEmblemChest() const { return Inventory.CountOf("ITEM_EMBLEM"); }
    int GetNumEmblemByRace(ERace race) const;
    int GetNumFortuneWheelTicket() const { return Inventory.CountOf("FORTUNE_WHEEL_TICKET"); }
    bool HasResourceToLevelUpSignatureByHero(const ItemInstance& hero) const;
    bool HasResourceToLevelupSignature(int level, ERace race) const;
    bool HasElderTreeExp() const;
    /// Returns whether this is the event of the week, and the player has come far enough for it.
    bool IsWeekOf(CircleEventID event) const;
    bool IsComebackLoginActive() const;
    bool CanClaimComebackLogin() const;
    bool IsComebackEventActive() const;
    bool IsShowLoginOffer() const;
    bool HasNotSeenSkinsInShop() const;
    bool IsEventRiseOfEmpireActive() const;

private:
    void UpdateAverageTierDivision();
};

}  // namespace talvenor
