#pragma once

#include <functional>
#include <string_view>
#include <vector>

#include "engine/math/Vector.h"
#include "engine/scene/Component.h"

namespace talvenor {

class Box;
class ScrollView;

/// A long list of items of different kinds and heights, of which only those in sight exist. It sits on a
/// scroll view; the children that its content has at the start are the templates, found by their names.
class RecyclingList final : public Component {
public:
    /// Takes an item with NewItem, fills and returns it; an empty one takes no room.
    using Provider = std::function<Ref<SceneObject>(RecyclingList& list, int index)>;

    void Init(int count, Provider provider);
    bool IsInitialized() const { return static_cast<bool>(provider_); }

    /// An item made from the template of this name, perhaps one used before.
    Ref<SceneObject> NewItem(std::string_view templateName);
    /// True for an item that NewItem has made anew, but only at the first call.
    bool IsFirstUse(const Ref<SceneObject>& item);

    int ItemCount() const { return static_cast<int>(rows_.size()); }
    void SetItemCount(int count);
    /// Fills the items in sight again.
    void RefreshShown();
    /// Places everything anew after items have changed their heights.
    void UpdatePlaces();
    /// Empty while it is out of sight.
    Ref<SceneObject> ShownItem(int index) const;

    ScrollView& View() const;
    void OnLateFrame() override;

private:
    struct Row {
        float height = -1;  // not known before it was in sight
        Ref<SceneObject> item;
        bool isRead = false;  // its beginning was in sight
    };
    struct Item {
        Ref<SceneObject> object;
        bool used = false;
        bool fresh = true;
    };
    float HeightOf(const Row& row) const { return row.height < 0 ? usual_ : row.height; }
    float PlaceOf(int index) const;  // how far below the content's top it begins
    static float HeightNow(SceneObject& item);
    static void Put(SceneObject& item, float place);
    void Release(Row& row);

    Provider provider_;
    std::vector<Row> rows_;
    std::vector<Ref<SceneObject>> templates_;
    std::vector<Item> items_;  // all that were ever made
    float usual_ = 100;        // the height to expect
    Vector2 lastPlace_{0}, lastSize_{0};
};

}  // namespace talvenor
