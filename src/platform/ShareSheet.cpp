#include "platform/ShareSheet.h"

#include "engine/input/Clipboard.h"
#include "engine/text/Translate.h"
#include "ui/UIManager.h"

namespace talvenor {

void ShareSheet::ShareText(const std::string& /*title*/, const std::string& text) {
    Clipboard::Set(text);
    ShowFloatingText("UI_INVITATION_COPIED", FloatingType::OK);
}

bool ShareSheet::SharePicture(const std::string& file, const std::string& /*app*/) {
    UIManager::Instance().AddFloatingText(Translate("UI_PICTURE_SAVED", file), {0, 0}, FloatingType::OK);
    return true;
}

}  // namespace talvenor
