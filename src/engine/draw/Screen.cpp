#include "engine/draw/Screen.h"

#include <algorithm>
#include <vector>

#include "engine/core/Guard.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Drawable.h"
#include "engine/draw/Painter.h"
#include "engine/scene/SceneObject.h"

namespace talvenor {
namespace {

Vector2 size{1080, 1920};
float pixelsPerUnit = 1;
bool isWatched = false;

struct Entry {
    Drawable* drawable;
    float distance;
    std::vector<int> place;  // sibling indices from the root, for equal distances; unused in the world
};

// Returns true if a canvas above it in the scene draws it among its widgets.
bool IsPartOfCanvas(const Drawable& drawable) {
    if (drawable.HasOwnOrder()) return false;
    Ref<SceneObject> parent = drawable.Owner().Parent();
    for (; parent; parent = parent->Parent())
        if (auto* above = parent->Get<Drawable>(); above && above->DrawsDescendants()) return true;
    return false;
}

std::vector<int> SiblingPath(const SceneObject& object) {
    std::vector<int> place{object.SiblingIndex()};
    for (Ref<SceneObject> parent = object.Parent(); parent; parent = parent->Parent())
        place.push_back(parent->SiblingIndex());
    std::reverse(place.begin(), place.end());
    return place;
}

std::vector<Drawable*> InOrder(std::vector<Entry> entries) {
    std::stable_sort(entries.begin(), entries.end(), [](const Entry& a, const Entry& b) {
        const Drawable &x = *a.drawable, &y = *b.drawable;
        if (x.sortingLayer != y.sortingLayer) return x.sortingLayer < y.sortingLayer;
        if (x.sortingOrder != y.sortingOrder) return x.sortingOrder < y.sortingOrder;
        if (a.distance != b.distance) return a.distance > b.distance;
        return a.place < b.place;
    });
    std::vector<Drawable*> drawables;
    for (const Entry& entry : entries) drawables.push_back(entry.drawable);
    return drawables;
}

void DrawAll(const std::vector<Drawable*>& drawables, Painter& painter, const Camera* camera) {
    for (Drawable* drawable : drawables) {
        painter.Save();
        Guarded("drawing", [&] { drawable->Draw(painter, camera); });
        painter.Restore();
    }
}

}  // namespace

Vector2 Screen::Size() { return size; }
float Screen::PixelsPerUnit() { return pixelsPerUnit; }

void Screen::SetPixels(int width, int height) {
    if (width <= 0 || height <= 0) return;
    pixelsPerUnit = std::min(static_cast<float>(width) / 1080, static_cast<float>(height) / 1920);
    size = Vector2{width, height} / pixelsPerUnit;
}

bool Screen::IsWatched() { return isWatched; }
void Screen::SetWatched(bool watched) { isWatched = watched; }

std::vector<Drawable*> Screen::DrawablesInFront() {
    std::vector<Entry> entries;
    for (Drawable* drawable : Drawable::All())
        if (drawable->IsEnabledAndShown() && drawable->IsOnScreen() && !IsPartOfCanvas(*drawable))
            entries.push_back(
                {drawable, drawable->GetTransform().Position().z, SiblingPath(drawable->Owner())});
    return InOrder(std::move(entries));
}

void Screen::Draw(Painter& painter) {
    for (const Ref<Camera>& camera : Camera::ActiveWorldCameras()) Draw(painter, *camera);
    DrawAll(DrawablesInFront(), painter, nullptr);
}

void Screen::Draw(Painter& painter, const Camera& camera) {
    Camera::Aim aim(camera, painter.Size());
    painter.Rectangle({0, 0, painter.Size().x, painter.Size().y}, camera.background);
    std::vector<Entry> entries;
    for (Drawable* drawable : Drawable::All()) {
        if (!drawable->IsEnabledAndShown() || drawable->IsOnScreen() ||
            !camera.Shows(drawable->Owner().layer))
            continue;
        const Vector3 place = drawable->GetTransform().Position();
        const float distance = camera.WorldToViewport({place.x, 0, place.z}).z;
        entries.push_back({drawable, distance + drawable->depthOffset, {}});
    }
    DrawAll(InOrder(std::move(entries)), painter, &camera);
}

}  // namespace talvenor
