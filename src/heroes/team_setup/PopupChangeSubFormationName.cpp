#include "heroes/team_setup/PopupChangeSubFormationName.h"

#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/text/Strings.h"
#include "engine/text/Translate.h"
#include "engine/ui/TextInput.h"
#include "engine/values/Utf16.h"
#include "foundation/QEVGameConst.h"
#include "heroes/HeroSignals.h"
#include "model/config/ConfigBadWord.h"
#include "model/config/GameConfigManager.h"
#include "model/net/messages/FormationMessages.h"
#include "ui/UIManager.h"

namespace talvenor {

DESCRIBE(PopupChangeSubFormationName, Extends<UIDialog>(), Member<&Self::inputField>().Caption("UI_NEW_TEAM_NAME"),
         Operation<&Self::OnClickedConfirm>().Button().Caption("UI_SAVE"));

void PopupChangeSubFormationName::Shown() {
    if (useMockupData) param_ = Param{0, "Formation 1"};
    inputField->SetText("");
}

/// Returns true if a name isn't allowed, and tells the player why. Unlike names of players, it may contain
/// blanks.
bool PopupChangeSubFormationName::IsRefused(std::string_view name) const {
    constexpr int kMin = QEVGameConst::MIN_NICKNAME_LENGTH, kMax = QEVGameConst::MAX_NICKNAME_LENGTH;
    const auto refuse = [](std::string_view why) {
        UIManager::Instance().AddFloatingText(why);
        return true;
    };
    if (name.empty()) return refuse(Translate("UI_INPUT_NICKNAME"));
    const int length = Utf16Length(name);
    if (length < kMin || length > kMax) return refuse(Translate("UI_NICKNAME_LENGTH", kMin, kMax));
    if (name == param_.giveFormationName) return refuse(Translate("UI_NICKNAME_SAME_OLD"));
    if (!GameConfigManager::configBadNickName->ContainsBadWord(name)) return false;
    UIManager::Instance().ShowMessage(Translate("UI_NICKNAME_BAD"), Translate("UI_NAME_TITLE_ERROR"));
    return true;
}

void PopupChangeSubFormationName::OnClickedConfirm() {
    const Text name = Trim(inputField->GetText());
    if (IsRefused(name)) return;
    const int index = param_.givenFormationIdx;
    ask_.Send(SetupSubFormationNameRequest{.idx = index, .name = name}, [this, index, name] {
        Messages::Send(MessageType::OnChangeSubFormationName, index, name);
        ShowFloatingText("UI_CHANGE_NAME_SUCCESSFULLY", FloatingType::GREEN);
        CloseDialog();
    });
}

}  // namespace talvenor
