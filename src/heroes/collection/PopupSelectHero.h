#pragma once

#include <functional>

#include "model/data/ItemInstance.h"
#include "ui/UIDialog.h"

namespace talvenor {

struct PopupSelectHeroParam {
    std::function<void(const Text& heroInstanceId)> actionOnSelected;
    Items listHeroes;
};

/// Lets the player choose one of the given heroes. Confirming doesn't close the dialog: the caller
/// does that.
class PopupSelectHero : public DialogWith<PopupSelectHeroParam> {
public:
    Ref<SceneObject> heroContent;

    void OnConfirmSelectHero();
    void Shown() override;

private:
    void Load();

    Text selected_;
};

}  // namespace talvenor
