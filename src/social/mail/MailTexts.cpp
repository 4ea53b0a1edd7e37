#include "social/mail/MailTexts.h"

#include "data/Me.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Translate.h"
#include "engine/ui/Label.h"
#include "foundation/UtcTime.h"
#include "ui/GameUtilsTexts.h"

namespace talvenor {

std::string MailTexts::Read(const Text& textOrTerm) {
    if (textOrTerm.find("UI_") == textOrTerm.npos) return textOrTerm;
    return Translate(textOrTerm, Me().Statistic.VipLevel);
}

void MailTexts::ShowTimeLeft(Label& label, const std::optional<DateTime>& expiration) {
    label.Owner().SetActive(expiration.has_value());
    if (!expiration) return;
    const auto seconds = static_cast<int>((*expiration - UtcTime::Now()).TotalSeconds());
    label.SetText(Translate("UI_EXPIRE_IN") + " " + GameUtils::GetStringTimeByTotalSeconds(seconds));
}

}  // namespace talvenor
