#include "heroes/collection/UIStatsChangeInfo.h"

#include "assets/ZKGameObjectUtils.h"
#include "engine/describe/Describe.h"
#include "engine/time/Tween.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Label.h"

namespace talvenor {

DESCRIBE(UIStatsChangeInfo, MEMBERS(txt_stt));

void UIStatsChangeInfo::Show(const Ref<SceneObject>& place, std::string_view text) {
    // Removes earlier texts: a held level-up button creates many, and they must not overlap.
    for (int i = place->ChildCount(); i-- > 0;) Destroy(place->Child(i));
    const Ref<SceneObject> object =
        ZKGameObjectUtils::LoadGameObject(place, "Widgets/UIStatsChangeInfo", true);
    object->GetOrAdd<UIStatsChangeInfo>().SetupUI(text);
}

void UIStatsChangeInfo::SetupUI(std::string_view text) {
    constexpr float kStays = 0.5f, kFadeSeconds = 0.75f, kRises = 100;
    txt_stt->SetText(text);
    const Ref<SceneObject> object = &Owner();
    Tween::MoveLocallyTo(object, Axis::Y, kRises, kFadeSeconds).Delayed(kStays).Unscaled();
    Tween::FadeTo(Ref(&Owner().GetOrAdd<GroupAlpha>()), 0, kFadeSeconds)
        .Delayed(kStays)
        .Unscaled()
        .OnComplete([object] { Destroy(object); });
}

}  // namespace talvenor
