#pragma once

#include <chrono>
#include <stdexcept>
#include <utility>

#include "ActionName.h"
#include "SavedKey.h"
#include "engine/describe/Json.h"
#include "engine/values/DateTime.h"
#include "engine/values/List.h"
#include "engine/values/Map.h"
#include "engine/values/Text.h"
#include "model/data/ItemInstance.h"
#include "model/data/PlayerRecords.h"
#include "model/data/StatisticName.h"
#include "model/social/FriendStatus.h"

namespace talvenor {
struct ConfigHeroRecord;
struct GiftPack;
struct SyncPlayerDataReceipt;
}  // namespace talvenor

namespace talvenor::backend {

/// A player's review of a hero, with the reactions to it.
struct HeroReview {
    Text text;
    DateTime written;
    Map<Text, int> reactions = kEmpty;  // a ReviewReactState by the id of the player
};

/// An account that a player may open on another server, with an id that only he was told.
struct PendingAccount {
    int server = 0;
    Text customId;
    int64_t until = 0;
};

/// The entity of a section, for classes that only one section has.
template <class T>
constexpr int kSectionOf = [] {
    constexpr int entity = PlayerRecords::EntityOf<T>();
    static_assert(entity >= 0, "several sections are of this class, or none: name the entity");
    return entity;
}();

/// The version of the last skin offer that a player has seen.
inline const SavedKey kSeenSkinOffer("seen skin offer");

/// A player's record, which is saved as one text. The game server and the account service both use it.
struct StoredPlayer {
    Text id, entityId, masterId;
    Text displayName;
    DateTime created;
    List<Text> tickets = kEmpty;  // fingerprints of the tickets from the last logins
    Text password;                // hash; empty if he has none
    Text mailedPassword;          // fingerprint; replaces `password` when it is used
    List<Text> linked = kEmpty;   // the companies at which the player can sign in
    Map<Text, int> currencies = kEmpty;
    SavedValues<int, StatisticName> statistics = kEmpty;
    Map<Text, ItemInstance> items = kEmpty;    // by instance id
    Map<Text, Text> documents = kEmpty;        // what the client writes, and mails and whispers, by key
    Map<int, Text> sections = kEmpty;          // what the game server writes: JSON by sync entity
    Map<int, HeroReview> reviews = kEmpty;     // by hero
    Map<Text, FriendStatus> friends = kEmpty;  // relations to other players, by their ids: see Relations
    SavedValues<int> session = kEmpty;         // features' own numbers, such as the stage fought
    SavedValues<Text> notes = kEmpty;          // features' own texts, such as the opponent's id
    // Not saved:
    /// Rewards that the client still has to show, such as for a new level.
    List<std::shared_ptr<GiftPack>> serverRewards;
    Map<Text, int> actions;        // reported, but not counted yet: see CountAction
    List<int> suppressedPushes;    // not pushed after the running command: see SuppressPush
    int64_t lastUpdateMinute = 0;  // limits GameServer::CatchUp to once a minute
    PendingAccount pendingAccount;
    Text device;                                        // fingerprint of the last device's custom id
    int passwordTries = 0;                              // tries since the last correct one
    int64_t passwordBlockedUntil = 0;                   // when the next try is allowed
    int64_t passwordMailBlockedUntil = 0;               // when the next password may be mailed
    std::chrono::steady_clock::time_point talkedUntil;  // limits how fast he can chat; see ChatServer
    bool isOnline = false;
    Text login;                   // fingerprint of the ticket of his last login at the game server
    bool hasBegunBattle = false;  // in the running command: see BegunBattle

    /// Reports what the player has done to all features that count it: see ActionCounter.
    void CountAction(ActionName action, int times = 1) { actions[action.text] += times; }

    /// Keeps the server from pushing a section that the client changes in the same way by itself. A push
    /// would overwrite what the client has done since.
    void SuppressPush(int entity) { suppressedPushes.push_back(entity); }

    int Statistic(StatisticName name) const { return statistics.Get(name); }

    /// Returns a section, as the class that the client uses for it. The entity is only needed if several
    /// sections have this class.
    template <class T>
    T Section(int entity = kSectionOf<T>) const {
        const Text* json = sections.Find(entity);
        return json ? std::move(*FromJson<T>(*json)) : T();
    }
    template <class T>
    void SetSection(int entity, const T& value) {
        sections[entity] = ToJson(value);
    }
    template <class T>
    void SetSection(const T& value) {
        SetSection(kSectionOf<T>, value);
    }
    /// Lets `change` edit a copy of a section, and saves it.
    template <class T>
    void Edit(int entity, auto&& change) {
        T value = Section<T>(entity);
        change(value);
        SetSection(entity, value);
    }
    template <class T>
    void Edit(auto&& change) {
        Edit<T>(kSectionOf<T>, change);
    }

    /// Returns a document by its PFPlayerDataKey, as the class that the client uses for it. Throws if its
    /// text can't be read, so that nothing overwrites it.
    template <class T>
    T Document(std::string_view key) const {
        const Text json = documents.Get(key);
        if (json.empty()) return kEmpty;
        auto value = FromJson<T>(json);
        if (!value) throw std::runtime_error(Text(key) + " of " + id + " can't be read: " + value.Error());
        return std::move(*value);
    }
    /// Lets `change` edit a copy of a document, and saves it.
    template <class T>
    void EditDocument(std::string_view key, auto&& change) {
        T value = Document<T>(key);
        change(value);
        documents[key] = ToJson(value);
    }

    /// Returns the first item of a kind; null if the player has none.
    const ItemInstance* FindItem(std::string_view itemId) const;
    ItemInstance* FindItem(std::string_view itemId) {
        return const_cast<ItemInstance*>(std::as_const(*this).FindItem(itemId));
    }
    /// Returns true if the player owns the hero for good, not only on trial.
    bool OwnsHero(std::string_view catalogId) const;
    /// Adds an amount, or as much of it as the balance can hold.
    void AddCurrency(std::string_view code, int amount);
    /// Adds new items, or adds to the stack of their kind.
    ItemInstance& AddItem(std::string_view itemId, int quantity = 1);
    /// Adds experience that waits in the elder tree until the player collects it. `shardId` says which hero
    /// it comes from.
    void AddElderExp(std::string_view shardId, int exp);
    /// Adds shards of a hero. With enough of them the player gets the hero, unless he has him already.
    /// If the hero can't ascend any further, they become experience for the elder tree.
    void AddShards(std::string_view shardId, int quantity);
    /// Adds a whole reward: currencies, experience and items. A new account level brings one of its own.
    void Grant(const GiftPack& reward);
};

/// Returns what a player gets for a hero whom he owns already: shards, or for a common hero coins and
/// essence.
GiftPack RewardForDuplicate(const ConfigHeroRecord& hero);

/// Returns what new players start with: content/handmade/NewPlayer.json, or the file of this name in the
/// player's own data folder.
StoredPlayer NewPlayer();

/// Returns the documents that the account service hands out and clients can't write, by key.
Map<Text, Text> ReadOnlyDocuments(const StoredPlayer& player);

/// Returns the changes that turn a client's data from `before` into `now`; everything if `before` is null.
SyncPlayerDataReceipt Changes(const StoredPlayer* before, const StoredPlayer& now);
bool IsEmpty(const SyncPlayerDataReceipt& receipt);

}  // namespace talvenor::backend
