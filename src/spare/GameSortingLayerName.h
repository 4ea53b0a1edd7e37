#pragma once

#include <string_view>

namespace talvenor {

/// The names of the layers in SortingLayer.
struct GameSortingLayerName {
    static constexpr std::string_view Default = "Default";
    static constexpr std::string_view UISpriteAnim = "UISpriteAnim";
    static constexpr std::string_view UIParticle = "UIParticle";
    static constexpr std::string_view UIOnTop = "UIOnTop";
};

}  // namespace talvenor
