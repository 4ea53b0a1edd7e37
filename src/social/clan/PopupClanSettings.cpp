#include "social/clan/PopupClanSettings.h"

#include <algorithm>
#include <tuple>

#include "app/settings/UILanguageSetting.h"
#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/text/Markup.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/TextInput.h"
#include "model/net/messages/ClanMessages.h"
#include "model/rules/GameFormula.h"
#include "model/social/ClanName.h"
#include "model/social/MasterClan.h"
#include "social/SocialSignals.h"
#include "social/clan/ClanBadge.h"
#include "social/clan/ClientClanManager.h"
#include "social/clan/PopupChangeClanBadge.h"
#include "ui/UIManager.h"
#include "ui/widgets/PriceTag.h"

namespace talvenor {

DESCRIBE(UIChangeClanName, MEMBERS(inputField, btnConfirmChange),
         Operation<&Self::OnConfirmChangeNameClicked>());
DESCRIBE(PopupClanSettings, Extends<UIDialog>(), MEMBERS(imgClanBadge),
         Operation<&Self::OnChangeAvatarClicked>().Button().Caption("UI_CHANGE_BADGE"), MEMBERS(txtClanName),
         Operation<&Self::OnChangeClanNameClicked>().Button().Caption("UI_CHANGE_NAME"),
         Member<&Self::txtGreetings, &Self::OnEditGreetings>().Caption("UI_CLAN_NOTICE"),
         MEMBERS(txtLanguage),
         Operation<&Self::OnChangeLanguageClicked>().Button().Caption("UI_CHANGE_LANGUAGE"),
         MEMBERS(txtClantype), Operation<&Self::OnChangeClanTypeClicked>(), MEMBERS(txtLevelRequi),
         Operation<&Self::OnChangeLevelRequiClicked>(),
         Operation<&Self::OnConfirmChangeClicked>().Button().Caption("UI_SAVE"), MEMBERS(uiChangeClanName));

// --- The name

void UIChangeClanName::OnEnabled() {
    PriceTag::Show(*btnConfirmChange, "GE", GameFormula::GemCostChangeOrCreateClan);
    btnConfirmChange->SetInteractable(Me().Currency.Gem >= GameFormula::GemCostChangeOrCreateClan);
}

void UIChangeClanName::OnConfirmChangeNameClicked() {
    const Text typed = inputField->GetText();
    if (const char* why = ClanName::FindError(typed)) return ShowFloatingText(why);
    const Text name = RemoveWhitespace(typed);  // as others will read it
    const auto end = [this, name] {
        ShowFloatingText("UI_CLAN_CHANGE_NAME_SUCCESS", FloatingType::OK);
        Messages::Send(MessageType::OnClanNameChanged, name);
        Owner().SetActive(false);
    };
    ClientClanManager::RequestChangeClanName(name, {this, end});
}

// --- Everything else

/// Returns all settings except the name, which is saved at once.
static auto SettingsIn(const SharedClanInfo& clan) {
    return std::tie(clan.badge, clan.notice, clan.lang, clan.verificationType, clan.levelRequired);
}

void PopupClanSettings::Shown() {
    using Me = PopupClanSettings;
    Messages::ListenWhileShown<&Me::OnClanLanguageChanged>(MessageType::OnClanLanguageChanged, this);
    Messages::ListenWhileShown<&Me::OnClanNameChanged>(MessageType::OnClanNameChanged, this);
    Messages::ListenWhileShown<&Me::OnChangeBadge>(MessageType::OnChangeBadge, this);
    Messages::ListenWhileShown<&Me::OnClanChangedSetting>(MessageType::OnClanChangedSetting, this);
    uiChangeClanName->Owner().SetActive(false);
    uiChangeClanName->inputField->SetText("");
    txtGreetings->SetLimit(ClanName::kLongestNotice);
    Setup();
}
void PopupClanSettings::Setup() {
    if (useMockupData) {
        before_ = {.name = "Night Owls", .notice = "Hello!", .levelRequired = 10};
    } else {
        if (!ClientClanManager::CanManageClanSetting()) return CloseDialog();
        before_ = *ClientClanManager::myClan->sharedInfo;
    }
    if (before_.lang.empty()) before_.lang = std::string(Language::CurrentCode());
    now_ = before_;
    txtGreetings->SetText(now_.notice);
    Render();
}

void PopupClanSettings::Render() {
    ClanBadge::Show(*imgClanBadge, now_.badge);
    txtClanName->SetText(EscapeMarkup(now_.name));
    txtLanguage->SetText(Translate("UI_LANGUAGE") + " - " +
                         std::string(UILanguageSetting::NameOfCode(now_.lang)));
    txtClantype->SetText(Translate("UI_" + std::string(ToString(now_.verificationType))));
    txtLevelRequi->SetText(std::to_string(now_.levelRequired));
}

void PopupClanSettings::OnClanLanguageChanged(const Text& language) {
    now_.lang = std::string(UILanguageSetting::CodeOf(language));
    Render();
}
void PopupClanSettings::OnClanNameChanged(const Text& name) {
    now_.name = name;
    Render();
}
void PopupClanSettings::OnChangeBadge(int badge) {
    now_.badge = badge;
    Render();
}
/// Replaces the player's changes with the settings that another leader has saved. If only the name is new,
/// which the player may have changed himself, his other changes stay.
void PopupClanSettings::OnClanChangedSetting(const std::shared_ptr<SharedClanInfo>& info) {
    SharedClanInfo told = *info;
    if (SettingsIn(told) != SettingsIn(before_)) return Setup();
    before_.name = now_.name = told.name;
    Render();
}

void PopupClanSettings::OnChangeClanNameClicked() { uiChangeClanName->Owner().SetActive(true); }
void PopupClanSettings::OnChangeLanguageClicked() {
    OpenDialog(UIDialogName::PopupLanguageSetting,
               UILanguageSetting::Param{UILanguageSetting::Type::Clan, now_.lang});
}
void PopupClanSettings::OnChangeAvatarClicked() { OpenDialog<PopupChangeClanBadge>(now_.badge); }

ClanVerificationType PopupClanSettings::StepType(ClanVerificationType type, int step) {
    constexpr int kTypes = 3;
    return static_cast<ClanVerificationType>((static_cast<int>(type) + std::clamp(step, -1, 1) + kTypes) %
                                             kTypes);
}
int PopupClanSettings::StepLevel(int level, int step) {
    constexpr int kMin = SharedClanInfo::kLowestRequirement, kMax = 100, kLongestStep = 5;
    level += std::clamp(step, -kLongestStep, kLongestStep);
    return level < kMin ? kMax : level > kMax ? kMin : level;
}
void PopupClanSettings::OnChangeClanTypeClicked(int step) {
    now_.verificationType = StepType(now_.verificationType, step);
    Render();
}
void PopupClanSettings::OnChangeLevelRequiClicked(int step) {
    now_.levelRequired = StepLevel(now_.levelRequired, step);
    Render();
}

/// Asks whether to save changes, so that leaving loses none.
void PopupClanSettings::OnEscapePress() {
    if (SettingsIn(now_) == SettingsIn(before_)) return CloseDialog();
    UIManager::Instance().ShowMessage(
        Translate("UI_ASK_SAVE_TEAM"), Translate("UI_NOTICE"), MessageBox::YesNo,
        [self = Ref(this)](MessageBox::DialogResult answer) {
            if (!self) return;
            answer == MessageBox::DialogResult::Yes ? self->OnConfirmChangeClicked() : self->CloseDialog();
        },
        true);
}

void PopupClanSettings::OnConfirmChangeClicked() {
    if (SettingsIn(now_) == SettingsIn(before_)) return CloseDialog();
    if (!ClanName::IsValidNotice(now_.notice)) return ShowFloatingText("UI_CLAN_NOTICE_EXCEED_MAX_LENGTH");
    const auto end = [this] {
        ShowFloatingText("UI_CHANGE_CLAN_SETTING_SUCCESS", FloatingType::OK);
        CloseDialog();
    };
    ClientClanManager::RequestChangeClanOtherSetting(now_.notice, now_.badge, now_.levelRequired,
                                                     now_.verificationType, now_.lang, {this, end});
}

}  // namespace talvenor
