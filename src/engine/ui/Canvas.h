#pragma once

#include <vector>

#include "engine/draw/Drawable.h"
#include "engine/math/Rect.h"

namespace talvenor {

class Box;
class ComingRows;
class Graphic;
class GroupAlpha;

/// Draws the widgets on and below its object, each over those before it, and a text over the panel on the
/// same object. The outermost canvas fills the screen. Canvases further down are drawn as a part of it,
/// unless they have a sorting layer or order of their own.
class Canvas final : public Drawable {
public:
    /// Returns the objects at a place of the screen that take touches, the foremost first.
    static std::vector<Ref<SceneObject>> TouchedAt(Vector2 point);

    bool IsOnScreen() const override { return true; }
    bool DrawsDescendants() const override { return true; }
    void Draw(Painter& painter, const Camera* camera) override;

    void OnCreated() override;
    void OnFrame() override;

private:
    /// One object of the tree, or the text on an object's panel.
    struct Entry {
        SceneObject* object;
        Box* box;
        Graphic* graphic;
        Drawable* drawable;  // a canvas, or a thing that stands between widgets
        int end;             // the first entry after the object and all below it
        int group, mask;     // into the lists below
    };
    struct Group {
        GroupAlpha* component;
        int above;
        ComingRows* rows = nullptr;  // for a row below ComingRows; `component` is null then
        Box* row = nullptr;
        float alpha = 1, below = 0;  // combined with the groups above
        bool takesTouches = true;
    };
    struct MaskArea {
        Box* box;
        int above;
        Rect area;
    };

    void FillScreen();
    void RebuildEntries();
    void List(SceneObject& object, int group, int mask);
    void Update();
    static bool IsSkipped(const Entry& entry);
    void CollectTouched(Vector2 point, std::vector<Ref<SceneObject>>& touched);

    std::vector<Entry> entries_;
    std::vector<Group> groups_;
    std::vector<MaskArea> masks_;
    uint32_t listedAt_ = 0;  // SceneObject::Changes() when entries_ was made
    Vector2 screen_{0};
};

}  // namespace talvenor
