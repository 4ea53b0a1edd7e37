#include "app/tutorial/TutorialMarkers.h"

#include "app/tutorial/TutorialPlaceHolder.h"
#include "engine/describe/Describe.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Image.h"
#include "engine/ui/Selectable.h"

namespace talvenor {

DESCRIBE(TutorialPlaceHolder);

Ref<SceneObject> TutorialMarkers::Find(std::string_view root, std::string_view name) {
    const Ref<SceneObject> from = Scenes::Find(root);
    if (!from) return nullptr;
    for (const Ref<TutorialPlaceHolder>& marker : from->GetAllInChildren<TutorialPlaceHolder>(true))
        if (marker->Owner().name == name) return &marker->Owner();
    return nullptr;
}

void TutorialMarkers::MakeUsable(Selectable& widget) {
    widget.SetInteractable(true);
    if (auto* image = widget.Owner().Get<Image>()) image->SetMaterial(nullptr);
}

}  // namespace talvenor
