#pragma once

#include "engine/scene/Component.h"

namespace talvenor {

/// Says why a list is empty, and what to do about it, as long as none of its rows is shown. It lies beside
/// the list's content.
class EmptyNote : public Component {
public:
    /// Keeps the note of a list hidden while its rows aren't known: until an answer has arrived, and after a
    /// refusal. `rows` is the list's content.
    static void SetKnown(const Ref<SceneObject>& rows, bool isKnown);

    void OnFirstFrame() override;
    void OnFrame() override;

private:
    Ref<SceneObject> rows_;
    bool isKnown_ = true;
};

}  // namespace talvenor
