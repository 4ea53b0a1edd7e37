#include "modes/dungeon/PopupChooseDungeonDifficulty.h"

#include "engine/describe/Describe.h"

namespace talvenor {

DESCRIBE(PopupChooseDungeonDifficulty, Extends<UIDialog>(), Operation<&Self::OnClickedNormal>().Button(),
         Operation<&Self::OnClickedHard>().Button());

void PopupChooseDungeonDifficulty::Trigger(std::function<void()> Param::*mode) {
    if (state != DialogState::Shown) return;
    const auto* param = std::any_cast<Param>(&Parameter);
    if (const auto chosen = param ? param->*mode : nullptr) chosen();
    CloseDialog();
}

}  // namespace talvenor
