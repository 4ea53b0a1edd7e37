#include "ui/widgets/EmptyNote.h"

#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Box.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"

namespace talvenor {

DESCRIBE(EmptyNote);

void EmptyNote::SetKnown(const Ref<SceneObject>& rows, bool isKnown) {
    if (const auto note = rows->Parent()->GetInChildren<EmptyNote>(true)) note->isKnown_ = isKnown;
}

void EmptyNote::OnFirstFrame() {
    const auto* list = Owner().Parent()->Get<ScrollView>();
    if (list && list->Content()) rows_ = &list->Content()->Owner();
}

void EmptyNote::OnFrame() {
    bool isEmpty = isKnown_;
    for (int i = 0; rows_ && isEmpty && i < rows_->ChildCount(); ++i) isEmpty = !rows_->Child(i)->IsActive();
    if (auto* label = Owner().Get<Label>()) label->SetEnabled(isEmpty);
}

}  // namespace talvenor
