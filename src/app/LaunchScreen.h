#pragma once

#include <string>

#include "engine/scene/SceneObject.h"

namespace talvenor {

class Image;
class Label;

/// The picture that the player sees until the main menu opens, with the logo and the version.
struct LaunchScreen {
    Ref<SceneObject> canvas;
    Ref<Image> logo;
    Ref<Label> version;

    LaunchScreen();

    /// Returns the version with the number of the build.
    static std::string VersionText();
    /// Shows `picture`, or `chinese` if the game's language is Chinese.
    static void ShowLogo(Image& image, std::string_view picture, std::string_view chinese);
    /// Adds a centred line of text, `height` above the lower edge of the screen.
    Label& AddLine(std::string_view name, float height, float size) const;
};

}  // namespace talvenor
