#pragma once

#include <functional>

#include "engine/draw/Drawable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/values/Text.h"

namespace talvenor {

class Button;
class DialogLoadModelComponent;

/// A text of the tutorial, and the object that it is about.
struct GuideContent {
    Text content;         // "TUT_1001" for the text key "Tutorial/TUT_1001"; without it there is no text box
    Vector2 viewPort{0};  // place of the text, from the middle of the screen (0) to the edges (1)
    Text nameFocusObject;
    bool is3DObject = false;    // the focused object is in the 3D world
    bool isScrollItem = false;  // the focused object moves to the top of its list if a part is off-screen
    bool showHandGuide = true;
    bool requiredClickedFocusObject = false;  // a tap elsewhere doesn't answer the text
    bool useDimOverlay = false;               // darkens the screen, except for a focused widget
    float fadeDuration = 0;
    bool useLargeCharacterTutorial = false;  // only the first text of a step decides
    bool useEscapeKey = false;               // the back key answers the text, too
};

/// Tells the player what to do, with a text and the picture of its speaker. It can darken everything but one
/// object, and point at that object with a hand.
class PopupGuide : public Component {
public:
    Ref<Label> txtContent;
    Ref<SceneObject> rectTransContent;
    Ref<Image> imgDim;
    Ref<DialogLoadModelComponent> imgTutorialChar, imgTutorialCharLarge;
    Ref<SceneObject> handGuide;
    Ref<SceneObject> txtContinue;  // says that a tap anywhere answers the text

    /// Shows a text, and calls `acknowledged` once it is answered or skipped. Hide() and the next Show() drop
    /// the callback.
    void Show(const GuideContent& param, std::function<void()> acknowledged);
    void Hide();
    /// Points at `target` with a hand, which is hidden whenever `target` is.
    void ShowHandGuide(const Ref<SceneObject>& target, bool is3DObject, Vector2 offset = {0, 0});
    void HideHandGuide() { handTarget_ = nullptr; }
    /// Returns whether a text waits for an answer.
    bool IsAsking() const { return static_cast<bool>(onAcknowledged_); }
    /// Shows a text that asks for no answer. An empty `text` hides it.
    void ShowHint(std::string_view text, Vector2 position);

    void OnClickedDialog();

    void OnCreated() override;
    void OnFrame() override;
    void OnLateFrame() override;

private:
    void Focus(const Ref<SceneObject>& object);
    void ClearFocus();
    void FadeOutShade(float seconds);
    void Acknowledge();

    GuideContent param_;
    std::function<void()> onAcknowledged_;  // empty if no text waits for an answer
    double shownAt_ = 0;
    float dimAlpha_ = 0;

    Ref<SceneObject> focusObject_;
    Ref<Button> btnFocus_;
    int previousSortingOrder_ = 0;

    Ref<SceneObject> handTarget_;
    bool isHandIn3D_ = false;
    Vector2 handOffset_{0};
};

}  // namespace talvenor
