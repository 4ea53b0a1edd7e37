#include "ui/widgets/ButtonExtension.h"

#include "engine/scene/SceneObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"

namespace talvenor {

void ButtonExtension::SetText(Button& button, std::string_view text) {
    button.Owner().GetInChildren<Label>(true)->SetText(text);
}

void ButtonExtension::SetImageMaterial(Button& button, bool interact,
                                       const std::shared_ptr<Material>& matOnDisable) {
    const auto material = interact ? nullptr : matOnDisable;
    // Hidden parts, too, because they may be shown later, such as a red dot.
    for (const Ref<Graphic>& part : button.Owner().GetAllInChildren<Graphic>(true))
        part->SetMaterial(material);
}

void ButtonExtension::SetInteractWithImageMaterial(Button& button, bool interact,
                                                   const std::shared_ptr<Material>& matOnDisable) {
    button.SetInteractable(interact);
    SetImageMaterial(button, interact, matOnDisable);
}

}  // namespace talvenor
