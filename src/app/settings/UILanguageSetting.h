#pragma once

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

private:
    void Choose(const Text& language);

    Type type_ = Type::MainGame;
};

}  // namespace talvenor
