#include "app/settings/PopupChangeName.h"

#include <unicode/uchar.h>
#include <unicode/utf8.h>

#include "data/Me.h"
#include "engine/describe/Describe.h"
#include "engine/draw/Fonts.h"
#include "engine/text/Strings.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/TextInput.h"
#include "engine/values/Utf16.h"
#include "foundation/QEVGameConst.h"
#include "model/config/ConfigBadWord.h"
#include "model/config/ConfigSingleValue.h"
#include "model/config/GameConfigManager.h"
#include "model/net/messages/AccountMessages.h"
#include "net/chat/ServerChatNetwork.h"
#include "platform/GameAnalytic.h"
#include "ui/TransformExtensions.h"
#include "ui/UIManager.h"
#include "ui/widgets/PriceTag.h"

namespace talvenor {

DESCRIBE(PopupChangeName, Extends<UIDialog>(), Member<&Self::InputField>().Caption("UI_NEW_NAME"),
         MEMBERS(TextGem, Currencies),
         Member<&Self::btnChangeFree, &Self::OnClickedOK>().Caption("UI_SAVE_NAME"),
         Member<&Self::btnChangeByGemPrice, &Self::OnClickedOK>());

void PopupChangeName::Shown() {
    if (const Ref<SceneObject> cross = TransformExtensions::FindDeepChild(Owner(), "OnEscapePress"))
        cross->SetActive(param_.closeable);
    needGem_ = Me().Statistic.RenameCount == 0
                   ? 0
                   : ConfigSingleValue::GetIntValue(ConfigSingleValueName::RENAME_GEM_COST);
    TextGem->SetText(Translate(needGem_ == 0 ? "UI_FIRST_NAME_IS_FREE" : "UI_NEW_NAME_HAS_PRICE"));
    btnChangeFree->Owner().SetActive(needGem_ == 0);
    btnChangeByGemPrice->Owner().SetActive(needGem_ > 0);
    Currencies->SetActive(needGem_ > 0);
    if (needGem_ > 0) PriceTag::Show(*btnChangeByGemPrice, "GE", needGem_);
    const std::string_view name = Me().Profile.DisplayName();
    InputField->SetText(name.starts_with(QEVGameConst::PREFIX_DEFAULT_NICK_NAME) ? "" : name);
}

void PopupChangeName::OnEscapePress() {
    if (param_.closeable) CloseDialog();
}

/// Returns true if the name has invisible letters, because no font has them or they only control the text
/// around them.
static bool HasInvisibleLetters(std::string_view name) {
    int32_t at = 0;
    while (at < static_cast<int32_t>(name.size())) {
        UChar32 letter = 0;
        U8_NEXT(name.data(), at, static_cast<int32_t>(name.size()), letter);
        if (letter < 0 || u_iscntrl(letter) ||
            u_hasBinaryProperty(letter, UCHAR_DEFAULT_IGNORABLE_CODE_POINT) ||
            !Fonts::HasCharacter(static_cast<char32_t>(letter)))
            return true;
    }
    return false;
}

std::string PopupChangeName::FindError(std::string_view name, std::string_view current) {
    constexpr int kMin = QEVGameConst::MIN_NICKNAME_LENGTH, kMax = QEVGameConst::MAX_NICKNAME_LENGTH;
    if (name.empty()) return Translate("UI_INPUT_NICKNAME");
    const int length = Utf16Length(name);
    if (length < kMin || length > kMax) return Translate("UI_NICKNAME_LENGTH", kMin, kMax);
    if (RemoveWhitespace(name) != name) return Translate("UI_BLANK_NICKNAME");
    if (HasInvisibleLetters(name)) return Translate("UI_NICKNAME_UNREADABLE");
    if (name == current) return Translate("UI_NICKNAME_SAME_OLD");
    return GameConfigManager::configBadNickName->ContainsBadWord(name) ? Translate("UI_NICKNAME_BAD") : "";
}

void PopupChangeName::OnClickedOK() {
    const std::string name = ReplaceAll(Trim(InputField->GetText()), "\u200b", "");
    const std::string fault = FindError(name, Me().Profile.DisplayName());
    if (!fault.empty()) return UIManager::Instance().ShowMessage(fault, Translate("UI_NAME_TITLE_ERROR"));
    if (Me().Currency.Gem < needGem_) return ShowFloatingText("UI_NOT_ENOUGH_GEM");
    Send(name);
}

void PopupChangeName::Send(const Text& name) {
    ask_.Send(ChangeNameRequest{.newNickName = name}, [this, name, price = needGem_] {
        MyProfile& profile = PlayerMe()->Profile;
        GameAnalytic::PlayerDisplayNameChanged(name, profile.DisplayName());
        profile.SetDisplayName(name);
        if (price > 0) GameAnalytic::SpendVirtualCurrency("change_name", price, "change_name");
        UIManager::Instance().ShowMessage(Translate("UI_NICKNAME_CHANGE_SUCCESS"), Translate("UI_NOTICE"));
        ServerChatNetwork::Instance().SendUpdateProfileMessage(0);
        CloseDialog();
    });
}

}  // namespace talvenor
