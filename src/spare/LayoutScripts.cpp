#include "spare/LayoutScripts.h"

#include <algorithm>
#include <cstdlib>
#include <glm/common.hpp>

#include "engine/describe/Describe.h"
#include "engine/ui/Box.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/LayoutGroup.h"

namespace talvenor {

DESCRIBE(ZKUIGrid, MEMBERS(cellSize, cellSpacing, arrangement, maxPerLine, incluseInactive),
         Operation<&Self::Reposition>());
DESCRIBE(GridContentScaler);
DESCRIBE(ScaleSizeCameraOrtho, MEMBERS(minMaxSizeHeight, minMaxSizeWidth, minMaxRatio, defaultAspectRatio));
DESCRIBE(AutoCheckPivot);
DESCRIBE(UpdateAnchorParentByChild, MEMBERS(moveOffset));
DESCRIBE(UIStayConsistenceToParent);
DESCRIBE(HideCanvasOutBoundComp, Member<&Self::upperMask>().Outside(), Member<&Self::lowerMask>().Outside(),
         Member<&Self::maskingObject>().Outside());
DESCRIBE(UILink3DGameObject, MEMBERS(linkType), Member<&Self::UIObject>().Outside(),
         Member<&Self::WorldObject>().Outside(), Member<&Self::WorldCamera>().Outside());

void ZKUIGrid::Reposition() {
    maxPerLine = std::max(std::abs(maxPerLine), 1);
    const Vector2 step = cellSize + cellSpacing;
    int count = 0;
    for (int i = 0; i < Owner().ChildCount(); ++i) {
        const Ref<SceneObject> child = Owner().Child(i);
        if (!child->Get<Box>() || (!incluseInactive && !child->IsShown())) continue;
        Vector2Int cell{count % maxPerLine, count / maxPerLine};
        if (arrangement == Arrangement::Horizontal) std::swap(cell.x, cell.y);
        const Vector2 corner = Vector2(cell.x, cell.y) * step;
        child->transform.SetLocalPosition(
            {corner.x + cellSize.x / 2, -corner.y, child->transform.LocalPosition().z});
        ++count;
    }
}

void GridContentScaler::OnFirstFrame() {
    auto& grid = *Owner().Get<GridLayout>();
    const auto columns = static_cast<float>(grid.Columns());
    const float gap = (Owner().Get<Box>()->Width() - columns * grid.CellSize().x) / (columns + 1);
    grid.SetPadding({.left = static_cast<int>(gap), .right = static_cast<int>(gap)});
    grid.SetSpacing(gap);
}

void ScaleSizeCameraOrtho::OnCreated() {
    auto& camera = *Owner().Get<Camera>();
    const float aspect = camera.Aspect();
    if (aspect <= defaultAspectRatio) {
        const float share = (aspect - minMaxRatio.x) / (defaultAspectRatio - minMaxRatio.x);
        camera.orthographicSize =
            std::lerp(minMaxSizeHeight.x, minMaxSizeHeight.y, 1 - std::clamp(share, 0.0f, 1.0f));
    } else {
        const float share = (aspect - defaultAspectRatio) / (minMaxRatio.y - defaultAspectRatio);
        camera.orthographicSize =
            std::lerp(minMaxSizeWidth.x, minMaxSizeWidth.y, std::clamp(share, 0.0f, 1.0f));
    }
}

void AutoCheckPivot::OnEnabled() {
    constexpr int kMany = 4;
    int shown = 0;
    for (int i = 0; i < Owner().ChildCount(); ++i) shown += Owner().Child(i)->IsShown();
    Owner().Get<Box>()->SetPivot({shown < kMany ? 0.5f : 0, 1});
}

void UpdateAnchorParentByChild::OnFirstFrame() {
    Box& box = *Owner().Get<Box>();
    box.SetAnchoredPosition(box.AnchoredPosition() +
                            moveOffset * static_cast<float>(Owner().ChildCount() - 1));
}

void UIStayConsistenceToParent::OnLateFrame() {
    GetTransform().SetLocalEulerAngles(-Owner().Parent()->transform.LocalEulerAngles());
}

void HideCanvasOutBoundComp::OnFixedStep() {
    if (!maskingObject) maskingObject = Owner().Get<Canvas>();
    if (!maskingObject) return;
    const float y = GetTransform().Position().y;
    const float upper = upperMask ? upperMask->transform.Position().y : INFINITY;
    const float lower = lowerMask ? lowerMask->transform.Position().y : -INFINITY;
    const bool isInside = lower <= y && y <= upper;
    if (maskingObject->IsEnabled() != isInside) maskingObject->SetEnabled(isInside);
}

void UILink3DGameObject::OnFrame() {
    if (!UIObject || !WorldObject || !WorldCamera) return;
    if (linkType == LinkType::WorldToUI) {
        const Vector2 place(WorldCamera->WorldToScreen(WorldObject->transform.Position()));
        UIObject->GetTransform().SetPosition({place, UIObject->GetTransform().Position().z});
    } else {
        const float depth = WorldCamera->WorldToScreen(WorldObject->transform.Position()).z;
        const Vector2 place(UIObject->GetTransform().Position());
        WorldObject->transform.SetPosition(WorldCamera->ScreenToWorld({place, depth}));
    }
}

}  // namespace talvenor
