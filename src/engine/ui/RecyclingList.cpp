#include "engine/ui/RecyclingList.h"

#include <algorithm>
#include <stdexcept>

#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Box.h"
#include "engine/ui/Layout.h"
#include "engine/ui/ScrollView.h"

namespace talvenor {

DESCRIBE(RecyclingList);

ScrollView& RecyclingList::View() const {
    auto* view = Owner().Get<ScrollView>();
    if (!view || !view->Content())
        throw std::logic_error("a recycling list needs a scroll view with a content");
    return *view;
}

void RecyclingList::Init(int count, Provider provider) {
    SceneObject& content = View().Content()->Owner();
    if (templates_.empty()) {
        for (int i = 0; i < content.ChildCount(); ++i) {
            templates_.push_back(content.Child(i));
            content.Child(i)->SetActive(false);
        }
        if (!templates_.empty()) usual_ = templates_[0]->GetOrAdd<Box>().Height();
    }
    provider_ = std::move(provider);
    SetItemCount(count);
}

Ref<SceneObject> RecyclingList::NewItem(std::string_view templateName) {
    for (Item& spare : items_) {
        if (spare.used || !spare.object || spare.object->name != templateName) continue;
        spare.used = true;
        spare.object->SetActive(true);
        return spare.object;
    }
    auto original = std::ranges::find(templates_, templateName,
                                      [](const Ref<SceneObject>& t) { return std::string_view(t->name); });
    if (original == templates_.end())
        throw std::invalid_argument("no item is named " + std::string(templateName));
    Ref<SceneObject> made = SceneObject::Copy(*original, &View().Content()->Owner());
    made->SetActive(true);
    items_.push_back({made, true, true});
    return made;
}

bool RecyclingList::IsFirstUse(const Ref<SceneObject>& object) {
    auto item = std::ranges::find(items_, object, &Item::object);
    return item != items_.end() && std::exchange(item->fresh, false);
}

void RecyclingList::Release(Row& row) {
    auto item = std::ranges::find(items_, row.item, &Item::object);
    if (item != items_.end() && row.item) {
        item->used = false;
        row.item->SetActive(false);
    }
    row.item = nullptr;
}

void RecyclingList::SetItemCount(int count) {
    count = std::max(0, count);
    for (int i = count; i < ItemCount(); ++i) Release(rows_[i]);
    rows_.resize(count);
    UpdatePlaces();
}

void RecyclingList::RefreshShown() {
    for (Row& row : rows_) {
        if (!row.item) continue;
        Release(row);
        row.height = -1;
    }
    UpdatePlaces();
}

Ref<SceneObject> RecyclingList::ShownItem(int index) const {
    return index >= 0 && index < ItemCount() ? rows_[index].item : nullptr;
}

void RecyclingList::UpdatePlaces() {
    Box& view = *Owner().Get<Box>();
    Box& content = *View().Content();
    // What comes into sight may turn out higher or lower than expected, which brings others into sight.
    for (int round = 0; round < 8; ++round) {
        float height = 0;
        for (const Row& row : rows_) height += HeightOf(row);
        content.SetHeight(height);

        float top = content.Area().Top();
        float from = top - content.FromScreen(view.ToScreen() * Vector2{0, view.Area().Top()}).y;
        float to = top - content.FromScreen(view.ToScreen() * Vector2{0, view.Area().y}).y;
        bool surprised = false;
        float place = 0;
        for (int i = 0; i < ItemCount(); ++i) {
            Row& row = rows_[i];
            float expected = HeightOf(row);
            bool inSight = place + expected >= from && place <= to;
            if (!inSight) {
                Release(row);
            } else if (!row.item) {
                row.item = provider_ ? provider_(*this, i) : nullptr;
                if (row.item) Layout::Now(row.item->GetOrAdd<Box>());
            }
            if (inSight) row.height = row.item ? row.item->GetOrAdd<Box>().Height() : 0;
            surprised |= HeightOf(row) != expected;
            if (row.item) {
                Box& box = row.item->GetOrAdd<Box>();
                box.SetAnchors({box.AnchorMin().x, 1}, {box.AnchorMax().x, 1});
                box.SetAnchoredPosition(
                    {box.AnchoredPosition().x, -place - box.Height() * (1 - box.Pivot().y)});
            }
            place += HeightOf(row);
        }
        if (!surprised) break;
    }
    lastPlace_ = content.AnchoredPosition();
    lastSize_ = view.Size();
}

void RecyclingList::OnLateFrame() {
    if (!provider_) return;
    if (View().Content()->AnchoredPosition() != lastPlace_ || Owner().Get<Box>()->Size() != lastSize_)
        UpdatePlaces();
}

}  // namespace talvenor
