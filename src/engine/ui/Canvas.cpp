#include "engine/ui/Canvas.h"

#include <algorithm>

#include "engine/core/Guard.h"
#include "engine/describe/Describe.h"
#include "engine/draw/Material.h"
#include "engine/draw/Painter.h"
#include "engine/draw/Screen.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Box.h"
#include "engine/ui/ComingRows.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "engine/ui/TouchHandlers.h"

namespace talvenor {

DESCRIBE(Canvas, Extends<Drawable>());

void Canvas::OnCreated() {
    Owner().GetOrAdd<Box>();
    FillScreen();
}

void Canvas::OnFrame() {
    if (screen_ == Screen::Size()) return;
    FillScreen();
    Layout::ArrangeLater(*Owner().Get<Box>());  // FitContent depends on the screen's height
}

void Canvas::FillScreen() {
    screen_ = Screen::Size();
    Box& box = *Owner().Get<Box>();
    if (box.ParentBox()) return;
    box.SetSize(screen_);
    GetTransform().SetPosition({screen_ * box.Pivot(), GetTransform().Position().z});
}

void Canvas::RebuildEntries() {
    listedAt_ = SceneObject::Changes();
    entries_.clear();
    groups_.clear();
    masks_.clear();
    int group = -1;
    for (Ref<SceneObject> above = Owner().Parent(); above; above = above->Parent()) {
        if (auto* fading = above->Get<GroupAlpha>()) {  // the order of the groups makes no difference
            groups_.push_back({fading, group});
            group = static_cast<int>(groups_.size()) - 1;
        }
    }
    List(Owner(), group, -1);
}

void Canvas::List(SceneObject& object, int group, int mask) {
    size_t place = entries_.size();
    Box* box = object.Get<Box>();
    if (auto* fading = object.Get<GroupAlpha>()) {
        groups_.push_back({fading, group});
        group = static_cast<int>(groups_.size()) - 1;
    }
    auto* drawable = object.Get<Drawable>();
    if (drawable == this || (drawable && !drawable->IsOnScreen())) drawable = nullptr;
    Graphic* graphic = object.Get<Image>();
    if (!graphic) graphic = object.Get<Graphic>();
    entries_.push_back({&object, box, graphic, drawable, 0, group, mask});
    if (auto* text = graphic ? object.Get<Label>() : nullptr; text && text != graphic)
        entries_.push_back({&object, box, text, nullptr, 0, group, mask});  // on the panel of the same object
    if (box && object.Get<Mask>()) {
        masks_.push_back({box, mask, {}});
        mask = static_cast<int>(masks_.size()) - 1;
    }
    auto* rows = object.Get<ComingRows>();
    for (int i = 0, n = object.ChildCount(); i < n; ++i) {
        Ref<SceneObject> child = object.Child(i);
        if (!child->IsActive()) continue;
        int own = group;
        if (Box* row = rows && !child->Get<ComingRows>() ? child->Get<Box>() : nullptr) {
            groups_.push_back({nullptr, group, rows, row});
            own = static_cast<int>(groups_.size()) - 1;
        }
        List(*child, own, mask);
    }
    entries_[place].end = static_cast<int>(entries_.size());
}

void Canvas::Update() {
    if (listedAt_ != SceneObject::Changes()) RebuildEntries();
    constexpr float kRowRises = 60;
    for (Group& group : groups_) {
        if (group.rows) {
            group.alpha = group.rows->ShareOf(*group.row);
            group.below = kRowRises * (1 - group.alpha);
            group.takesTouches = true;
        } else {
            const GroupAlpha& own = *group.component;
            group.alpha = own.IsEnabledAndShown() ? std::clamp(own.alpha, 0.0f, 1.0f) : 1;
            group.takesTouches = !own.IsEnabledAndShown() || own.takesTouches;
            group.below = 0;
        }
        if (group.above < 0) continue;
        group.alpha *= groups_[group.above].alpha;
        group.below += groups_[group.above].below;
        group.takesTouches &= groups_[group.above].takesTouches;
    }
    for (MaskArea& mask : masks_) {
        Vector2 min{INFINITY}, max{-INFINITY};
        for (Vector3 corner : mask.box->WorldCorners()) {
            min = glm::min(min, Vector2(corner));
            max = glm::max(max, Vector2(corner));
        }
        mask.area = {min.x, min.y, max.x - min.x, max.y - min.y};
        if (mask.above >= 0) mask.area = mask.area.Common(masks_[mask.above].area);
    }
}

/// Returns true if this canvas doesn't draw an entry and everything below it: a canvas that is switched off,
/// or one that is drawn on its own.
bool Canvas::IsSkipped(const Entry& entry) {
    return entry.drawable && entry.drawable->DrawsDescendants() &&
           (!entry.drawable->IsEnabledAndShown() || entry.drawable->HasOwnOrder());
}

void Canvas::Draw(Painter& painter, const Camera*) {
    Layout::Update();  // drawing may come before the layout's own update
    Update();
    auto paint = [&](const Entry& entry, auto&& what) {
        const float alpha = entry.group < 0 ? 1 : groups_[entry.group].alpha,
                    below = entry.group < 0 ? 0 : groups_[entry.group].below;
        if (alpha <= 0) return;
        painter.Save();
        if (entry.mask >= 0) painter.Clip(masks_[entry.mask].area);
        if (alpha < 1) painter.Fade(alpha);
        if (below > 0) painter.Place({{0, -below}});
        Guarded("painting", what);
        painter.Restore();
    };
    for (size_t i = 0; i < entries_.size();) {
        const Entry& entry = entries_[i];
        if (IsSkipped(entry)) {
            i = entry.end;
            continue;
        }
        if (entry.graphic && entry.graphic->IsEnabledAndShown() && entry.box) {
            paint(entry, [&] {
                painter.Place(entry.box->ToScreen());
                Rect area = entry.box->Area();
                if (!painter.IsVisible(area)) return;
                if (const auto& material = entry.graphic->GetMaterial()) {
                    painter.Grey(material->grey);
                    painter.Glow(material->glows);
                }
                entry.graphic->Paint(painter, area);
            });
        }
        if (entry.drawable && entry.drawable->IsEnabledAndShown() && !entry.drawable->DrawsDescendants() &&
            !entry.drawable->HasOwnOrder())
            paint(entry, [&] { entry.drawable->Draw(painter, nullptr); });
        ++i;
    }
}

std::vector<Ref<SceneObject>> Canvas::TouchedAt(Vector2 point) {
    std::vector<Ref<SceneObject>> touched;
    for (Drawable* drawable : Screen::DrawablesInFront())
        if (auto* canvas = dynamic_cast<Canvas*>(drawable)) canvas->CollectTouched(point, touched);
    std::ranges::reverse(touched);
    return touched;
}

void Canvas::CollectTouched(Vector2 point, std::vector<Ref<SceneObject>>& touched) {
    Update();
    for (size_t i = 0; i < entries_.size();) {
        const Entry& entry = entries_[i];
        if (IsSkipped(entry)) {
            i = entry.end;
            continue;
        }
        ++i;
        if (!entry.box || !entry.box->Covers(point)) continue;
        if (entry.mask >= 0 && !masks_[entry.mask].area.Contains(point)) continue;
        if (entry.group >= 0 && !groups_[entry.group].takesTouches) continue;
        bool stops = entry.graphic && entry.graphic->IsEnabledAndShown() && entry.graphic->TakesTouches();
        if (stops || HandlesTouches(*entry.object)) touched.push_back(entry.object);
    }
}

}  // namespace talvenor
