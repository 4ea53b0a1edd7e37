#include "ui/widgets/EmptyNote.h"

#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Translate.h"
#include "engine/ui/Box.h"
#include "engine/ui/Label.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/ScrollView.h"

namespace talvenor {

static constexpr float kHeightWithPicture = 560;

DESCRIBE(EmptyNote, Member<&Self::rows>().Outside());

Ref<SceneObject> EmptyNote::List() const {
    if (rows) return rows;
    const auto* view = Owner().Parent()->Get<ScrollView>();
    return view && view->Content() ? Ref(&view->Content()->Owner()) : nullptr;
}

/// Finds the note of a list, which is near the list in the same screen.
Ref<EmptyNote> EmptyNote::Of(const Ref<SceneObject>& rows) {
    for (Ref<SceneObject> around = rows->Parent(); around; around = around->Parent())
        for (const Ref<EmptyNote>& note : around->GetAllInChildren<EmptyNote>(true))
            if (note->List() == rows) return note;
    return nullptr;
}

void EmptyNote::SetKnown(const Ref<SceneObject>& rows, bool isKnown) {
    if (const auto note = Of(rows)) note->isKnown_ = isKnown;
}

void EmptyNote::Say(const Ref<SceneObject>& rows, std::string_view term) {
    if (const auto note = Of(rows)) note->Owner().Get<Label>()->SetText(Translate(term));
}

void EmptyNote::OnFrame() {
    const Ref<SceneObject> list = List();
    bool isEmpty = isKnown_ && list && list->IsShown();
    for (int i = 0; isEmpty && i < list->ChildCount(); ++i) isEmpty = !list->Child(i)->IsActive();
    Owner().Get<Label>()->SetEnabled(isEmpty);
    const bool hasRoom = Owner().Get<Box>()->Height() >= kHeightWithPicture;
    for (int i = 0; i < Owner().ChildCount(); ++i) Owner().Child(i)->SetActive(isEmpty && hasRoom);
    Owner().GetOrAdd<LayoutElement>().SetIgnored(!isEmpty);  // a hidden note takes no room
}

}  // namespace talvenor
