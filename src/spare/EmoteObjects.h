#pragma once

#include "engine/scene/SceneObject.h"

namespace talvenor {

/// Shows an animated emote from the table ConfigEmote.
class EmoteChatItem : public Component {
public:
    Ref<SceneObject> emoteHolder;

    void Init(int id);
    int EmoteId() const { return emoteId_; }

private:
    int emoteId_ = 0;
};

/// Shows an object only while this one is between two marks. Without one of them, that side has no limit.
class EmoteMaskingComp : public Component {
public:
    Ref<SceneObject> upperMask, lowerMask, maskingObject;

    void OnFixedStep() override;
};

}  // namespace talvenor
