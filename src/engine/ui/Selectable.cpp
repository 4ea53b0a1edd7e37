#include "engine/ui/Selectable.h"

#include <algorithm>
#include <charconv>

#include "engine/describe/Describe.h"
#include "engine/draw/Material.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Box.h"
#include "engine/ui/Graphic.h"

namespace talvenor {

DESCRIBE(BoundCall, MEMBERS(target, operation, argument));
DESCRIBE(Selectable, Member<&Self::interactable_>("interactable"), MEMBERS(cost, isHarmless),
         Member<&Self::calls>().NotInJson());  // designers write "OnClickedTab(2)"

void BoundCall::Run(std::string_view value, int number) const {
    if (!target) return;
    if (!argument.IsNull()) {
        value = argument;
        std::from_chars(value.data(), value.data() + value.size(), number);
    }
    // Calls the operation with every kind of argument; only the kind that it takes has an effect. It may end
    // the target's life.
    target->Call(operation);
    if (target) target->Call(operation, number);
    if (target) target->Call(operation, value);
}

void Selectable::RunCalls(std::string_view value, int number) const {
    for (const BoundCall& call : std::vector(calls)) call.Run(value, number);
}

void Selectable::OnCreated() { Owner().GetOrAdd<Box>(); }

void Selectable::SetInteractable(bool interactable) {
    interactable_ = interactable;
    ShowState();
}

void Selectable::SetPressed(bool pressed) {
    pressed_ = pressed;
    ShowState();
}

void Selectable::ShowState() {
    constexpr Color kPressed{0.78f, 0.78f, 0.78f, 1};
    static const auto kOff = [] {
        auto material = std::make_shared<Material>();
        material->grey = 1;
        return material;
    }();
    for (const Ref<Graphic>& graphic : Owner().GetAll<Graphic>())  // the panel and the text on it
        graphic->tint = pressed_ && interactable_ ? kPressed : Color{};
    const auto all = Owner().GetAllInChildren<Graphic>(true);
    // Looks at all graphics below it, because some widgets have no panel of their own. Skips those of a
    // button inside it, which may be switched off by itself.
    const bool looksOff = std::ranges::any_of(all, [this](const Ref<Graphic>& graphic) {
        return graphic->GetMaterial() == kOff && graphic->Owner().GetInParents<Selectable>() == this;
    });
    if (interactable_ != looksOff) return;
    for (const Ref<Graphic>& graphic : all)
        if (graphic->GetMaterial() == (looksOff ? kOff : nullptr))
            graphic->SetMaterial(looksOff ? nullptr : kOff);
}

}  // namespace talvenor
