#pragma once

#include <functional>
#include <memory>
#include <set>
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

/// What a player gets for a day or a fight of his clan that has ended.
struct ClanPay {
    Text playerId, what;  // once for each number of it
    int number = 0;
    GiftPack reward;  // a mail when it has a name
};

/// All that is kept of a clan: one file.
struct StoredClan {
    MasterClan clan;  // with all its members
    ClanChatHistory history;
    int house = 0;                       // which one of the house players' clans; 0: somebody has founded it
    int day = 0;                         // until when it is up to date
    Map<int, int> checkedInOn = kEmpty;  // how many members, by day
    Map<int, List<std::shared_ptr<ClanBattleLog>>> fights = kEmpty;  // by boss, the last one first
    StoredWar war;
    List<ClanPay> owed = kEmpty;  // what a full disk has kept from players, for when there is room

    SharedClanInfo& Info() const { return *clan.sharedInfo; }
    const Text& Id() const { return Info().id; }
    bool IsFull() const;
};

/// The clans of the game servers. Commands check everything first and change a clan last, since a refusal
/// takes back only what happened to the player who asked.
///
/// On each server house players have three clans: one for everybody, one that thinks about it, and one more.
/// What house members do for a clan is worked out once a minute while somebody plays.
class Clans {
public:
    Clans(GameServer& game, std::string folder);

    /// Null when there is no such clan.
    StoredClan* Find(std::string_view id);
    /// The player's; null when he has none.
    StoredClan* Of(const StoredPlayer& player);
    /// Those that somebody is in.
    std::vector<StoredClan*> On(int server);
    /// The house players who are missing in their clans there, in steps: each brings one.
    std::vector<std::function<void()>> HouseClansToFound(int server);
    StoredClan& Found(const SharedClanInfo& info, int server);
    void Save(const StoredClan& clan) const;
    /// All or none of them: what one has won in a fight another has lost.
    void Save(const std::set<StoredClan*>& clans) const;

    // --- Members. The player's own record is changed by whoever calls, in the course of his command, or here
    // with GameServer::Change.

    /// In a player's notes, for those who look at his profile.
    static constexpr const char* kNameNote = "clan";
    /// As clans see him.
    static void Describe(const StoredPlayer& player, ClanPlayer& seen);
    /// Members, applicants and who holds a base: they may have another name or picture by now.
    void DescribeAll(const StoredClan& clan) const;
    static void Enter(StoredPlayer& player, const StoredClan& clan);
    /// Writes into his record which clan he is in.
    void Remind(StoredPlayer& player) const;
    /// Whoever is away keeps the clan's name, asks for it at his next login and hears that he is out.
    static void Leave(StoredPlayer& player);
    /// Makes him a member and tells the others.
    ClanMember& Add(StoredClan& clan, const StoredPlayer& player, ClanRoleType role = {});
    /// Lets in somebody who isn't asking at the moment.
    void Accept(StoredClan& clan, StoredPlayer& applicant);
    void Apply(StoredClan& clan, const StoredPlayer& player);
    /// The last one closes the door.
    void Remove(StoredClan& clan, const Text& playerId);

    // --- What members hear

    template <class Message>
    void Push(const StoredClan& clan, const Message& message, std::string_view except = "") const {
        for (const auto& member : clan.clan.members)
            if (const StoredPlayer* player = PlayerOf(*member);
                player && std::string_view(player->id) != except)
                game_.Push(*player, message);
    }
    /// A line of the clan's chat, or news; of now, unless they say when it was.
    void Tell(StoredClan& clan, ClanCommonMessage news, std::string_view except = "");
    /// The same for whoever keeps the clan later, and then pushes what this answers: half of a fight must not
    /// be kept.
    static ClanCommonMessageServer Note(StoredClan& clan, ClanCommonMessage news);
    /// Experience and points for hunts; a day brings only so many of these.
    void Earn(StoredClan& clan, int exp, int points);
    void CheckIn(StoredClan& clan, ClanMember& member);
    /// What a member has bought brings gems to the others, while the event for it is on.
    void BringGift(StoredClan& clan, const StoredPlayer& buyer, int packId);
    /// Calls the queen, for a day.
    void StartHunting(StoredClan& clan, const Text& leaderId);
    /// Until the clan's file is written a kill lets a day or a fight end again, which pays nobody twice. Whom
    /// a full disk keeps from his pay is owed it. For `next` see IsLater.
    void PayOnce(StoredClan& clan, const ClanPay& pay, int next = 1);

    /// Once a minute.
    void Update();
    StoredPlayer* PlayerOf(const ClanPlayer& member) const;

private:
    std::string FileOf(const StoredClan& clan) const;
    bool IsIn(const StoredClan& clan, const ClanPlayer& member) const;
    void RemoveStrangers();
    StoredClan* HouseClan(int server, int house);
    StoredPlayer* HouseMember(int server, int house, int place) const;
    void LetHouseMemberIn(int server, int house, int place);
    void BringUpToDate(StoredClan& clan);
    void LetHouseMembersCheckIn(StoredClan& clan, int hour);
    void LetHouseMembersPlay(StoredClan& clan);
    void RewardTheBest(StoredClan& clan, int day);
    void LetHouseMemberBuy(StoredClan& clan);
    void SendApplicant(StoredClan& clan);

    GameServer& game_;
    std::string folder_;
    int firstMinute_;  // in which the game was started
    std::vector<std::unique_ptr<StoredClan>> clans_;
};

}  // namespace talvenor::backend
