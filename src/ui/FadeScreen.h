#pragma once

#include <functional>
#include <string_view>

#include "engine/scene/SceneObject.h"
#include "engine/time/After.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace talvenor {

/// Covers the screen while something changes that nobody should see, with the land of the part of the game
/// where the player is. Its object is only active meanwhile.
class FadeScreen : public Component {
public:
    Ref<Label> txtFadeUIContent;
    Ref<Image> Scene;

    void Show(std::string_view content, std::function<void()> OnLoadContent,
              std::function<void()> OnCompleted);

private:
    Delay end_;
};

}  // namespace talvenor
