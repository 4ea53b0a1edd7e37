#pragma once

#include "engine/scene/SceneObject.h"
#include "engine/values/List.h"
#include "engine/values/Text.h"

namespace talvenor {

class Image;

// Small things that a designer puts on elements of a screen.

/// Switches the button or toggle of its object, and shows a picture over it while it can't be used.
class ButtonInteractable : public Component {
public:
    bool useInteractable = true;  // off: only the picture changes
    Ref<Image> imgDisable;

    bool IsActive() const;
    void SetActive(bool active);
};

/// Shows its object while a toggle is off. Bind it to the change of that toggle.
class ToggleExtenComponent : public Component {
public:
    void SetActiveReverse(int isOn) { Owner().SetActive(!isOn); }
};

/// Takes over another image's picture when it is enabled, or hides if the other image is hidden.
class LinkImage : public Component {
public:
    Ref<Image> sourceImg;
    void OnEnabled() override;
};

/// Sets the text of its object, if the text has parameters. These are text keys or plain words.
class LocalizeParamUtil : public Component {
public:
    Text key;
    List<Text> param = kEmpty;
    void OnCreated() override;
};

}  // namespace talvenor
