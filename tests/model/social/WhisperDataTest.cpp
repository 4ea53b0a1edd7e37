#include <gtest/gtest.h>

#include "model/social/ChatMessage.h"
#include "model/social/WhisperData.h"

namespace talvenor {
namespace {

TEST(Whispers, TheOldestConversationsAreRemovedFirst) {
    Whispers whispers = kEmpty;
    constexpr int kGuests = 20;
    for (int guest = 0; guest < kGuests; ++guest) {
        const auto talk = whispers[std::to_string(guest)] = std::make_shared<WhisperData>();
        for (int line = 0; line < WhisperData::kMax + 1; ++line)
            talk->Add(std::make_shared<ChatMessage>(ChatMessage{.createAt = 1000 * (kGuests - guest) + line,
                                                                .textMessage = std::string(240, 'x')}));
        EXPECT_EQ(talk->Count(), WhisperData::kMax);
    }
    EXPECT_LT(FitInDocument(whispers).size(), 512u << 10) << "half of what the account service takes";
    EXPECT_EQ(whispers["0"]->Count(), WhisperData::kMax);
    EXPECT_EQ(whispers["9"]->Count(), WhisperData::kMax);
    EXPECT_EQ(whispers["19"]->Count(), 0);
}

}  // namespace
}  // namespace talvenor
