#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "ComputerPlayers.h"
#include "GameServer.h"
#include "PlayerStore.h"
#include "Receipts.h"
#include "engine/values/DateTime.h"

namespace talvenor::journey {

using backend::StoredPlayer;

/// Seeds all random numbers, also those for the servers' ids and tokens, so that a run can be repeated.
void SeedAll(uint64_t seed);

/// The game's own server, and a clock that only the program turns.
class World : public backend::GameServer {
public:
    World(backend::PlayerStore& players, DateTime begin);

    DateTime Now() const { return now_; }
    /// Lets time pass: by the hour, and around midnight by the minute.
    void GoOn(
        DateTime until, const std::function<void()>& each = [] {});

private:
    friend class Client;
    void Tick(DateTime now);

    backend::ComputerPlayers others_{*this};
    DateTime now_;
};

/// A client without a game: its requests go straight to the server.
class Client : NetPeer, public std::enable_shared_from_this<Client> {
public:
    Client(World& world, const std::string& name);

    World& world;
    StoredPlayer& record;
    std::map<int, Text> sections;  // as the server has sent them

    void LogIn();
    void LogOut() { world.OnPeerDisconnected(Self(), {}); }
    template <class Question>
    typename Question::Answer Ask(Question question) {
        question.Header.RequestId = 1;
        question.Header.Token = token_;
        FrameWriter writer;
        WriteFrame(writer, question);
        FrameReader reader(writer.Bytes());
        world.OnPeerMessage(Self(), reader);
        typename Question::Answer answer;
        FrameReader back(answer_);
        answer.Header = std::get<ResponseHeader>(ReadHeader(back));
        if (!answer.Header.Error) back.GetBody(TypeOf<typename Question::Answer>::value, &answer);
        return answer;
    }
    /// Sends a request; returns true if the server accepts it.
    template <class Question>
    bool Do(const Question& question) {
        return Ask(question).Header.Error == 0;
    }
    /// Pays with real money, then claims the product.
    template <class Question>
    bool Buy(const std::string& product, const Question& claim) {
        world.Change(record, [&] { backend::AddReceipt(record, product); });
        return Do(claim);
    }

private:
    std::shared_ptr<NetPeer> Self() { return {shared_from_this(), this}; }
    void Send(std::span<const uint8_t> frame) override;
    void Disconnect(std::span<const uint8_t>) override {}
    bool IsConnected() const override { return true; }
    std::string Address() const override { return "a journey"; }

    Text token_;
    std::vector<uint8_t> answer_;
};

}  // namespace talvenor::journey
