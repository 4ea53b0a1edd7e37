#pragma once

#include "engine/core/Messages.h"

namespace talvenor {

/// Signals of the menu and the settings.
namespace MessageType {

constexpr Signal<> OnSameTabClicked{"OnSameTabClicked"};
constexpr Signal<> OnQuitGame{"OnQuitGame"};
constexpr Signal<bool> OnSetNotchSetting{"OnSetNotchSetting"};  // whether screens keep clear of a notch

}  // namespace MessageType

}  // namespace talvenor
