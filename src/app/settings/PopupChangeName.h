#pragma once

#include <string>

#include "engine/values/Text.h"
#include "foundation/PreventSendMultiRequests.h"
#include "ui/UIDialog.h"

namespace talvenor {

class Button;
class Label;
class TextInput;

/// The player chooses a name. The first one is free.
class PopupChangeName : public UIDialog {
public:
    Ref<TextInput> InputField;
    Ref<Label> TextGem;
    Ref<Button> btnChangeFree, btnChangeByGemPrice;

    /// Why a name won't do, as a text; empty when it will. `current` is the one that the player has.
    static std::string FaultOf(std::string_view name, std::string_view current);
    /// One that nobody shall read, in any spelling.
    static bool HasBadWord(std::string_view name);

    void OnClickedOK();

    /// The parameter may be false: then the player has to choose one.
    void Shown() override;
    void OnEscapePress() override;

private:
    void Send(const Text& name);

    bool closeable_ = true;
    int needGem_ = 0;
    PreventSendMultiRequests lockReq_;
};

}  // namespace talvenor
