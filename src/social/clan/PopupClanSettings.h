#pragma once

#include <memory>

#include "model/social/SharedClanInfo.h"
#include "ui/UIDialog.h"

namespace talvenor {

class Button;
class Image;
class Label;
class TextInput;

/// Gives the clan a new name, for a price.
class UIChangeClanName : public Component {
public:
    Ref<TextInput> inputField;
    Ref<Button> btnConfirmChange;

    void OnConfirmChangeNameClicked();
    void OnEnabled() override;
};

/// What a clan's leaders decide: badge, notice, language, and who may join.
class PopupClanSettings : public UIDialog {
public:
    Ref<Label> txtClanName, txtLanguage, txtClantype, txtLevelRequi;
    Ref<TextInput> txtGreetings;
    Ref<Image> imgClanBadge;
    Ref<UIChangeClanName> uiChangeClanName;

    void Shown() override;
    void OnEscapePress() override;

    void OnChangeClanNameClicked();
    void OnEditGreetings(const Text& value) { now_.notice = value; }
    void OnChangeLanguageClicked();
    void OnChangeClanTypeClicked(int step);
    void OnChangeLevelRequiClicked(int step);
    void OnChangeAvatarClicked();
    void OnConfirmChangeClicked();

    /// Changes a level by `step`, but at most by 5. Levels go from 10 to 100, and start again at the other
    /// end.
    static int StepLevel(int level, int step);
    static ClanVerificationType StepType(ClanVerificationType type, int step);

private:
    void Setup();
    void Render();
    void OnClanLanguageChanged(const Text& language);
    void OnClanNameChanged(const Text& name);
    void OnChangeBadge(int badge);
    void OnClanChangedSetting(const std::shared_ptr<SharedClanInfo>& info);

    SharedClanInfo before_, now_;
};

}  // namespace talvenor
