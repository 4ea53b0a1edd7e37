#pragma once

#include <functional>
#include <initializer_list>
#include <vector>

#include "model/config/UIDirection.h"

namespace talvenor {

/// Leads the player from any screen to another place of the game, step by step:
///
///     UIRemote::Show({UIDirection::TAB_FORTRESS, UIDirection::TOWER_OF_MADNESS});
struct UIRemote {
    /// Closes all dialogs, then takes the steps one after the other.
    static void Show(const std::vector<UIDirection>& actions);
    /// Takes only the steps that lead to one of the menu's pages, and leaves dialogs open.
    static void SwitchTab(std::vector<UIDirection> actions);

    /// Registers how to get to places that need more than the name of a dialog:
    ///
    ///     static const UIRemote::Way daily({UIDirection::POPUP_DAILY_QUEST}, [](UIDirection) { ... });
    struct Way {
        Way(std::initializer_list<UIDirection> places, std::function<void(UIDirection)> go);
    };
};

}  // namespace talvenor
