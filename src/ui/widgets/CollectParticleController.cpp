#include "ui/widgets/CollectParticleController.h"

#include <cmath>

#include "engine/describe/Describe.h"
#include "engine/draw/Screen.h"
#include "engine/scene/Scenes.h"
#include "engine/time/Clock.h"
#include "engine/time/Tween.h"
#include "engine/ui/Box.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"

namespace talvenor {
namespace {

constexpr int kAboveDialogs = 15;
constexpr int kBurstAmount = 5;
constexpr float kBurstRate = 0.1f;      // seconds between bursts
constexpr float kFlightSeconds = 0.7f;  // of the slowest
constexpr float kSize = 56, kScatter = 200;

/// Returns the middle of a widget on the screen.
Vector2 MiddleOf(const Box& box) { return box.ToScreen() * box.Area().Center(); }

}  // namespace

int CollectParticleController::CountOf(int amount) {
    if (amount < 2) return std::max(amount, 0);
    return amount <= 200 ? 5 : amount <= 10'000 ? 10 : 20;
}

void CollectParticleController::Play(std::shared_ptr<const Picture> picture, const Ref<SceneObject>& from,
                                     const Ref<SceneObject>& to, int amount,
                                     std::function<void()> OnCollideTarget) {
    CollectParticleController* flight = picture && amount > 0 ? Begin(from, to) : nullptr;
    if (!flight) return;
    flight->OnCollideTarget_ = std::move(OnCollideTarget);
    flight->Launch(picture, CountOf(amount));
}

void CollectParticleController::PlayCopy(const Ref<SceneObject>& from, const Ref<SceneObject>& to) {
    CollectParticleController* flight = Begin(from, to);
    if (!flight) return;
    const Vector2 size = from->Get<Box>()->Size();
    const Ref<SceneObject> copy = SceneObject::Copy(from, &flight->Owner());
    copy->Get<Box>()->Attach({0.5f, 0.5f}, {0, 0}, size);
    copy->SetActive(false);
    flight->particles_.push_back({.object = copy, .duration = kFlightSeconds, .scaleAtEnd = 0.5f});
}

bool CollectParticleController::IsFlying() {
    return static_cast<bool>(Scenes::Find<CollectParticleController>());
}

CollectParticleController* CollectParticleController::Begin(const Ref<SceneObject>& from,
                                                            const Ref<SceneObject>& to) {
    Box* start = from ? from->Get<Box>() : nullptr;
    Box* end = to ? to->Get<Box>() : nullptr;
    if (!start || !end || !Screen::IsWatched()) return nullptr;
    const Ref<SceneObject> screen = SceneObject::Create("Collected");
    screen->Add<Canvas>([](Canvas& canvas) { canvas.sortingOrder = kAboveDialogs; });
    screen->Add<GroupAlpha>().takesTouches = false;
    auto& flight = screen->Add<CollectParticleController>();
    flight.start_ = MiddleOf(*start);
    flight.end_ = MiddleOf(*end);
    flight.target_ = to;
    return &flight;
}

void CollectParticleController::Launch(const std::shared_ptr<const Picture>& picture, int count) {
    random_.Seed(static_cast<uint64_t>(Clock::UnscaledTime() * 1000));
    for (int i = 0; i < count; ++i) {
        const int burst = i / kBurstAmount;
        Particle particle{.object = SceneObject::Create("Picture", &Owner()),
                          .scatter = random_.InUnitCircle() * kScatter,
                          .age = -kBurstRate * static_cast<float>(burst),
                          .duration = random_.Float(0.7f, 1) * kFlightSeconds};
        particle.object->Add<Box>().SetSizeDelta({kSize, kSize});
        auto& image = particle.object->Add<Image>();
        image.SetPicture(picture);
        image.SetKeepsShape(true);
        particle.object->SetActive(false);
        particles_.push_back(std::move(particle));
    }
}

void CollectParticleController::OnFrame() {
    const Box& screen = *Owner().Get<Box>();
    const float frame = Clock::UnscaledFrameTime();
    for (Particle& particle : particles_) {
        if (!particle.object) continue;
        particle.age += frame;
        if (particle.age < 0) continue;
        const float share = particle.age / particle.duration;
        if (share >= 1) {
            DestroyNow(particle.object);
            if (OnCollideTarget_) OnCollideTarget_();
            if (!target_) continue;
            Tween::CompleteAll(target_);  // or else it would grow with each hit
            Tween::PunchScale(target_, Vector3(0.15f), 0.15f).Unscaled();
            continue;
        }
        // Scatters at first, then flies straight to the target.
        const Vector2 way = start_ + (end_ - start_) * (share * share);
        const Vector2 place = way + particle.scatter * std::sin(share * 3.14159f);
        particle.object->transform.SetLocalPosition({screen.FromScreen(place), 0});
        particle.object->transform.SetLocalScale(Vector3(1 + (particle.scaleAtEnd - 1) * share));
        particle.object->SetActive(true);
    }
    std::erase_if(particles_, [](const Particle& particle) { return !particle.object; });
    if (particles_.empty()) Destroy(&Owner());
}

}  // namespace talvenor
