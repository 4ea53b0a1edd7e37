#include "HouseTalk.h"

#include <cstdint>

#include "ChatServer.h"
#include "HousePlayers.h"
#include "engine/io/Resources.h"
#include "foundation/UtcTime.h"
#include "model/social/ChatMessage.h"

namespace talvenor::backend {

/// Line `number` about a topic; after the last line the first comes again.
static Text LineAbout(const char* about, int number) {
    static const auto json = Resources::Load<TextAsset>("HouseTalk");
    static auto all = FromJson<Map<Text, List<Text>>>(json ? json->text : "{}");
    const List<Text> lines = all ? all->Get(about) : List<Text>();
    return lines.empty() ? Text("...") : lines[static_cast<uint32_t>(number) % lines.size()];
}

HouseTalk::Line HouseTalk::AnswerTo(const StoredPlayer& asking, const StoredPlayer& housePlayer) {
    const int minute = UtcTime::CurrentShiftSeconds() / UtcTime::SECOND_IN_MINUTE;
    return Sign(
        {.textMessage = LineAbout("answers", HousePlayers::Choose(housePlayer, "answer", minute, 1000)),
         .chanel = ChatChanel::WHISPER,
         .roomName = asking.id},
        housePlayer);
}

List<HouseTalk::Line> HouseTalk::OfToday(PlayerStore& players, int server, const Text& language) {
    constexpr int kLines = 10, kApart = 20;  // so that the rooms show different lines
    const bool isToAll = language.empty();
    List<Line> lines = kEmpty;
    const StoredPlayer* first = HousePlayers::Find(players, server, HousePlayers::kCount);
    if (!first || (!isToAll && language != "English")) return lines;
    const int now = UtcTime::HoursFromBegin2020();
    for (int hour = now - kLines; hour <= now; ++hour) {
        const auto choose = [&](const char* what, int choices) {
            return HousePlayers::Choose(*first, what, hour, choices);
        };
        const int author = 1 + choose(isToAll ? "speaks" : "speaks English", HousePlayers::kCount);
        const Line line = Sign({.textMessage = LineAbout("world", isToAll ? hour : hour + kApart),
                                .chanel = isToAll ? ChatChanel::GLOBAL : ChatChanel::LANGUAGE,
                                .roomName = language},
                               *HousePlayers::Find(players, server, author));
        line->createAt = UtcTime::SHIFT_TIME + int64_t{hour} * UtcTime::SECOND_IN_HOUR +
                         choose("second", UtcTime::SECOND_IN_HOUR);
        if (line->createAt <= UtcTime::CurrentSeconds()) lines.push_back(line);
    }
    return lines;
}

}  // namespace talvenor::backend
