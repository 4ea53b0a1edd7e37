#pragma once

#include <string>

#include "engine/scene/SceneObject.h"

namespace talvenor {

class Image;
class Label;

/// What the player sees until the main menu is there: a picture with the logo and the version.
struct LaunchScreen {
    Ref<SceneObject> canvas;
    Ref<Image> logo;
    Ref<Label> version;

    LaunchScreen();

    /// "Version 1.0.12"
    static std::string VersionText();
    /// Players who read Chinese have a logo of their own.
    static void ShowLogo(Image& image, std::string_view picture, std::string_view chinese);
    /// A line of text at the middle of the lower edge.
    Label& AddLine(std::string_view name, float height, float size) const;
};

}  // namespace talvenor
