#pragma once

#include <functional>

#include "ui/UIDialog.h"

namespace talvenor {

class Toggle;

struct PopupChooseDungeonDifficultyParam {
    std::function<void()> OnChooseNormalMode, OnChooseHardMode;
};

/// Asks the player whether the last floor of the dungeon should be normal or hard.
class PopupChooseDungeonDifficulty : public DialogWith<PopupChooseDungeonDifficultyParam> {
public:
    Ref<Toggle> toggleNormal, toggleHard;  // the cards

    /// Makes the chosen card larger than the other.
    void OnToggleClicked();
    void OnClickedNormal() { Trigger(&Param::OnChooseNormalMode); }
    void OnClickedHard() { Trigger(&Param::OnChooseHardMode); }

    void Shown() override;

private:
    void Trigger(std::function<void()> Param::*mode);
};

}  // namespace talvenor
