#define OPENSSL_SUPPRESS_DEPRECATED

#include "World.h"

#include <openssl/rand.h>

#include <algorithm>

#include "Secrets.h"
#include "engine/math/Random.h"
#include "engine/time/Clock.h"
#include "foundation/ExtensionMethods.h"
#include "model/data/SyncPlayerDataReceipt.h"
#include "model/net/messages/AccountMessages.h"

namespace talvenor::journey {

void SeedAll(uint64_t seed) {
    static Random ids;
    ids = Random(seed);
    Random::Battle().Seed(seed);
    GenericExtension::rng() = Random(seed);
    static const RAND_METHOD luck{.bytes = [](unsigned char* bytes, int count) {
        std::generate_n(bytes, count, [] { return static_cast<unsigned char>(ids.Bits()); });
        return 1;
    }};
    RAND_set_rand_method(&luck);
}

World::World(backend::PlayerStore& players, DateTime begin) : GameServer(players, "journey") { Tick(begin); }

void World::Tick(DateTime now) {
    Clock::SetUtcNow(now_ = now);
    Update();
    do others_.Update();
    while (others_.IsBusy());
}

void World::GoOn(DateTime until, const std::function<void()>& each) {
    constexpr int kNear = 2, kDay = 24 * 60;  // minutes
    while (now_ < until) {
        int minute = now_.Hour() * 60 + now_.Minute();
        const bool isNearMidnight = minute < kNear || minute >= kDay - kNear;
        minute = isNearMidnight ? minute + 1 : std::min(minute / 60 * 60 + 60, kDay - kNear);
        Tick(std::min(now_.Date().AddSeconds(minute * 60), until));
        each();
    }
}

Client::Client(World& world, const std::string& name)
    : world(world), record(world.Players().Create("custom", name)) {}

void Client::LogIn() {
    const Text ticket = record.id + "-ticket";
    if (record.tickets.empty()) record.tickets.push_back(backend::Fingerprint(ticket));
    world.OnPeerConnected(Self());
    const auto answer = Ask(
        LoginRequest{.playerId = record.id, .sessionTicket = ticket, .createMaster = true, .serverId = 1});
    if (answer.Header.Error) throw std::runtime_error("the player can't log in");
    token_ = answer.token;
    for (const auto& [entity, json] : answer.Receipt->JsonEntities) sections[entity] = json;
}

void Client::Send(std::span<const uint8_t> frame) {
    FrameReader reader(frame);
    const auto header = ReadHeader(reader);
    if (std::holds_alternative<ResponseHeader>(header)) {
        answer_.assign(frame.begin(), frame.end());
    } else if (std::get<RequestHeader>(header).NetCommand == SyncDataMessage::kCommand) {
        SyncDataMessage news;
        reader.GetBody(TypeOf<SyncDataMessage>::value, &news);
        for (const auto& [entity, json] : news.Receipt->JsonEntities) sections[entity] = json;
    }
}

}  // namespace talvenor::journey
