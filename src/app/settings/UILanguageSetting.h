#pragma once

#include <string_view>

#include "engine/values/Text.h"
#include "ui/UIDialog.h"

namespace talvenor {

class Image;
class Label;
class ScrollView;
class UILanguageSettingComponent;

struct UILanguageSettingParam {
    enum class Type { MainGame, Clan };

    Type type = Type::MainGame;
    Text clanLanguage;  // its code
};

/// The languages that the game has texts for. Clans choose theirs here, too.
class UILanguageSetting : public DialogWith<UILanguageSettingParam> {
public:
    using Type = UILanguageSettingParam::Type;

    Ref<SceneObject> Grid;

    void Shown() override;

    /// Returns the code that clans store for a language: "de" for "German", or "en" for an unknown language.
    static std::string_view CodeOf(std::string_view language);
    /// Returns the name of a language in that language, such as "Deutsch" for "de".
    static std::string_view NameOfCode(std::string_view code);

private:
    void Choose(const Text& language);
};

}  // namespace talvenor
