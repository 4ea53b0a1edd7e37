#include "app/settings/UILanguageSetting.h"

#include <algorithm>

#include "app/ReturnToLogin.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "foundation/MessageType.h"
#include "net/accounts/PFClientHelper.h"
#include "ui/UIManager.h"

namespace talvenor {

/// A language under its own name, marked when it is the game's.
struct UILanguageSettingComponent : Component {
    Ref<Label> txtLanguage;
    Ref<Image> imgCurrent;
    Ref<Button> btnChoose;
};

DESCRIBE(UILanguageSettingComponent, Member<&Self::btnChoose>(), Member<&Self::txtLanguage>(),
         Member<&Self::imgCurrent>());
DESCRIBE(UILanguageSetting, Extends<UIDialog>(), Member<&Self::Grid>().Rows<UILanguageSettingComponent>());

static constexpr std::pair<std::string_view, const char*> TextLang[] = {
    {"English", "English"},
    {"Vietnamese", "Tiếng Việt"},
    {"German", "Deutsch"},
    {"Italian", "Italiano"},
    {"French", "Français"},
    {"Chinese Simplified", "简体中文"},
    {"Chinese Traditional", "繁體中文"},
    {"Portuguese (Portugal)", "Português (Portugal)"},
    {"Portuguese (Brazil)", "Português (Brasil)"},
    {"Spanish", "Español"},
    {"Spanish (Mexico)", "Español (México)"},
    {"Thai", "ภาษาไทย"},
    {"Indonesian", "Indonesia"},
    {"Korean", "한국어"},
    {"Arabic", "العَرَبِيَّة"},
    {"Japanese", "日本語"},
    {"Russian", "Русский язык"},
    {"Turkish", "Türkçe"},
};

void UILanguageSetting::Shown() {
    type_ = Parameter.has_value() ? std::any_cast<const Param&>(Parameter).type : Type::MainGame;
    std::vector<std::pair<std::string_view, const char*>> listed;
    for (std::string_view language : Language::All())
        if (const auto* known =
                std::ranges::find(TextLang, language, [](const auto& one) { return one.first; });
            known != std::end(TextLang))
            listed.push_back(*known);
    Rows(Grid, listed.size(), [&](int i, UILanguageSettingComponent& row) {
        const Text language = listed[i].first;
        row.txtLanguage->SetText(listed[i].second);
        row.imgCurrent->Owner().SetActive(language == Language::Current());
        row.btnChoose->onClick.Clear();
        row.btnChoose->onClick.Add([this, language] { Choose(language); });
    });
}

void UILanguageSetting::Choose(const Text& language) {
    if (type_ == Type::Clan) {
        Messages::Send(MessageType::OnClanLanguageChanged, language, this);
        return CloseDialog();
    }
    if (language == Language::Current()) return CloseDialog();
    if (!Language::Choose(language)) return;
    PFClientHelper::UpdateProfileLanguage(Language::CurrentCode());
    // Everything that is on the screen is in the old language.
    ReturnToLogin();
}

}  // namespace talvenor
