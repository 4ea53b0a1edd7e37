#include "engine/ui/Layout.h"

#include <algorithm>
#include <vector>

#include "engine/Loop.h"
#include "engine/describe/Describe.h"
#include "engine/draw/Screen.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Box.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/LayoutGroup.h"

namespace talvenor {

DESCRIBE(LayoutElement, Member<&Self::least_>("least"), Member<&Self::preferred_>("preferred"),
         Member<&Self::stretch_>("stretch"), Member<&Self::ignored_>("ignored"));
DESCRIBE(FitContent, MEMBERS(across, upright, most));

namespace {

constexpr float kUsualHeight = 1920;  // of a screen

std::vector<Ref<Box>>& waiting = *new std::vector<Ref<Box>>;
bool isArranging = false;

LayoutGroup* GroupOn(const Box& box) {
    auto* group = box.Owner().Get<LayoutGroup>();
    return group && group->IsEnabled() ? group : nullptr;
}
FitContent* FitOn(const Box& box) {
    auto* fit = box.Owner().Get<FitContent>();
    return fit && fit->IsEnabled() ? fit : nullptr;
}

/// Finds the outermost box whose layout may depend on the size of this one; laying out has to begin there.
Box& OutermostOf(Box& box) {
    Box* outermost = &box;
    for (Box* above = box.ParentBox(); above; above = above->ParentBox()) {
        if (!FitOn(*above) && !above->Owner().Get<HasSizeHint>()) break;
        outermost = above;
    }
    return *outermost;
}

void Arrange(Box& box, int axis) {
    if (FitContent* fit = FitOn(box); fit && (axis == 0 ? fit->across : fit->upright)) {
        Vector2 size = box.Size();
        size[axis] = Layout::SizeHintOf(box, axis).preferred;
        if (float most = fit->most[axis]; most > 0) {
            if (axis == 1) most += Screen::Size().y - kUsualHeight;  // a higher screen has more room
            size[axis] = std::min(size[axis], most);
        }
        box.SetSize(size);
    }
    if (LayoutGroup* group = GroupOn(box)) group->Arrange(axis);
    SceneObject& owner = box.Owner();
    for (int i = 0; i < owner.ChildCount(); ++i) {
        Ref<SceneObject> child = owner.Child(i);
        if (!child->IsActive()) continue;
        if (Box* below = child->Get<Box>()) Arrange(*below, axis);
    }
}

}  // namespace

void Layout::Now(Box& box) {
    bool outer = isArranging;
    isArranging = true;
    for (int axis : {0, 1}) Arrange(box, axis);
    isArranging = outer;
}

void Layout::ArrangeLater(Box& box) {
    if (isArranging) return;  // all that can change now is being laid out
    [[maybe_unused]] static const Subscription eachFrame = Loop::OnDraw().Add(&Layout::Update);
    if (waiting.empty() || waiting.back() != Ref(&box)) waiting.push_back(&box);
}

void Layout::Update() {
    for (int round = 0; !waiting.empty() && round < 4;
         ++round) {  // what is laid out may change its surroundings
        std::vector<Ref<Box>> roots;
        for (const Ref<Box>& box : std::exchange(waiting, {})) {
            if (!box || !box->Owner().IsShown()) continue;
            Ref<Box> root = &OutermostOf(*box);
            if (std::ranges::find(roots, root) == roots.end()) roots.push_back(root);
        }
        for (const Ref<Box>& root : roots)
            if (root) Now(*root);
    }
}

SizeHint Layout::SizeHintOf(const Box& box, int axis) {
    SizeHint hint;
    const SceneObject& owner = box.Owner();
    auto hints = owner.GetAll<HasSizeHint>();
    for (const Ref<HasSizeHint>& one : hints) {
        SizeHint other = one->SizeHintAlong(axis);
        hint.least = std::max(hint.least, other.least);
        hint.preferred = std::max(hint.preferred, other.preferred);
        hint.stretch = std::max(hint.stretch, other.stretch);
    }
    if (hints.empty()) hint.least = hint.preferred = box.Size()[axis];  // without hints it keeps its size
    if (auto* element = owner.Get<LayoutElement>(); element && element->IsEnabled()) {
        if (float least = element->Least()[axis]; least >= 0) hint.least = least;
        if (float preferred = element->Preferred()[axis]; preferred >= 0) hint.preferred = preferred;
        if (float stretch = element->Stretch()[axis]; stretch >= 0) hint.stretch = stretch;
    }
    hint.preferred = std::max(hint.preferred, hint.least);
    return hint;
}

void Layout::Resized(Box& box) {
    if (!isArranging && GroupOn(box)) ArrangeLater(box);
}

void Layout::ChildChanged(Box& child) {
    if (isArranging) return;
    if (FitOn(child) && child.Owner().IsShown())
        ArrangeLater(child);  // content may have changed while hidden
    if (Box* parent = child.ParentBox(); parent && (GroupOn(*parent) || FitOn(*parent)))
        ArrangeLater(*parent);
}

void Layout::SizeHintChanged(const Component& widget) {
    if (isArranging || !widget.IsEnabledAndShown()) return;
    Box* box = widget.Owner().Get<Box>();
    if (!box) return;
    Box* parent = box->ParentBox();
    if (FitOn(*box) || (parent && GroupOn(*parent))) ArrangeLater(*box);
}

template <class T>
void LayoutElement::Set(T& value, T to) {
    if (value == to) return;
    value = to;
    Layout::SizeHintChanged(*this);
}
template void LayoutElement::Set(Vector2&, Vector2);
template void LayoutElement::Set(bool&, bool);

}  // namespace talvenor
