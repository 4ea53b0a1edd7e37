#pragma once

#include <functional>

#include "engine/scene/Component.h"
#include "model/battle/GameMode.h"
#include "model/data/ItemInstance.h"

namespace talvenor {

class Image;
class ItemRuneData;
class Label;
struct ConfigRuneRecord;

/// A rune, or an ability of the matrix board, with its effect and its classes.
class UIRuneComp : public Component {
public:
    Ref<Image> imgIcon;
    Ref<Label> txtTitle, txtDesc, txtRarity;
    Ref<SceneObject> classContent, Mark;  // `Mark` is shown on the chosen card

    std::function<void()> OnClick;

    void LoadUI(const ConfigRuneRecord& rune);
    void OnClicked() {
        if (OnClick) OnClick();
    }

    /// Returns the player's heroes that the rune suits, without the fallen ones, the highest level first.
    static Items FindHeroes(const ConfigRuneRecord& rune, GameMode mode);
};

}  // namespace talvenor
