#include "social/clan/PopupClanLog.h"

#include <algorithm>
#include <string>

#include "assets/SpriteResource.h"
#include "engine/describe/Describe.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "model/social/ChatMessage.h"
#include "model/social/ClanChat.h"
#include "social/clan/ClanNews.h"

namespace talvenor {

DESCRIBE(UIClanLogComp, MEMBERS(txtDateTime, pnlLogItem));
DESCRIBE(PopupClanLog, Extends<UIDialog>(),
         Member<&Self::pnlContent>().Rows<UIClanLogComp>());

void UIClanLogComp::LoadUI(const Logs& logs) {
    if (logs.empty()) return;
    const DateTime day = DateTime::FromUnixSeconds(logs[0]->createAt);
    txtDateTime->SetText(std::to_string(day.Month()) + "-" + std::to_string(day.Day()));
    Rows(pnlLogItem, logs.size(), [&](int i, Label& line) {
        const auto told = ClanNews::Of(*logs[i]->ToChatMessage());
        line.SetIcon(told ? SpriteResource::GetSprite(told->Sign()) : nullptr);
        line.SetText("<color=#ffd75e>" + DateTime::FromUnixSeconds(logs[i]->createAt).Format("hh:mm:ss") +
                     "</color>  " + (told ? told->Sentence() : ""));
    });
}

void PopupClanLog::Shown() {
    UIClanLogComp::Logs logs = param_;
    if (useMockupData)
        for (int i = 0; i < 5; ++i)
            logs.push_back(std::make_shared<ClanCommonMessage>(
                ClanCommonMessage{.createAt = 1714564800 + 40000 * i,
                                  .sysMsg = static_cast<EClanSystemMessage>(1 + 2 * i),
                                  .customData = "Ilka"}));
    std::ranges::reverse(logs);
    std::vector<UIClanLogComp::Logs> days;
    for (const auto& news : logs) {
        const auto dayOf = [](const auto& one) { return DateTime::FromUnixSeconds(one->createAt).Date(); };
        if (days.empty() || dayOf(days.back().back()) != dayOf(news)) days.push_back(kEmpty);
        days.back().push_back(news);
    }
    Rows(pnlContent, days.size(), [&](int i, UIClanLogComp& day) { day.LoadUI(days[i]); });
}

}  // namespace talvenor
