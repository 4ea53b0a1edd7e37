#pragma once

#include <functional>

#include "engine/scene/Component.h"
#include "engine/values/List.h"

namespace talvenor {

class Button;
class Label;
struct CastleLordPerk;

/// A perk for the lord of a castle, or a free place for one.
class UICastleLordPerkComp : public Component {
public:
    Ref<Label> txtPerk;
    Ref<Button> btnAction;  // puts the perk into a castle, or takes it back

    void LoadData(int perkId, int battlesLeft);
    void LoadEmpty();
    /// Sets the button's text and action, or hides the button if `action` is empty.
    void SetAction(const char* term, std::function<void()> action);

    void OnClickedAction();

    /// Lists the castle's permanent perks. With `withTimed`, also lists the perks that the player has added,
    /// and the free places for more.
    static void ShowPerksOf(int castleId, const Ref<SceneObject>& pnlPerks, bool withTimed);

private:
    std::function<void()> action_;
};

}  // namespace talvenor
