#pragma once

#include <vector>

#include "engine/draw/Drawable.h"
#include "engine/math/Rect.h"

namespace talvenor {

class Box;
class ComingRows;
class Graphic;
class GroupAlpha;

/// Draws the widgets on and below its object, each over those before it; a text over the panel that it shares
/// its object with. The outermost canvas fills the
/// screen. One further down draws with the others around it, unless it has a sorting layer or order of its
/// own.
class Canvas final : public Drawable {
public:
    /// What is there at a place of the screen and takes touches, the front most first.
    static std::vector<Ref<SceneObject>> TouchedAt(Vector2 point);

    bool IsOnScreen() const override { return true; }
    bool DrawsWhatIsBelow() const override { return true; }
    void Draw(Painter& painter, const Camera* camera) override;

    void OnCreated() override;
    void OnFrame() override;

private:
    /// One object of the tree. The list is made anew when anything in the scene comes, goes or changes
    /// places; all else is looked up as it is drawn.
    struct Entry {
        SceneObject* object;
        Box* box;
        Graphic* graphic;
        Drawable* drawable;  // a canvas, or a thing that stands between widgets
        int end;             // the first entry that is not below this one
        int group, mask;     // into the lists below
    };
    struct Group {
        GroupAlpha* component;
        int above;
        ComingRows* rows = nullptr;  // one of them: `row`, and no component
        Box* row = nullptr;
        float alpha = 1, below = 0;  // with those above
        bool takesTouches = true;
    };
    struct MaskArea {
        Box* box;
        int above;
        Rect area;
    };

    void FillScreen();
    void ListAll();
    void List(SceneObject& object, int group, int mask);
    void Update();
    static bool IsLeftOut(const Entry& entry);
    void CollectTouched(Vector2 point, std::vector<Ref<SceneObject>>& touched);

    std::vector<Entry> entries_;
    std::vector<Group> groups_;
    std::vector<MaskArea> masks_;
    uint32_t listedAt_ = 0;  // how often the scene had changed by then
    Vector2 screen_{0};
};

}  // namespace talvenor
