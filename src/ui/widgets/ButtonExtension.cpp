#include "ui/widgets/ButtonExtension.h"

#include "engine/scene/SceneObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace talvenor {

void ButtonExtension::SetText(Button& button, std::string_view text) {
    button.Owner().GetInChildren<Label>(true)->SetText(text);
}

void ButtonExtension::SetImageMaterial(Button& button, bool interact,
                                       const std::shared_ptr<Material>& matOnDisable) {
    const auto material = interact ? nullptr : matOnDisable;
    for (const Ref<Graphic>& shown : button.Owner().GetAllInChildren<Graphic>()) shown->SetMaterial(material);
    if (auto* own = button.Owner().Get<Image>()) own->SetMaterial(material);  // also while it is hidden
}

void ButtonExtension::SetInteractWithImageMaterial(Button& button, bool interact,
                                                   const std::shared_ptr<Material>& matOnDisable) {
    button.SetInteractable(interact);
    SetImageMaterial(button, interact, matOnDisable);
}

}  // namespace talvenor
