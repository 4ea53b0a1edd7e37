#pragma once

#include <functional>

#include "data/ItemInstance.h"
#include "ui/UIDialog.h"

namespace talvenor {

/// Lets the player choose one of some heroes. Whoever has asked closes it.
class PopupSelectHero : public UIDialog {
public:
    struct Param {
        std::function<void(const Text& heroInstanceId)> actionOnSelected;
        Items listHeroes;
    };

    Ref<SceneObject> heroContent;

    void OnConfirmSelectHero();
    void Shown() override;

private:
    void Load();

    Param param_;
    Text selected_;
};

}  // namespace talvenor
