#pragma once

#include <functional>

#include "engine/scene/Component.h"
#include "engine/values/List.h"

namespace talvenor {

class Button;
class Label;
struct CastleLordPerk;

/// What a castle does for its lord: for ever, or for some battles.
class UICastleLordPerkComp : public Component {
public:
    Ref<Label> txtPerk;
    Ref<Button> btnAction;  // brings it to a castle, or takes it back

    void LoadData(int perkId, int battlesLeft);
    void LoadEmpty();
    /// No action, no button.
    void SetAction(const char* term, std::function<void()> action);

    void OnClickedAction();

    /// All of a castle: its own, those that its lord has put there, and places that are free.
    static void ShowOf(int castleId, const Ref<SceneObject>& pnlPerks, bool withTimed);

private:
    std::function<void()> action_;
};

}  // namespace talvenor
