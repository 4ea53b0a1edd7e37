#include "battle/presentation/BattleHud.h"

#include <algorithm>
#include <cmath>

#include "battle/GameManager.h"
#include "battle/board/ChessManager.h"
#include "battle/presentation/StateLooks.h"
#include "battle/services/ShieldManager.h"
#include "battle/units/AIController.h"
#include "battle/values/ResultDamaged.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Painter.h"
#include "engine/math/Numbers.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Translate.h"
#include "engine/time/Clock.h"

namespace talvenor {
namespace {

constexpr float kAboveHead = 2.05f;  // on the screen: figures stand upright there
constexpr float kRises = 0.9f;       // seconds

constexpr Color kMine{0.35f, 0.85f, 0.35f, 1}, kTheirs{0.9f, 0.3f, 0.25f, 1}, kFury{0.95f, 0.8f, 0.25f, 1},
    kShield{0.85f, 0.93f, 1, 1}, kLost{0.95f, 0.65f, 0.4f, 0.7f}, kBack{0.05f, 0.05f, 0.08f, 0.75f};

}  // namespace

void UnitBar::Init(const Ref<BaseCharacter>& unit, const std::shared_ptr<ShieldComp>& shields) {
    unit_ = unit;
    shields_ = shields;
    isShown_ = canUpdate = true;
}

void UnitBar::Paint(Painter& painter, const Camera& camera) const {
    if (!isShown_ || !unit_ || unit_->IsDied() || !unit_->Owner().IsShown()) return;
    const auto spot = StateLooks::SpotOf(*unit_, &camera);
    if (!spot) return;
    const float width = 1.1f * spot->scale, height = 0.13f * spot->scale;
    const Rect bar{spot->place.x - width / 2, spot->place.y + kAboveHead * spot->scale, width, height};
    const float shield = shields_ ? shields_->Total() : 0;
    const float whole = shield + std::max(1.0f, static_cast<float>(unit_->MaxHP()));
    const float hp = std::clamp(unit_->CurrentHp() / whole, 0.0f, 1.0f) * width;
    const float guarded = std::min(shield / whole * width, width - hp);
    const float fury =
        std::clamp(unit_->Fury() / std::max(1.0f, static_cast<float>(unit_->MaxFury())), 0.0f, 1.0f);
    painter.Rectangle({bar.x - 2, bar.y - height * 0.6f - 2, width + 4, height * 1.6f + 4}, kBack);
    painter.Rectangle({bar.x, bar.y, hp, height}, unit_->IsPlayerUnit() ? kMine : kTheirs);
    if (guarded > 0) painter.Rectangle({bar.x + hp, bar.y, guarded, height}, kShield);
    const float lost =
        std::min(Recoverable * static_cast<float>(unit_->MaxHP()) / whole * width, width - hp - guarded);
    if (lost > 0) painter.Rectangle({bar.x + hp + guarded, bar.y, lost, height}, kLost);
    painter.Rectangle({bar.x, bar.y - height * 0.6f, fury * width, height * 0.45f}, kFury);
    StateLooks::PaintSigns(painter, *unit_, {bar.x + width / 2, bar.y + height * 1.4f}, spot->scale);
}

void BattleHud::CreateHPBar(const Ref<BaseController>& unit) {
    if (!unit->hudController) {
        unit->hudController = &unit->Owner().GetOrAdd<UnitBar>();
        SceneObject::Create("States", &unit->Owner())->Add<StateLooks>([&](StateLooks& looks) {
            looks.unit = unit->Character();
        });
    }
    unit->hudController->Init(unit->Character(), ShieldManager::Instance().Comp(unit->Character()));
}

void RisingTexts::Add(std::string_view text, Vector3 position, Color color, float size, bool isWord) {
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

void RisingTexts::SpawnHUDText(HUDTextType type, std::string_view text, Vector3 position) {
    switch (type) {
        case HUDTextType::HEAL:
            return Add("+" + std::string(text), position, {0.5f, 1, 0.5f, 1}, 30);
        case HUDTextType::ABSORB:
            return Add(text, position, {0.7f, 0.85f, 1, 1}, 30);
        case HUDTextType::STATUS:
            return Add(text, position, {1, 0.95f, 0.6f, 1}, 30, true);
        default:
            return Add(text, position, {1, 1, 1, 1}, 30);
    }
}

void RisingTexts::SpawnHUD(const ResultDamaged& result, Vector3 position) {
    if (result.Status == EResultDamaged::Block)
        return SpawnHUDText(HUDTextType::STATUS, Translate("UI_BLOCKED"), position);
    if (result.Damaged > 0)
        SpawnDamaged(result.type, std::to_string(TruncToInt(result.Damaged)), position, result.IsCritical);
}

void RisingTexts::SpawnDamaged(DamageType type, std::string_view text, Vector3 position, bool critical) {
    const Color color = type == DamageType::Magical ? Color{0.8f, 0.6f, 1, 1}
                        : type == DamageType::Pure  ? Color{1, 1, 1, 1}
                                                    : Color{1, 0.75f, 0.45f, 1};
    Add(text, position, critical ? Color{1, 0.3f, 0.2f, 1} : color, critical ? 44.0f : 32.0f);
}

void RisingTexts::OnFrame() {
    for (Rising& text : texts_) text.age += Clock::FrameTime();
    while (!texts_.empty() && texts_.front().age > kRises) texts_.pop_front();
}

void RisingTexts::Paint(Painter& painter, const Camera& camera) const {
    for (const Rising& text : texts_) {
        const float share = text.age / kRises;
        const auto spot = Spot::Of(text.position, &camera);
        if (!spot) continue;
        const Vector2 place =
            spot->place + (text.offset + Vector2{0, kAboveHead + 0.45f + share * 0.9f}) * spot->scale;
        Color color = text.color;
        color.a = 1 - share * share;
        painter.Text(text.text, {place.x - 200, place.y - 30, 400, 60},
                     {.size = text.size, .color = color, .bold = true, .outline = {0, 0, 0, color.a * 0.8f}});
    }
}

void HudPainter::Draw(Painter& painter, const Camera*) {
    const Ref<Camera> camera = Camera::Main();
    if (!camera || !GameManager::instance) return;
    for (const Ref<AIController>& unit : GameManager::instance->heroesManager->listHeroOnBoard)
        if (unit)
            if (auto* bar = dynamic_cast<UnitBar*>(unit->hudController.Get())) bar->Paint(painter, *camera);
    if (auto* texts = dynamic_cast<RisingTexts*>(HUDTextManager::instance.Get()))
        texts->Paint(painter, *camera);
}

}  // namespace talvenor
