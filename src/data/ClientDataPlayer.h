#pragma once

#include "data/PFInventory.h"
#include "data/PFProfile.h"
#include "data/PlayerSections.h"
#include "engine/core/Event.h"
#include "net/transport/NetPlayer.h"

namespace talvenor {

struct BattleHeroInfo;
struct PlayerCombinedInfo;
struct SyncPlayerDataReceipt;

/// The player who is logged in to the game server, with everything the game knows about them. Each new
/// connection makes a new one.
class ClientDataPlayer : public NetPlayer {
public:
    using NetPlayer::NetPlayer;

    Text EntityKey;
    PFProfile Profile;
    Map<Text, int> Statistic = kEmpty;
    Map<Text, int> Currency = kEmpty;
    PFInventory Inventory;
    PFData Data;

    /// Who is logged in; null before. The connection says so whenever it has made a new player.
    static ClientDataPlayer* PlayerMe() { return me_.lock().get(); }
    static void SetPlayerMe(const std::shared_ptr<ClientDataPlayer>& player) { me_ = player; }

    int Level() const { return Statistic.Get("level", 1); }
    int Stage() const { return Statistic.Get("stage", kFirstStage); }  // the one to be won next
    static constexpr int kFirstStage = 101;

    /// Takes over what the account service sent at login, or what the game server has changed since.
    void UpdateDataFromPayload(const PlayerCombinedInfo& payload);
    void Sync(const SyncPlayerDataReceipt& receipt);

    /// Where those who keep other parts of the player's data take them over.
    static Event<void(ClientDataPlayer&, const PlayerCombinedInfo&)>& OnPayload();
    static Event<void(ClientDataPlayer&, const SyncPlayerDataReceipt&)>& OnSync();

    // --- The player's heroes (PlayerHeroes.cpp)
    /// The level at which a hero fights: its own, or what the resonance gives it.
    int GetLevelHero(const ItemInstance& hero) const;
    int GetLevelStrengthen(const ItemInstance& hero) const;
    int GetLevelElderTree() const { return Statistic.Get("elderLevel"); }
    bool IsHeroResonated(const ItemInstance& hero) const {
        return Data.KeyShop.shopResonate.IsHeroResonating(hero.ItemInstanceId);
    }
    /// A hero as it enters a battle, with all that it wears. A level other than -1 takes the place of its
    /// own.
    BattleHeroInfo GetBattleHeroInfo(const ItemInstance& hero, int level = -1) const;
    /// The power of all heroes together; the resonated ones at this level unless it is -1.
    int UpdateTotalPowerRating(int usedLevelStrengthen = -1);
    Event<void(int)> OnTotalPowerChanged;

private:
    static inline std::weak_ptr<ClientDataPlayer> me_;
    int totalPower_ = 0;
};

}  // namespace talvenor
