#pragma once

#include "engine/scene/SceneObject.h"
#include "model/data/ItemInstance.h"
#include "model/heroes/ERace.h"

namespace talvenor {

class Image;
class Label;
struct ConfigGearRecord;

/// The tile of a gear. Parts that the tile's layout lacks are skipped.
class GearComp : public Component {
public:
    Ref<Label> txtName, txtRarity, txtPower, txtQuantity, txtLevel;
    Ref<Image> imgAvatar, imgRaceBonus;
    Ref<SceneObject> groupStars;
    Ref<SceneObject> fxRaceBonus;  // the gear suits the race of the hero who wears it

    /// Shows a gear with `race`, or else with its own race. Null hides the tile.
    void Show(const ItemRef& gear, ERace race = ERace::None, const ItemRef& wearer = nullptr);
    /// Shows a gear that has no instance.
    void Show(const ConfigGearRecord& gear, int tier, int star);

private:
    void ShowLook(const ConfigGearRecord& gear, int tier, int star, int power, int count);
};

}  // namespace talvenor
