#pragma once

#include "engine/core/Messages.h"

namespace talvenor {

/// Menu and settings.
namespace MessageType {

constexpr Signal<> OnSameTabClicked{"OnSameTabClicked"};
constexpr Signal<> OnQuitGame{"OnQuitGame"};
constexpr Signal<bool> OnSetNotchSetting{"OnSetNotchSetting"};  // whether the device has one

}  // namespace MessageType

}  // namespace talvenor
