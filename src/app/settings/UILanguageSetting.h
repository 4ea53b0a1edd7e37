#pragma once

#include <string_view>

#include "engine/values/Text.h"
#include "ui/UIDialog.h"

namespace talvenor {

class Image;
class Label;
class ScrollView;
class UILanguageSettingComponent;

/// The languages that the game has texts for. Clans choose theirs here, too.
class UILanguageSetting : public UIDialog {
public:
    enum class Type { MainGame, Clan };
    struct Param {
        Type type = Type::MainGame;
    };

    Ref<SceneObject> Grid;

    void Shown() override;

    /// What clans keep of a language: "de" for "German", and "en" for one that isn't known.
    static std::string_view CodeOf(std::string_view language);
    /// The language's own name for itself.
    static std::string_view NameOfCode(std::string_view code);

private:
    void Choose(const Text& language);

    Type type_ = Type::MainGame;
};

}  // namespace talvenor
