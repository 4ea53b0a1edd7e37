#include "modes/dungeon/PopupChooseDungeonDifficulty.h"

#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/time/Tween.h"
#include "engine/ui/Toggle.h"

namespace talvenor {

DESCRIBE(PopupChooseDungeonDifficulty, Extends<UIDialog>(), MEMBERS(toggleNormal, toggleHard),
         Operation<&Self::OnToggleClicked>(), Operation<&Self::OnClickedNormal>().Button(),
         Operation<&Self::OnClickedHard>().Button());

void PopupChooseDungeonDifficulty::Shown() {
    for (const Ref<Toggle>& card : {toggleNormal, toggleHard}) card->ShowOn(false);
    OnToggleClicked();
}

void PopupChooseDungeonDifficulty::OnToggleClicked() {
    constexpr float kIdle = 0.95f, kSeconds = 0.15f;
    for (const Ref<Toggle>& card : {toggleNormal, toggleHard})
        Tween::ScaleTo(&card->Owner(), card->IsOn() ? 1 : kIdle, kSeconds).Unscaled();
}

void PopupChooseDungeonDifficulty::Trigger(std::function<void()> Param::*mode) {
    if (state != DialogState::Shown) return;
    if (const auto chosen = param_.*mode) chosen();
    CloseDialog();
}

}  // namespace talvenor
