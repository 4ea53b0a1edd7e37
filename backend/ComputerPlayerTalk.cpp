#include "ComputerPlayerTalk.h"

#include <algorithm>
#include <cstdint>
#include <span>

#include "ChatServer.h"
#include "ComputerPlayers.h"
#include "engine/io/Resources.h"
#include "foundation/ExtensionMethods.h"
#include "foundation/UtcTime.h"
#include "model/social/ChatMessage.h"

namespace talvenor::backend {

/// Returns line `number` about a topic. After the last line, all lines come again in another order.
static Text LineAbout(const char* about, int number) {
    static const auto json = Resources::Load<TextAsset>("ComputerPlayerTalk");
    static auto all = FromJson<Map<Text, List<Text>>>(json ? json->text : "{}");
    List<Text> lines = all ? all->Get(about) : List<Text>();
    if (lines.empty()) return "...";
    const size_t place = static_cast<uint32_t>(number) % lines.size();
    Random order(static_cast<uint32_t>(number) / lines.size());
    // Lines only change places with others nearby, or else a line could return after a few hours.
    constexpr size_t kNear = 10;
    for (size_t i = 0; i < lines.size(); i += kNear) {
        auto near = std::span(lines).subspan(i, std::min(kNear, lines.size() - i));
        GenericExtension::ShuffleList(near, order);
    }
    return lines[place];
}

ComputerPlayerTalk::Line ComputerPlayerTalk::AnswerTo(const StoredPlayer& asking,
                                                      const StoredPlayer& computerPlayer) {
    const int minute = UtcTime::CurrentShiftSeconds() / UtcTime::SECOND_IN_MINUTE;
    return MakeChatMessage(
        {.textMessage = LineAbout("answers", ComputerPlayers::Choose(computerPlayer, "answer", minute, 1000)),
         .chanel = ChatChanel::WHISPER,
         .roomName = asking.id},
        computerPlayer);
}

List<ComputerPlayerTalk::Line> ComputerPlayerTalk::LinesOfToday(PlayerStore& players, int server,
                                                                const Text& language) {
    constexpr int kLines = 10, kApart = 20;  // so that the rooms show different lines
    const bool isToAll = language.empty();
    List<Line> lines = kEmpty;
    const StoredPlayer* first = ComputerPlayers::Find(players, server, ComputerPlayers::kCount);
    if (!first || (!isToAll && language != "English")) return lines;
    const int now = UtcTime::HoursFromBegin2020();
    for (int hour = now - kLines; hour <= now; ++hour) {
        const auto choose = [&](const char* what, int choices) {
            return ComputerPlayers::Choose(*first, what, hour, choices);
        };
        const StoredPlayer* author = ComputerPlayers::Find(
            players, server, 1 + choose(isToAll ? "speaks" : "speaks English", ComputerPlayers::kCount));
        if (!author) continue;  // his record is damaged
        const Line line = MakeChatMessage({.textMessage = LineAbout("world", isToAll ? hour : hour + kApart),
                                           .chanel = isToAll ? ChatChanel::GLOBAL : ChatChanel::LANGUAGE,
                                           .roomName = language},
                                          *author);
        line->createAt = UtcTime::SHIFT_TIME + int64_t{hour} * UtcTime::SECOND_IN_HOUR +
                         choose("second", UtcTime::SECOND_IN_HOUR);
        if (line->createAt <= UtcTime::CurrentSeconds()) lines.push_back(line);
    }
    return lines;
}

}  // namespace talvenor::backend
