#include "battle/hud/HUDTextManager.h"

#include <algorithm>

#include "battle/values/ResultDamaged.h"
#include "engine/core/Messages.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Painter.h"
#include "engine/math/Numbers.h"
#include "engine/text/Translate.h"
#include "engine/time/Clock.h"
#include "foundation/MessageType.h"

namespace talvenor {
namespace {

constexpr float kAboveHead = 2.5f;  // on the screen: figures stand upright there
constexpr float kRises = 0.9f;      // seconds
constexpr std::string_view kEnds[] = {MessageType::OnShowPopupSetupTeam, MessageType::OnPreparePhase,
                                      MessageType::OnStartReplay};

}  // namespace

void HUDTextManager::OnCreated() {
    instance = this;
    for (std::string_view name : kEnds) Messages::Listen<&HUDTextManager::DespawnAll>(name, this);
}
void HUDTextManager::OnDestroyed() {
    for (std::string_view name : kEnds) Messages::StopListening<&HUDTextManager::DespawnAll>(name, this);
}

void HUDTextManager::ShowStatus(std::string_view term, Vector3 position) {
    if (instance) instance->SpawnHUDText(HUDTextType::STATUS, Translate(term), position);
}

void HUDTextManager::Add(std::string_view text, Vector3 position, Color color, float size, bool isWord) {
    constexpr size_t kMost = 60;
    if (texts_.size() >= kMost) texts_.pop_front();
    // Numbers of one moment stand beside each other, words above them.
    const auto count = std::ranges::count_if(texts_, [&](const Rising& other) {
        return other.age < kRises / 3 && Distance(other.position, position) < 0.5f;
    });
    constexpr float kSides[] = {0, 0.8f, -0.8f};
    const Vector2 offset = isWord ? Vector2{0, 0.5f} : Vector2{kSides[count % 3], 0};
    texts_.push_back({std::string(text), position, color, size, offset});
}

void HUDTextManager::SpawnHUDText(HUDTextType type, std::string_view text, Vector3 position) {
    switch (type) {
        case HUDTextType::HEAL:
            // Replays tell what a unit has lost: less than nothing.
            return Add((text.starts_with('-') ? "" : "+") + std::string(text), position, {0.5f, 1, 0.5f, 1},
                       30);
        case HUDTextType::ABSORB:
            return Add(text, position, {0.7f, 0.85f, 1, 1}, 30);
        case HUDTextType::STATUS:
            return Add(text, position, {1, 0.95f, 0.6f, 1}, 30, true);
        default:
            return Add(text, position, {1, 1, 1, 1}, 30);
    }
}

void HUDTextManager::SpawnHUD(const ResultDamaged& result, Vector3 position) {
    if (result.Status == EResultDamaged::Block)
        return SpawnHUDText(HUDTextType::STATUS, Translate("UI_BLOCKED"), position);
    if (result.Damaged > 0)
        SpawnDamaged(result.type, std::to_string(TruncToInt(result.Damaged)), position, result.IsCritical);
}

void HUDTextManager::SpawnDamaged(DamageType type, std::string_view text, Vector3 position, bool critical) {
    const Color color = type == DamageType::Magical ? Color{0.8f, 0.6f, 1, 1}
                        : type == DamageType::Pure  ? Color{1, 1, 1, 1}
                                                    : Color{1, 0.75f, 0.45f, 1};
    Add(text, position, critical ? Color{1, 0.3f, 0.2f, 1} : color, critical ? 44.0f : 32.0f);
}

void HUDTextManager::OnFrame() {
    for (Rising& text : texts_) text.age += Clock::FrameTime();
    while (!texts_.empty() && texts_.front().age > kRises) texts_.pop_front();
}

void HUDTextManager::Draw(Painter& painter, const Camera*) {
    const Ref<Camera> camera = Camera::Main();
    if (!camera) return;
    for (const Rising& text : texts_) {
        const float share = text.age / kRises;
        const auto spot = Spot::Of(text.position, camera.Get());
        if (!spot) continue;
        const Vector2 place =
            spot->place + (text.offset + Vector2{0, kAboveHead + share * 0.9f}) * spot->scale;
        Color color = text.color;
        color.a = 1 - share * share;
        painter.Text(text.text, {place.x - 200, place.y - 30, 400, 60},
                     {.size = text.size, .color = color, .bold = true, .outline = {0, 0, 0, color.a * 0.8f}});
    }
}

}  // namespace talvenor
