#pragma once

#include <functional>

#include "ui/UIDialog.h"

namespace talvenor {

struct PopupChooseDungeonDifficultyParam {
    std::function<void()> OnChooseNormalMode, OnChooseHardMode;
};

/// Asks the player whether the last floor of the dungeon should be normal or hard.
class PopupChooseDungeonDifficulty : public DialogWith<PopupChooseDungeonDifficultyParam> {
public:
    void OnClickedNormal() { Trigger(&Param::OnChooseNormalMode); }
    void OnClickedHard() { Trigger(&Param::OnChooseHardMode); }

private:
    void Trigger(std::function<void()> Param::*mode);
};

}  // namespace talvenor
