#pragma once

#include "engine/scene/SceneObject.h"

namespace talvenor {

/// Shows an emote from the table ConfigEmote.
class EmoteChatItem : public Component {
public:
    Ref<SceneObject> emoteHolder;

    void Init(int id);
    int EmoteId() const { return emoteId_; }

private:
    int emoteId_ = 0;
};

/// Shows an object only while this component's object is between two marks. If a mark is missing, there is no
/// limit on its side.
class EmoteMaskingComp : public Component {
public:
    Ref<SceneObject> upperMask, lowerMask, maskingObject;

    void OnFixedStep() override;
};

}  // namespace talvenor
