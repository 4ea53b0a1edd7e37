#include "modes/dungeon/PopupChooseDungeonDifficulty.h"

#include "engine/describe/Describe.h"

namespace talvenor {

DESCRIBE(PopupChooseDungeonDifficulty, Extends<UIDialog>(), Operation<&Self::OnClickedNormal>().Button(),
         Operation<&Self::OnClickedHard>().Button());

void PopupChooseDungeonDifficulty::Trigger(std::function<void()> Param::*mode) {
    if (state != DialogState::Shown) return;
    if (const auto chosen = param_.*mode) chosen();
    CloseDialog();
}

}  // namespace talvenor
