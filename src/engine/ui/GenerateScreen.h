#pragma once

#include <nlohmann/json_fwd.hpp>
#include <string>
#include <string_view>

namespace talvenor {

class Description;

/// Returns the elements of a plain screen for the members and operations that the component describes. Each
/// asks for a look (engine/ui/Theme.h).
nlohmann::ordered_json GenerateScreen(const Description& component);

/// Turns a name in the code into words that a player can read: "Hero Name" for txtHeroName, PopupHeroName and
/// OnClickedHeroName, or the text key "UI_HERO_NAME" if there is one.
std::string CaptionOf(std::string_view name);

}  // namespace talvenor
