#pragma once

#include <string>

#include "engine/values/Text.h"
#include "net/api/RequestSender.h"
#include "ui/UIDialog.h"

namespace talvenor {

class Button;
class Label;
class TextInput;

struct PopupChangeNameParam {
    bool closeable = true;  // if false, the player has to choose a name
};

/// Lets the player choose a name. The first one is free.
class PopupChangeName : public DialogWith<PopupChangeNameParam> {
public:
    Ref<TextInput> InputField;
    Ref<Label> TextGem;
    Ref<SceneObject> Currencies;  // hidden while a new name is free
    Ref<Button> btnChangeFree, btnChangeByGemPrice;

    /// Returns a message that says what is wrong with a name, or an empty text. Only the server knows whether
    /// the name is taken. `current` is the name that the player has.
    static std::string FindError(std::string_view name, std::string_view current);

    void OnClickedOK();

    void Shown() override;
    void OnEscapePress() override;

private:
    void Send(const Text& name);

    int needGem_ = 0;
    RequestSender ask_{this};
};

}  // namespace talvenor
