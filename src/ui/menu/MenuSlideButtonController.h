#pragma once

#include "engine/scene/SceneObject.h"
#include "engine/values/List.h"

namespace talvenor {

class Image;
class Label;

/// A button of the row. `On` marks it while its page is shown.
struct MenuTabButton : Component {
    Ref<SceneObject> On;
    Ref<Image> Sign;  // larger meanwhile
    Ref<Label> tabName;
};

/// The row of buttons that lead to the menu's pages. Most of them also change the music.
class MenuSlideButtonController : public Component {
public:
    List<Ref<MenuTabButton>> buttons = kEmpty;  // by the number of the page

    void OnChangeTab(int tabIdx);
    void ResetButtons();

    void OnCreated() override;

private:
    void Mark(int tabIdx);
};

}  // namespace talvenor
