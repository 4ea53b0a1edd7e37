#include "engine/ui/RecyclingList.h"

#include <algorithm>
#include <stdexcept>

#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Box.h"
#include "engine/ui/Layout.h"
#include "engine/ui/ScrollView.h"
#include "engine/values/FindBy.h"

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
        if (!templates_.empty()) assumedHeight_ = templates_[0]->GetOrAdd<Box>().Height();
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
    items_.push_back({made, true});
    return made;
}

void RecyclingList::Release(Row& row) {
    Item* item = FindBy(items_, &Item::object, row.item);
    if (item && row.item) {
        item->used = false;
        row.item->SetActive(false);
    }
    row.item = nullptr;
    row.isRead = false;
}

void RecyclingList::SetItemCount(int count) {
    count = std::max(0, count);
    for (int i = count; i < ItemCount(); ++i) Release(rows_[i]);
    rows_.resize(count);
    UpdatePlaces();
}

void RecyclingList::RefreshShown() {
    for (Row& row : rows_) {
        if (!row.item && row.height != 0) continue;
        Release(row);
        row.height = -1;
    }
    UpdatePlaces();
}

Ref<SceneObject> RecyclingList::ShownItem(int index) const {
    return index >= 0 && index < ItemCount() ? rows_[index].item : nullptr;
}

float RecyclingList::PlaceOf(int index) const {
    float place = 0;
    for (int i = 0; i < index; ++i) place += HeightOf(rows_[i]);
    return place;
}

void RecyclingList::UpdatePlaces() {
    Box& view = *Owner().Get<Box>();
    Box& content = *View().Content();
    // The first item in sight stays where it is, so that the player can go on reading.
    int read = 0;
    while (read < ItemCount() && !(rows_[read].item && rows_[read].isRead)) ++read;
    float readAt = PlaceOf(read);

    // Items that come into sight may be higher or lower than expected, which brings others into sight.
    bool surprised = true;
    for (int round = 0; surprised && round < 20; ++round) {
        surprised = false;
        content.SetHeight(PlaceOf(ItemCount()));
        float top = content.Area().Top();
        float from = top - content.FromScreen(view.ToScreen() * Vector2{0, view.Area().Top()}).y;
        float to = top - content.FromScreen(view.ToScreen() * Vector2{0, view.Area().y}).y;
        float place = 0;
        for (int i = 0; i < ItemCount(); ++i) {
            Row& row = rows_[i];
            float expected = HeightOf(row);
            if (place + expected < from || place > to) {
                Release(row);
            } else {
                if (!row.item && row.height != 0) row.item = provider_(*this, i);
                row.height = row.item ? HeightNow(*row.item) : 0;
                row.isRead = place >= from;
                surprised |= row.height != expected;
            }
            if (row.item) Put(*row.item, place);
            place += HeightOf(row);
        }
        if (read < ItemCount() && rows_[read].item) {
            float moved = PlaceOf(read) - std::exchange(readAt, PlaceOf(read));
            if (moved != 0) content.SetAnchoredPosition(content.AnchoredPosition() + Vector2{0, moved});
        }
    }
    lastPlace_ = content.AnchoredPosition();
    lastSize_ = view.Size();
}

float RecyclingList::HeightNow(SceneObject& item) {
    Box& box = item.GetOrAdd<Box>();
    Layout::Now(box);
    return box.Height();
}

void RecyclingList::Put(SceneObject& item, float place) {
    Box& box = *item.Get<Box>();
    box.SetAnchors({box.AnchorMin().x, 1}, {box.AnchorMax().x, 1});
    box.SetAnchoredPosition({box.AnchoredPosition().x, -place - box.Height() * (1 - box.Pivot().y)});
}

void RecyclingList::OnLateFrame() {
    if (!provider_) return;
    if (View().Content()->AnchoredPosition() != lastPlace_ || Owner().Get<Box>()->Size() != lastSize_)
        UpdatePlaces();
}

}  // namespace talvenor
