#pragma once

#include "engine/scene/SceneObject.h"
#include "engine/values/List.h"
#include "engine/values/Text.h"

namespace talvenor {

class Image;

// Small things that a designer puts on toggles, buttons, texts and pictures.

/// Switches the button or toggle of its object, and shows a picture over it while it can't be used.
class ButtonInteractable : public Component {
public:
    bool useInteractable = true;  // off: only the picture changes
    Ref<Image> imgDisable;

    bool IsActive() const;
    void SetActive(bool active);
};

/// Is there while a toggle is off: bound to its change.
class ToggleExtenComponent : public Component {
public:
    void SetActiveReverse(int isOn) { Owner().SetActive(!isOn); }
};

/// Looks like another picture, and is there when that is.
class LinkImage : public Component {
public:
    Ref<Image> sourceImg;
    void OnEnabled() override;
};

/// Fills the text of its object with a term and what belongs into its gaps: terms as well, or plain words.
class LocalizeParamUtil : public Component {
public:
    Text key;
    List<Text> param = kEmpty;
    void OnCreated() override;
};

}  // namespace talvenor
