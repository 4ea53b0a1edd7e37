#pragma once

#include <string_view>

#include "engine/scene/Component.h"

namespace talvenor {

/// Says why a list is empty, and what to do about it, as long as the list is open and none of its rows is
/// shown. Its picture only shows if there is room for both. If the list scrolls by itself, its note can lie
/// beside the rows without naming them.
class EmptyNote : public Component {
public:
    Ref<SceneObject> rows;  // what Rows() fills

    /// Keeps the note of a list hidden while its rows aren't known: until an answer has arrived, and after a
    /// refusal.
    static void SetKnown(const Ref<SceneObject>& rows, bool isKnown);
    /// Changes the text of a list's note. Most notes have a single text, which is in their design.
    static void Say(const Ref<SceneObject>& rows, std::string_view term);

    void OnEnabled() override { OnFrame(); }
    void OnFrame() override;

private:
    static Ref<EmptyNote> Of(const Ref<SceneObject>& rows);
    Ref<SceneObject> List() const;

    bool isKnown_ = true;
};

}  // namespace talvenor
