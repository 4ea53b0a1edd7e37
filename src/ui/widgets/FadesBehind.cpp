#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Box.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScrollView.h"

namespace talvenor {

/// Lets the land behind a page fade while a list covers more than its foot, because one would only see pieces
/// of it between the rows.
class FadesBehind : public Component {
public:
    Ref<SceneObject> list;

    void OnEnabled() override { OnFrame(); }
    void OnFrame() override;
};

DESCRIBE(FadesBehind, Member<&Self::list>().Outside());

void FadesBehind::OnFrame() {
    constexpr float kFoot = 0.68f, kFaint = 0.18f;
    const auto* view = list->Get<ScrollView>();
    const Box& rows = view && view->Content() ? *view->Content() : *list->Get<Box>();
    const auto land = Owner().Get<Box>()->WorldCorners();
    const bool isCovered = rows.WorldCorners()[0].y < land[0].y + kFoot * (land[1].y - land[0].y);
    Owner().Get<Image>()->SetAlpha(isCovered ? kFaint : 1);
}

}  // namespace talvenor
