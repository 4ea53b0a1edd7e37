#include <gtest/gtest.h>

#include "engine/Loop.h"
#include "engine/draw/Camera.h"
#include "engine/draw/CameraShaker.h"
#include "engine/draw/Painter.h"
#include "engine/draw/ParticleBurst.h"
#include "engine/draw/Picture.h"
#include "engine/draw/Screen.h"
#include "engine/draw/Shape.h"
#include "engine/input/BoxCollider.h"
#include "engine/input/Input.h"
#include "engine/scene/Scenes.h"

namespace talvenor {
namespace {

class World : public testing::Test {
protected:
    World() {
        Loop::Reset();
        Input::Reset();
        Ref<SceneObject> object = SceneObject::Create("MainCamera");
        object->tag = "MainCamera";
        object->transform.SetPosition({0, 10, -10});
        object->transform.LookAt({0, 0, 0});
        camera = &object->Add<Camera>([](Camera& c) { c.background = {0, 0, 1}; });
    }
    ~World() override {
        Loop::Reset();
        Screen::SetWatched(false);
    }

    Ref<SceneObject> AddShape(std::string_view name, Vector3 place, Color color, float radius = 1) {
        Ref<SceneObject> object = SceneObject::Create(name);
        object->transform.SetPosition(place);
        object->Add<Shape>([&](Shape& shape) { shape.color = color, shape.radius = radius; });
        return object;
    }
    uint32_t ColorAt(Vector3 world) {
        PictureRef picture = DrawPicture(1080, 1920, [](Painter& painter) { Screen::Draw(painter); });
        Vector3 at = camera->WorldToScreen(world);
        return picture->Pixels()[(1919 - static_cast<int>(at.y)) * 1080 + static_cast<int>(at.x)] & 0xFFFFFF;
    }
    Ref<Camera> camera;
};

TEST_F(World, CameraPlacesAgreeInAllDirections) {
    EXPECT_LT(Distance(camera->WorldToScreen({0, 0, 0}), {540, 960, std::sqrt(200.f)}), 0.01f);
    EXPECT_GT(camera->WorldToScreen({1, 0, 0}).x, 540);
    EXPECT_GT(camera->WorldToScreen({0, 0, 1}).y, 960);
    for (CameraLens lens : {CameraLens::Perspective, CameraLens::Orthographic, CameraLens::Screen}) {
        camera->lens = lens;
        Vector3 point{2, 0.5f, 3}, seen = camera->WorldToScreen(point);
        EXPECT_LT(Distance(camera->ScreenToWorld(seen), point), 1e-3f) << ToString(lens);
        EXPECT_LT(Distance(camera->ViewportToWorld(camera->WorldToViewport(point)), point), 1e-3f);
        Ray ray = camera->RayThrough({seen.x, seen.y});
        Vector3 away = point - ray.origin;
        EXPECT_LT(Length(away - ray.direction * glm::dot(away, ray.direction)), 1e-2f) << ToString(lens);
    }
}

TEST_F(World, TheNearerThingCoversTheOther) {
    AddShape("near", {0, 0, 0}, {1, 0, 0});
    AddShape("far", {0, 0, 1}, {0, 1, 0});
    EXPECT_EQ(ColorAt({0, 0, 0.9f}), 0xFF0000u);
    EXPECT_EQ(ColorAt({0, 0, 1.9f}), 0x00FF00u);
    EXPECT_EQ(ColorAt({3, 0, 0}), 0x0000FFu);

    Scenes::Find("far")->Get<Shape>()->sortingOrder = 1;
    EXPECT_EQ(ColorAt({0, 0, 0.9f}), 0x00FF00u);
    camera->layers = ~1u;
    EXPECT_EQ(ColorAt({0, 0, 0}), 0x0000FFu);
}

TEST_F(World, AUnitInTheAirIsSortedByItsPlaceOnTheGround) {
    AddShape("near", {0, 0, 0}, {1, 0, 0});
    AddShape("thrown up", {0, 2, 0.5f}, {0, 1, 0}, 4);
    EXPECT_EQ(ColorAt({0, 0, 0}), 0xFF0000u);
}

TEST_F(World, EffectsOnAFigureAreDrawnInFrontOfIt) {
    const Ref<SceneObject> other = AddShape("other", {9, 0, 0}, {1, 1, 1});
    AddShape("shield", {0, 0, 0}, {1, 0, 0});
    const Ref<SceneObject> figure = AddShape("figure", {0, 0, 0}, {0, 1, 0});
    EXPECT_EQ(ColorAt({0, 0, 0}), 0x00FF00u);
    DestroyNow(other);
    EXPECT_EQ(ColorAt({0, 0, 0}), 0x00FF00u) << "the order of equals depends on a third thing";
    figure->Get<Shape>()->depthOffset = 0.05f;
    EXPECT_EQ(ColorAt({0, 0, 0}), 0xFF0000u);
}

TEST_F(World, ThePointerFindsTheNearestCollider) {
    auto box = [&](std::string_view name, Vector3 place, int layer) {
        Ref<SceneObject> object = SceneObject::Create(name);
        object->transform.SetPosition(place);
        object->transform.SetEulerAngles({0, 45, 0});
        object->layer = layer;
        object->Add<BoxCollider>([](BoxCollider& collider) { collider.center = {0, 0.5f, 0}; });
        return object;
    };
    box("far", {0, 0, 2}, 0);
    Ref<SceneObject> near = box("near", {0, 0, 0.5f}, 8);
    Vector3 at = camera->WorldToScreen({0, 0.5f, 0.5f});
    auto names = [&](uint32_t layers = ~0u) {
        std::string all;
        for (const auto& hit : BoxCollider::At({at.x, at.y}, layers)) all += hit.collider->Owner().name + " ";
        return all;
    };
    EXPECT_EQ(names(), "near ");
    at = camera->WorldToScreen({0, 1, 0.8f});
    EXPECT_EQ(names(), "near far ");
    EXPECT_EQ(names(1), "far ");
    near->SetActive(false);
    EXPECT_EQ(names(), "far ");
    EXPECT_TRUE(BoxCollider::At({10, 10}).empty());
}

struct Feeling : Component, Touchable {
    std::string felt;
    void OnTouchBegan(const Touch&) override { felt += "began "; }
    void OnTouchMoved(const Touch&) override { felt += "moved "; }
    void OnTouchEnded(const Touch&) override { felt += "ended "; }
};

TEST_F(World, ADragBelongsToTheObjectWhereItBegan) {
    Ref<SceneObject> object = SceneObject::Create("unit");
    object->Add<BoxCollider>();
    auto& feeling = object->Add<Feeling>();
    Input::FeedTouch(0, Touch::Phase::Began, {540, 960});
    Loop::Frame(0.01);
    Input::FeedTouch(0, Touch::Phase::Moved, {10, 10});
    Loop::Frame(0.01);
    Input::FeedTouch(0, Touch::Phase::Ended, {10, 10});
    Loop::Frame(0.01);
    Input::FeedTouch(0, Touch::Phase::Began, {10, 10});
    Loop::Frame(0.01);
    EXPECT_EQ(feeling.felt, "began moved ended ");
}

TEST_F(World, ParticlesLiveOnlyWhereSomebodyLooks) {
    auto& burst =
        SceneObject::Create("sparks")->Add<ParticleBurst>([](ParticleBurst& b) { b.playsAtOnce = false; });
    burst.Play();
    EXPECT_TRUE(burst.Particles().empty());
    Screen::SetWatched(true);
    burst.Play();
    EXPECT_EQ(burst.Particles().size(), 12u);
    Loop::Run(0.5);
    EXPECT_TRUE(burst.IsPlaying());
    burst.StopEmitting();
    EXPECT_TRUE(burst.IsAlive());
    Loop::Run(0.5);
    EXPECT_FALSE(burst.IsAlive());
}

TEST_F(World, AShakenCameraComesBackToItsPlace) {
    Vector3 place = camera->GetTransform().Position();
    auto& shaker = camera->Owner().Add<CameraShaker>();
    shaker.Start({.magnitude = 4, .roughness = 10, .fadeIn = 0.1f, .fadeOut = 0.3f});
    float farthest = 0;
    for (int i = 0; i < 40; ++i) {
        Loop::Frame(0.01);
        farthest = std::max(farthest, Distance(camera->GetTransform().Position(), place));
    }
    EXPECT_GT(farthest, 0.05f);
    Loop::Run(0.1);
    EXPECT_FALSE(shaker.IsShaking());
    EXPECT_TRUE(SamePlace(camera->GetTransform().Position(), place));
}

}  // namespace
}  // namespace talvenor
