#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Box.h"
#include "engine/ui/Image.h"
#include "engine/ui/Layout.h"
#include "engine/ui/ScrollView.h"

namespace talvenor {

/// Lets the land behind a page fade while a list reaches down into it, because players would only see pieces
/// of it between the rows.
class FadesBehind : public Component {
public:
    Ref<SceneObject> list;  // or what holds several, of which the page shows one; hidden lists cover nothing

    void OnLateFrame() override;
};

DESCRIBE(FadesBehind, Member<&Self::list>().Outside());

/// Returns the list that is shown on or below an object. One that only moves sideways is no list.
static const ScrollView* ListBelow(const SceneObject& object) {
    if (!object.IsActive()) return nullptr;
    if (const auto* view = object.Get<ScrollView>()) return view->vertical ? view : nullptr;
    for (int i = 0; i < object.ChildCount(); ++i)
        if (const ScrollView* found = ListBelow(*object.Child(i))) return found;
    return nullptr;
}

void FadesBehind::OnLateFrame() {
    Layout::Update();                  // a new list has no height yet, so the land would flash
    constexpr float kCovered = 0.68f;  // of its height; a list that ends above that only covers sky
    constexpr float kFaint = 0.18f;
    const ScrollView* view = ListBelow(*list);
    const Box& rows = view && view->Content() ? *view->Content() : *list->Get<Box>();
    const auto land = Owner().Get<Box>()->WorldCorners();
    const bool isCovered =
        list->IsActive() && rows.WorldCorners()[0].y < land[0].y + kCovered * (land[1].y - land[0].y);
    Owner().Get<Image>()->SetAlpha(isCovered ? kFaint : 1);
}

}  // namespace talvenor
