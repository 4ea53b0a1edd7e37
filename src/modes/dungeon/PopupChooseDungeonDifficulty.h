#pragma once

#include <functional>

#include "ui/UIDialog.h"

namespace talvenor {

/// How hard the last floor of the dungeon shall be.
class PopupChooseDungeonDifficulty : public UIDialog {
public:
    struct Param {
        std::function<void()> OnChooseNormalMode, OnChooseHardMode;
    };

    void OnClickedNormal() { Trigger(&Param::OnChooseNormalMode); }
    void OnClickedHard() { Trigger(&Param::OnChooseHardMode); }

private:
    void Trigger(std::function<void()> Param::*mode);
};

}  // namespace talvenor
