/*
 * Gives tags of scene objects fixed names that are known at compile time. Each view points to a
 * string literal, which lasts as long as the program, so a tag may be kept without copying it.
 * Comparing two views compares their characters, so upper and lower case matter.
 */
#pragma once

#include <string_view>

namespace talvenor {

/// Tags of scene objects. Battle units carry the side they fight for.
struct GameTag {
    static constexpr std::string_view MainCamera = "MainCamera";
    static constexpr std::string_view Player = "Player";
    static constexpr std::string_view Enemy = "Enemy";
    static constexpr std::string_view Projectile = "Projectile";
    static constexpr std::string_view ChessBoard = "ChessBoard";
    static constexpr std::string_view MatrixBoard = "MatrixBoard";
    static constexpr std::string_view StoreUI = "StoreUI";
    static constexpr std::string_view FortressUI = "FortressUI";
    static constexpr std::string_view CampaignUI = "CampaignUI";
    static constexpr std::string_view HeroesUI = "HeroesUI";
    static constexpr std::string_view SocialUI = "SocialUI";
    static constexpr std::string_view TopInfoUI = "TopInfoUI";
    static constexpr std::string_view SlideButtonUI = "SlideButtonUI";
    static constexpr std::string_view DialogUI = "DialogUI";
};

}  // namespace talvenor
