#include <signal.h>

#include "BackendTest.h"
#include "ChangeHandler.h"
#include "PlayerStore.h"
#include "model/items/GiftPack.h"
#include "model/net/messages/FriendMessages.h"
#include "model/social/FriendRecords.h"
#include "model/social/GiftMails.h"

namespace talvenor::backend {
namespace {

/// The server is killed when a command of this player is about to be saved.
Text victim;
const ChangeHandler killing([](const StoredPlayer&, StoredPlayer& player) {
    if (player.id == victim) raise(SIGKILL);
});

/// A server that takes commands without a network.
struct DirectServer {
    PlayerStore players;
    struct : GameServer {
        using GameServer::GameServer;
        using GameServer::router_;
    } game{players, "direct"};

    explicit DirectServer(const std::string& folder) : players(folder) {}

    template <class Question>
    void Run(const Text& id, Question question) {
        Session session(id, nullptr, question.Header.Token = "token");
        session.player = players.Find(id);
        FrameWriter writer;
        WriteFrame(writer, question);
        FrameReader reader(writer.Bytes());
        game.router_.ReadAllPackets(reader, session);
    }
    int Mails(const Text& id) { return players.Find(id)->Section<UndefinedMails>().Mails.Count(); }
};

struct KilledServerTest : BackendTest {};

/// Kills the server when a command has changed the inviter, and is about to save the player who has sent it.
TEST_F(KilledServerTest, HasSavedNoPartOfACommand) {
    backend.reset();
    Text ann, bob;
    {
        DirectServer server(folder);
        ann = server.players.Create("custom", "ann").id;
        StoredPlayer& invited = server.players.Create("custom", "bob");
        bob = invited.id;
        server.Run(bob, UpdateInviterRequest{.inviterId = ann});
        server.players.Change(invited, [&] { invited.statistics["stage"] = 201; });
    }
    const SendRewardsToBothPartiesRequest reward{};
    EXPECT_EXIT(
        {
            DirectServer server(folder);
            victim = bob;
            server.Run(bob, reward);
        },
        testing::KilledBySignal(SIGKILL), "");
    DirectServer server(folder);
    EXPECT_EQ(server.Mails(ann), 0);
    server.Run(bob, reward);
    EXPECT_EQ(server.Mails(ann), 1);
    EXPECT_EQ(server.Mails(bob), 1);
}

}  // namespace
}  // namespace talvenor::backend
