#include <gtest/gtest.h>

#include <random>

#include "model/net/messages/AccountMessages.h"
#include "model/net/transport/Frame.h"
#include "model/net/transport/NetRouter.h"

namespace talvenor {

std::vector<uint8_t> FrameOf(const auto& message) {
    FrameWriter writer;
    WriteFrame(writer, message);
    return {writer.Bytes().begin(), writer.Bytes().end()};
}

TEST(Frame, HasTheBytesThatServersKnow) {
    EXPECT_EQ(HashName::GetHash(u"abc"), 0xE71FA2190541574B);

    TestRequest request{.msg = "hi"};
    request.Header.RequestId = 258;
    EXPECT_EQ(FrameOf(request),
              (std::vector<uint8_t>{0x40, 0xA0, 0x76, 0x95, 0xF4, 0xE2, 0xFF, 0x1A,  // names the header class
                                    1,    0,    0,    0,    0x40, 0x42, 0x0F, 0,
                                    2,    1,    0,    0,  // type, command, id
                                    0,    0,    0,    0,  // no token
                                    4,    0,    0,    0,    0x91, 0xA2, 'h',  'i'}));
    TestResponse response;
    response.Header = {{ENetType::RESPONSE, 1, 2}, -3};
    EXPECT_EQ(
        FrameOf(response),
        (std::vector<uint8_t>{0x9A, 0xA6, 0xC8, 0xCA, 0x51, 0xD1, 0x64, 0x52, 2,    0, 0, 0, 1, 0,    0,
                              0,    2,    0,    0,    0,    0xFD, 0xFF, 0xFF, 0xFF, 2, 0, 0, 0, 0x91, 0xC0}));
}

TEST(Frame, SizesInsideAreNotBelieved) {
    const std::vector<uint8_t> cases[] = {{}, {1, 0, 0}, {5, 0, 0, 0, 1}, {0xFF, 0xFF, 0xFF, 0x7F, 1}};
    for (const auto& bytes : cases) {
        EXPECT_ANY_THROW(FrameReader(bytes).GetBytesWithLength()) << bytes.size();
        EXPECT_ANY_THROW(FrameReader(bytes).GetString()) << bytes.size();
    }
    const uint8_t negative[] = {0xFF, 0xFF, 0xFF, 0xFF, 7, 0, 0, 0};
    EXPECT_ANY_THROW(FrameReader(negative).GetBytesWithLength());
    FrameReader reader(negative);
    EXPECT_EQ(reader.GetString(), "");
    EXPECT_EQ(reader.GetInt32(), 7);
}

TEST(Frame, NonsenseEndsInTheLog) {
    NetRouter<NetPlayer> router("test");
    router.Subscribe<LoginRequest>([](LoginRequest&, NetPlayer&) {});
    router.Subscribe<TestResponse>([](TestResponse&, NetPlayer&) {});
    NetPlayer player("");
    std::vector<uint8_t> good =
        FrameOf(LoginRequest{.playerId = "p", .sessionTicket = "t", .serverId = 3, .entityId = "e"});
    std::mt19937 random(1);
    for (int i = 0; i < 3000; ++i) {
        std::vector<uint8_t> bad(good.begin(), good.begin() + random() % (good.size() + 1));
        for (int changes = random() % 4; changes > 0 && !bad.empty(); --changes)
            bad[random() % bad.size()] = static_cast<uint8_t>(random());
        FrameReader reader(bad);
        router.ReadAllPackets(reader, player);
    }
}

}  // namespace talvenor
