#pragma once

#include <functional>
#include <string_view>
#include <vector>

#include "engine/math/Vector.h"
#include "engine/scene/Component.h"

namespace talvenor {

class Box;
class ScrollView;

/// A long list of items of different kinds and heights. It only makes about as many as are visible at once,
/// and uses them again. It belongs on the object of a scroll view. The children that the scroll view's
/// content has at the start are the templates, which are found by their names.
class RecyclingList final : public Component {
public:
    /// Gets an item from NewItem, fills it and returns it. If it returns an empty reference, the row takes no
    /// room.
    using Provider = std::function<Ref<SceneObject>(RecyclingList& list, int index)>;

    void Init(int count, Provider provider);
    bool IsInitialized() const { return static_cast<bool>(provider_); }

    /// Returns an item made from the template of this name. It may have been used before.
    Ref<SceneObject> NewItem(std::string_view templateName);

    int ItemCount() const { return static_cast<int>(rows_.size()); }
    void SetItemCount(int count);
    /// Fills the visible items again.
    void RefreshShown();
    /// Places everything anew after items have changed their heights.
    void UpdatePlaces();
    /// Returns the item of a row, or an empty reference if it isn't visible.
    Ref<SceneObject> ShownItem(int index) const;

    ScrollView& View() const;
    void OnLateFrame() override;

private:
    struct Row {
        float height = -1;  // -1: unknown until the row is visible
        Ref<SceneObject> item;
        bool isRead = false;  // the item's beginning was visible
    };
    struct Item {
        Ref<SceneObject> object;
        bool used = false;
    };
    float HeightOf(const Row& row) const { return row.height < 0 ? assumedHeight_ : row.height; }
    float PlaceOf(int index) const;  // how far below the content's top it begins
    static float HeightNow(SceneObject& item);
    static void Put(SceneObject& item, float place);
    void Release(Row& row);

    Provider provider_;
    std::vector<Row> rows_;
    std::vector<Ref<SceneObject>> templates_;
    std::vector<Item> items_;    // all that were ever made
    float assumedHeight_ = 100;  // assumed for rows whose height is unknown
    Vector2 lastPlace_{0}, lastSize_{0};
};

}  // namespace talvenor
