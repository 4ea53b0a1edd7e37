#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "GameServer.h"
#include "StoredPlayer.h"
#include "StoredWar.h"
#include "model/items/GiftPack.h"
#include "model/social/ClanChat.h"
#include "model/social/ClanPlayer.h"
#include "model/social/MasterClan.h"

namespace talvenor {
struct ClanBattleLog;
struct ClanCommonMessageServer;
}  // namespace talvenor

namespace talvenor::backend {

/// Everything that is stored about a clan.
struct StoredClan {
    MasterClan clan;  // with all its members
    ClanChatHistory history;
    int house = 0;                       // number of the computer players' clan; 0 if a player has founded it
    int day = 0;                         // the day of its last update
    Map<int, int> checkedInOn = kEmpty;  // number of members who checked in, by day
    Map<int, List<std::shared_ptr<ClanBattleLog>>> fights = kEmpty;  // by boss, the last one first
    StoredWar war;
    bool isChanging = false;  // while Clans::Change runs; not saved

    SharedClanInfo& Info() const { return *clan.sharedInfo; }
    const Text& Id() const { return Info().id; }
    bool IsFull() const;

    /// Reads the record of the clan with this id.
    static Result<StoredClan> Read(std::string_view id, std::string_view record);
};

/// The clans of the game servers. Change a clan only through Change or the functions below, because only they
/// save it.
///
/// On a server, computer players have three clans: one is open to everybody, one accepts applicants after a
/// minute, and one is closed. What computer players do for a clan is worked out once a minute while the
/// server runs.
class Clans {
public:
    explicit Clans(GameServer& game);

    /// Returns null if no clan has this id.
    StoredClan* Find(std::string_view id);
    /// Returns the clan of a player; null if he has none.
    StoredClan* Of(const StoredPlayer& player);
    /// Returns all clans of a server.
    std::vector<StoredClan*> On(int server);
    /// Returns steps that bring missing computer players into their clans. Each step brings one player.
    std::vector<std::function<void()>> StepsToFillComputerClans(int server);
    /// Returns a new clan. It is saved with its first member.
    StoredClan& Found(const SharedClanInfo& info, int server);
    /// Changes a clan and saves it; a clan without members is removed. If `change` or the command around it
    /// fails, the clan is as before.
    void Change(StoredClan& clan, const std::function<void()>& change);

    // --- Members. Enter and Leave change a player's record: call them in his own command, or inside of
    // GameServer::Change.

    /// The key of the clan's name in a player's notes. Others see it in his profile.
    static inline const SavedKey kNameNote{"clan"};
    /// Fills in what clans show of a player.
    static void CopyPlayerData(const StoredPlayer& player, ClanPlayer& seen);
    /// Updates members, applicants and defenders, because their names or pictures may have changed.
    void RefreshPlayerData(const StoredClan& clan) const;
    static void Enter(StoredPlayer& player, const StoredClan& clan);
    /// Restores a player's lost record of the clan that he is in.
    void RestoreMembership(StoredPlayer& player) const;
    /// Removes the clan from the record of a player who has left it. If he is offline, the record keeps the
    /// clan's id: his client asks for the clan at the next login, and learns that he is out.
    static void Leave(StoredPlayer& player);
    /// Makes a player a member and tells the clan.
    ClanMember& Add(StoredClan& clan, const StoredPlayer& player, ClanRoleType role = {});
    /// Makes an applicant a member, unless he has joined another clan. Don't call this in one of the
    /// applicant's own commands.
    void Accept(StoredClan& clan, StoredPlayer& applicant);
    void Apply(StoredClan& clan, const StoredPlayer& player);
    /// Removes a member, and the clan with its last one.
    void Remove(StoredClan& clan, const Text& playerId);

    // --- What happens in a clan

    template <class Message>
    void Push(const StoredClan& clan, const Message& message, std::string_view except = "") const {
        for (const auto& member : clan.clan.members)
            if (const StoredPlayer* player = PlayerOf(*member);
                player && std::string_view(player->id) != except)
                game_.Push(*player, message);
    }
    /// Adds a chat line or news to the clan's history and sends it to the members. Its time is now, unless it
    /// has an earlier one.
    void Broadcast(StoredClan& clan, ClanCommonMessage news, std::string_view except = "");
    /// Adds a line to the history and returns the message to push, but doesn't save it.
    static ClanCommonMessageServer AddToHistory(StoredClan& clan, ClanCommonMessage news);
    /// Adds experience, and points for hunts up to the day's limit.
    void AddExpAndPoints(StoredClan& clan, int exp, int points);
    void CheckIn(StoredClan& clan, ClanMember& member);
    /// Brings the other members a gift for a pack that `buyer` has bought, while the event for it runs.
    void AddClanGift(StoredClan& clan, const StoredPlayer& buyer, int packId);
    /// Starts the hunt for the Queen of Darkness, which lasts a day.
    void StartHunting(StoredClan& clan, const Text& leaderId);
    /// Gives a real player a reward when a day or fight of his clan ends, by mail if it has a name. For the
    /// same `what`, only a later `number` is paid again, because the clock may have been set back.
    void PayOnce(const Text& playerId, const SavedKey& what, int number, const GiftPack& reward);

    /// Brings all clans and their wars up to date. Called once a minute.
    void Update();
    StoredPlayer* PlayerOf(const ClanPlayer& member) const;

private:
    /// Loads a clan from its saved record, or brings it back to that. If there is no record, there is no
    /// clan.
    void Load(const Text& id, const std::optional<std::string>& json);
    /// Brings a clan back to what is saved now if the current transaction fails.
    void ReloadOnUndo(const Text& id);
    /// Makes sure that no player is in two clans.
    void CheckMembers(StoredClan& clan);
    void Save(const StoredClan& clan);
    /// Runs a step of Update as one transaction. The step saves what has to be kept. If it fails, the error
    /// is logged, and these clans are as before.
    void UpdateGuarded(std::string_view what, const std::vector<StoredClan*>& clans,
                       const std::function<void()>& step);
    StoredClan* FindComputerClan(int server, int house);
    StoredPlayer* FindComputerMember(int server, int house, int place) const;
    void AddComputerMember(int server, int house, int place);
    void BringUpToDate(StoredClan& clan);
    void CheckInComputerMembers(StoredClan& clan, int hour);
    void PlayForComputerMembers(StoredClan& clan);
    void RewardTheBest(StoredClan& clan, int day);
    void BuyForComputerMember(StoredClan& clan);
    void SendApplicant(StoredClan& clan);

    GameServer& game_;
    Database& database_;
    int startMinute_;  // the minute in which the back end was started
    std::vector<std::unique_ptr<StoredClan>> clans_;
};

}  // namespace talvenor::backend
