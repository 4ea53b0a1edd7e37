#include "app/settings/UILanguageSetting.h"

#include <algorithm>

#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "net/ReturnToLogin.h"
#include "net/accounts/PFClientHelper.h"
#include "social/SocialSignals.h"
#include "ui/UIManager.h"
#include "ui/widgets/OnTap.h"

namespace talvenor {

/// A language with its name in that language. It is marked if it is in use.
struct UILanguageSettingComponent : Component {
    Ref<Label> txtLanguage;
    Ref<Image> imgCurrent;
    Ref<Button> btnChoose;
};

DESCRIBE(UILanguageSettingComponent, MEMBERS(btnChoose, txtLanguage, imgCurrent));
DESCRIBE(UILanguageSetting, Extends<UIDialog>(), Member<&Self::Grid>().Rows<UILanguageSettingComponent>());

static constexpr struct {
    std::string_view first;
    const char* second;
    std::string_view code;
} TextLang[] = {
    {"English", "English", "en"},
    {"Vietnamese", "Tiếng Việt", "vi"},
    {"German", "Deutsch", "de"},
    {"Italian", "Italiano", "it"},
    {"French", "Français", "fr"},
    {"Chinese Simplified", "简体中文", "zh-CN"},
    {"Chinese Traditional", "繁體中文", "zh-TW"},
    {"Portuguese (Portugal)", "Português (Portugal)", "pt-PT"},
    {"Portuguese (Brazil)", "Português (Brasil)", "pt-BR"},
    {"Spanish", "Español", "es"},
    {"Spanish (Mexico)", "Español (México)", "es-MX"},
    {"Thai", "ภาษาไทย", "th"},
    {"Indonesian", "Indonesia", "id"},
    {"Korean", "한국어", "ko"},
    {"Arabic", "العَرَبِيَّة", "ar"},
    {"Japanese", "日本語", "ja"},
    {"Russian", "Русский язык", "ru"},
    {"Turkish", "Türkçe", "tr"},
};

std::string_view UILanguageSetting::CodeOf(std::string_view language) {
    for (const auto& known : TextLang)
        if (known.first == language) return known.code;
    return TextLang[0].code;
}
std::string_view UILanguageSetting::NameOfCode(std::string_view code) {
    for (const auto& known : TextLang)
        if (known.code == code) return known.second;
    return TextLang[0].second;
}

void UILanguageSetting::Shown() {
    std::vector<std::pair<std::string_view, const char*>> listed;
    for (std::string_view language : Language::All())
        if (const auto* known =
                std::ranges::find(TextLang, language, [](const auto& one) { return one.first; });
            known != std::end(TextLang))
            listed.emplace_back(known->first, known->second);
    const std::string_view inUse =
        param_.type == Type::Clan ? std::string_view(param_.clanLanguage) : Language::CurrentCode();
    Rows(Grid, listed.size(), [&](int i, UILanguageSettingComponent& row) {
        const Text language = listed[i].first;
        row.txtLanguage->SetText(listed[i].second);
        row.imgCurrent->Owner().SetActive(CodeOf(language) == inUse);
        OnTap(*row.btnChoose, [this, language] { Choose(language); });
    });
}

void UILanguageSetting::Choose(const Text& language) {
    if (param_.type == Type::Clan) {
        Messages::Send(MessageType::OnClanLanguageChanged, language);
        return CloseDialog();
    }
    if (language == Language::Current() || !Language::Choose(language)) return;
    PFClientHelper::UpdateProfileLanguage(Language::CurrentCode());
    // Everything that is on the screen is in the old language.
    ReturnToLogin();
}

}  // namespace talvenor
