#include "ui/widgets/PlayerRow.h"

#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Markup.h"
#include "engine/text/Translate.h"
#include "engine/ui/Label.h"
#include "foundation/UtcTime.h"
#include "ui/GameUtilsTexts.h"
#include "ui/widgets/AvatarSlotComp.h"

namespace talvenor {

DESCRIBE(PlayerRow, MEMBERS(Avatar, TextDisplayName, TextServer, TextPower, TextCampaignChapter, TextStatus));

static std::string LastSeen(int status) {
    constexpr int kLongest = 7;  // days
    if (status == 0) return Translate("UI_ONLINE");
    return GameUtils::GetRestrictedStringTimeByTotalSecond(UtcTime::CurrentShiftSeconds() - status, kLongest);
}

void PlayerRow::Show(const PublicPlayer& player) {
    player_ = player;
    Avatar->Render(player);
    Avatar->clickToShowProfile = true;
    const auto show = [](const Ref<Label>& label, bool isKnown, auto&& text) {
        if (!label) return;
        label->Owner().SetActive(isKnown);
        if (isKnown) label->SetText(text());
    };
    show(TextDisplayName, true, [&] { return EscapeMarkup(player.ShownName()); });
    show(TextServer, player.server > 0,
         [&] { return Translate("UI_PROFILE_SERVER_NO_COLOR", player.server); });
    show(TextPower, player.power.has_value(), [&] { return GameUtils::MinimizeValue(*player.power, false); });
    show(TextCampaignChapter, player.stage.has_value(),
         [&] { return GameUtils::GetStageName(*player.stage); });
    show(TextStatus, player.status.has_value(), [&] { return LastSeen(*player.status); });
}

}  // namespace talvenor
