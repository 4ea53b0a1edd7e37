#pragma once

#include <any>
#include <functional>

#include "engine/scene/Component.h"

namespace talvenor {

enum class UIDialogName : int;

/// What every dialog is and does; its widgets are in the description of its own class.
class UIDialog : public Component {
public:
    UIDialogName dialogName{};
    std::any Parameter;          // what the opener passed
    bool useMockupData = false;  // to see the dialog without a player: it makes up what it shows
    std::function<void()> callbackWhenClose;

    virtual void Init() {}   // once
    virtual void Shown() {}  // each time it has opened
    virtual void Hidden() {}
    virtual void CloseDialog();
    virtual void OnEscapePress() { CloseDialog(); }
};

}  // namespace talvenor
