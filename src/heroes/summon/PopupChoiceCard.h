#pragma once

#include "model/heroes/ERace.h"
#include "model/items/ItemRarity.h"
#include "net/api/RequestSender.h"
#include "ui/UIDialog.h"

namespace talvenor {

class Button;

struct PopupChoiceCardParam {
    ItemRarity rarity = ItemRarity::Epic;
};

/// Lets the player choose the race of the hero that a card brings.
class PopupChoiceCard : public DialogWith<PopupChoiceCardParam> {
public:
    Ref<SceneObject> cardContent;
    Ref<Button> btnConfirm;

    void OnClickedConfirm();

    void Shown() override;

private:
    void LoadCards();

    ERace raceSelected_ = ERace::None;
    RequestSender ask_{this};
};

}  // namespace talvenor
