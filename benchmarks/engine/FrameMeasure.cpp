#include <algorithm>
#include <cmath>
#include <string>
#include <vector>

#include "Measure.h"
#include "engine/Loop.h"
#include "engine/draw/Camera.h"
#include "engine/draw/DrawList.h"
#include "engine/draw/FlatFigure.h"
#include "engine/draw/Painter.h"
#include "engine/draw/Picture.h"
#include "engine/draw/Rasterizer.h"
#include "engine/draw/Screen.h"
#include "engine/draw/Shape.h"
#include "engine/scene/Animator.h"
#include "engine/scene/SceneObject.h"
#include "engine/time/Clock.h"
#include "engine/ui/Box.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace talvenor {
namespace {

// A disc that gets clearer towards its border, as icons are: neither plain nor opaque.
PictureRef Icon(int size) {
    std::vector<Picture::Pixel> pixels;
    for (int y = 0; y < size; ++y)
        for (int x = 0; x < size; ++x) {
            float away = std::hypot(x - size / 2.f, y - size / 2.f) / (size / 2.f);
            auto alpha = static_cast<uint32_t>(255 * std::clamp(2 - 2 * away, 0.f, 1.f));
            pixels.push_back(alpha << 24 | (alpha / 2) << 16 | alpha / 3);
        }
    return std::make_shared<Picture>("icon", size, size, std::move(pixels));
}

struct Bars : Drawable {
    std::vector<Ref<SceneObject>> figures;

    bool IsOnScreen() const override { return true; }
    void Draw(Painter& painter, const Camera*) override {
        for (const auto& figure : figures) {
            Vector3 at = Camera::Main()->WorldToScreen(figure->transform.Position() + Vector3{0, 2.2f, 0});
            float life = 0.5f + 0.5f * std::sin(Clock::Time() + at.x);
            painter.RoundRectangle({at.x - 52, at.y, 104, 16}, 4, {0, 0, 0, 0.7f});
            painter.Rectangle({at.x - 50, at.y + 2, 100 * life, 12}, {0.3f, 0.9f, 0.3f});
        }
    }
};

// Adds panels with a caption, icons, and numbers that change, a third of each.
std::vector<Label*> AddWidgets() {
    std::vector<Label*> numbers;
    PictureRef icon = Icon(128);
    Ref<SceneObject> canvas = SceneObject::Create("canvas");
    canvas->Add<Canvas>();
    for (int i = 0; i < 100; ++i) {
        Ref<SceneObject> widget = SceneObject::Create("widget", canvas);
        if (i % 3 == 2) {
            numbers.push_back(&widget->Add<Label>());
        } else {
            auto& image = widget->Add<Image>();
            if (i % 3 == 1) image.SetPicture(icon);
            if (i % 3 == 0) {
                image.SetColor({0.3f, 0.4f, 0.8f});
                image.SetRadius(16);
                auto& caption = SceneObject::Create("caption", widget)->Add<Label>();
                caption.SetText("Button");
                caption.SetFontSize(26);
                caption.SetOutline({0, 0, 0, 1});
                caption.GetBox().Stretch();
            }
        }
        int row = i / 10;
        widget->Get<Box>()->Attach({0, 0}, {i % 10 * 106 + 12, row * 100 + (row < 5 ? 12 : 900)}, {100, 90});
    }
    return numbers;
}

}  // namespace

MEASURE("frame", "ms") {
    Loop::Reset();
    Ref<SceneObject> camera = SceneObject::Create("MainCamera");
    camera->transform.SetPosition({6.5f, 17, -11});
    camera->transform.LookAt({6.5f, 0, 4.5f});
    camera->Add<Camera>([](Camera& c) { c.fieldOfView = 55, c.background = {0.2f, 0.3f, 0.25f}; });
    auto& bars = SceneObject::Create("bars")->Add<Bars>();
    std::vector<Label*> numbers = AddWidgets();
    for (int i = 0; i < 42; ++i) {
        Ref<SceneObject> cell = SceneObject::Create("cell");
        float x = i % 7 * 2.f + i / 7 % 2, z = i / 7 * 1.732f;
        cell->transform.SetPosition({x, 0, z});
        cell->Add<Shape>([](Shape& shape) {
            shape.radius = 1.1f, shape.sortingOrder = -1;
            shape.color = {0.4f, 0.5f, 0.4f, 0.8f}, shape.outline = {1, 1, 1, 0.5f};
        });
        if (i % 3) continue;
        Ref<SceneObject> hero = SceneObject::Create("hero");
        hero->transform.SetPosition({x, 0, z});
        hero->Add<Animator>().SetBool("IsMoving", true);
        hero->Add<FlatFigure>([&](FlatFigure& figure) { figure.title = "Hero " + std::to_string(i); });
        bars.figures.push_back(hero);
    }
    std::vector<uint32_t> pixels(1080 * 1920);
    double seconds = measures::TimeOf([&] {
        for (size_t i = 0; i < numbers.size(); ++i)
            numbers[i]->SetText(std::to_string(static_cast<int>(Clock::Time() * 10) % 100 + i));
        Loop::Frame(1.0 / 60);
        DrawList list(1080, 1920, 1);
        Painter painter(list);
        Screen::Draw(painter);
        Rasterize(list, pixels.data(), 1080);
    });
    Loop::Reset();
    return seconds * 1000;
}

// Measures what a hundred widgets cost in a frame in which none of them changes, without painting them.
MEASURE("widgets", "us") {
    Loop::Reset();
    Canvas* canvas = AddWidgets().front()->Owner().GetInParents<Canvas>();
    Loop::Frame(1.0 / 60);
    DrawList list(1080, 1920, 1);
    double seconds = measures::TimeOf([&] {
        Painter painter(list);
        painter.Clip({-2, -2, 1, 1});
        canvas->Draw(painter, nullptr);
    });
    Loop::Reset();
    return seconds * 1e6;
}

}  // namespace talvenor
