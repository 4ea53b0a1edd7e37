#include "heroes/abilities/WukongShieldComp.h"

#include "battle/presentation/StateLooks.h"
#include "engine/describe/Describe.h"
#include "engine/draw/Camera.h"
#include "engine/ui/Box.h"
#include "engine/ui/Rows.h"

namespace talvenor {

DESCRIBE(WukongShieldComp, MEMBERS(container, offsetX, offsetY));

void WukongShieldComp::LoadData(const Ref<BaseCharacter>& owner, int shieldCount) {
    count_ = 0;
    Rows(container, 0, [](int, SceneObject&) {});
    SwitchOwner(owner);
    UpdateShieldCount(shieldCount);
}

void WukongShieldComp::SwitchOwner(const Ref<BaseCharacter>& owner) {
    owner_ = owner;
    container->SetActive(false);  // until OnFrame has placed it
}

void WukongShieldComp::UpdateShieldCount(int newActiveShieldCount) {
    if (newActiveShieldCount < 0 || newActiveShieldCount == count_) return;
    count_ = newActiveShieldCount;
    Rows(container, static_cast<size_t>(count_), [](int, SceneObject&) {});
}

void WukongShieldComp::OnFrame() {
    if (!owner_ || !container) return;
    auto spot = StateLooks::SpotOf(*owner_, Camera::Main().Get());
    if (spot) spot->place += Vector2{offsetX, 3 * offsetY} * spot->scale;
    container->SetActive(spot.has_value());
    Box* box = Owner().Get<Box>();
    if (!spot || !box) return;
    const Box* screen = box->ParentBox();
    box->SetAnchors({0, 0}, {0, 0});
    const Vector2 corner = screen ? Vector2{screen->Area().x, screen->Area().y} : Vector2{0};
    box->SetAnchoredPosition((screen ? screen->FromScreen(spot->place) : spot->place) - corner);
}

}  // namespace talvenor
