#include "battle/hud/HUDTextManager.h"

#include <algorithm>
#include <array>
#include <cstdlib>

#include "battle/BattleSignals.h"
#include "battle/GameManager.h"
#include "battle/board/ChessManager.h"
#include "battle/hud/HPBarController.h"
#include "battle/presentation/GameCameraPosition.h"
#include "battle/units/AIController.h"
#include "battle/values/ResultDamaged.h"
#include "engine/core/Messages.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Painter.h"
#include "engine/math/Numbers.h"
#include "engine/math/Random.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Parse.h"
#include "engine/text/Translate.h"
#include "foundation/Timer.h"
#include "heroes/HeroSignals.h"

namespace talvenor {
namespace {

constexpr float kSomebody = 1.9f, kAboveBar = 0.24f, kSpeechHeight = 2.5f;  // heights in units of the world
constexpr float kLineHeight = 46, kSmallest = 28;                           // in units of the screen
constexpr Color kPhysical{1, 0.95f, 0.85f, 1}, kMagical{0.86f, 0.74f, 1, 1}, kTrueDame{1, 1, 1, 1},
    kCritical{1, 0.78f, 0.16f, 1};

/// How a kind of text looks, and how far it rises in units of the world.
struct Look {
    Color color;
    float size;
    int steps;  // for how many steps the text is shown
    float rises;
    float leavesAt;  // the share of its time after which it moves
};
const Look& LookOf(HUDTextType type) {
    // One for each HUDTextType, in the same order.
    static const std::array<Look, 9> looks{{{},
                                            {kPhysical, 34, 48, 0.1f, 0},
                                            {kCritical, 46, 60, 0.25f, 0.7f},
                                            {kMagical, 34, 48, 0.1f, 0},
                                            {kTrueDame, 38, 60, 0.25f, 0.7f},
                                            {{0.55f, 1, 0.55f, 1}, 28, 48, 0.25f, 0.7f},
                                            {{0.7f, 0.85f, 1, 1}, 28, 48, 0, 1},
                                            {{0.1f, 0.08f, 0.2f, 1}, 30, 240, 0, 1},
                                            {{1, 0.95f, 0.6f, 1}, 28, 60, 0.25f, 0}}};
    return looks[static_cast<size_t>(type)];
}

HUDTextType KindOf(DamageType type, bool critical) {
    if ((static_cast<int>(type) & static_cast<int>(DamageType::Pure)) != 0) return HUDTextType::TRUE_DAME;
    return critical ? HUDTextType::CRITICAL_DAMAGE : HUDTextType::NORMAL_DAMAGE;
}
bool IsLoss(HUDTextType type) {
    using enum HUDTextType;
    return type == NORMAL_DAMAGE || type == CRITICAL_DAMAGE || type == MAGIC_DAMAGE || type == TRUE_DAME;
}
/// Tells whether two texts are both about the HP that a unit loses, what it gains, or its status.
bool AreAlike(HUDTextType one, HUDTextType other) {
    return IsLoss(one) == IsLoss(other) && (one == HUDTextType::STATUS) == (other == HUDTextType::STATUS);
}
/// Leaves out the last three digits of long numbers, which nobody reads.
std::string Short(int64_t number) {
    return std::abs(number) < 10'000 ? std::to_string(number) : std::to_string(number / 1000) + "K";
}
Color ColorOf(DamageType type) {
    return type == DamageType::Physical ? kPhysical : type == DamageType::Magical ? kMagical : kTrueDame;
}

}  // namespace

void HUDTextManager::OnCreated() {
    instance = this;
    Messages::Listen<&HUDTextManager::DespawnAll>(MessageType::OnShowPopupSetupTeam,
                                                  MessageType::OnPreparePhase, MessageType::OnStartReplay,
                                                  MessageType::OnResetGame, this);
}
void HUDTextManager::OnEnabled() { Timer::Follow<&HUDTextManager::DoUpdate>(this); }
void HUDTextManager::OnDisabled() { Timer::Leave<&HUDTextManager::DoUpdate>(this); }

void HUDTextManager::ShowStatus(std::string_view term, CCharacter& unit) {
    if (instance && (unit.IsAlive() || unit.IsGhosted()))
        SpawnHUDText(HUDTextType::STATUS, Translate(term), unit.Position());
}

void HUDTextManager::SpawnHUDText(HUDTextType type, std::string_view text, Vector3 position) {
    if (type < HUDTextType::NORMAL_DAMAGE || type > HUDTextType::STATUS) return;
    const Look& look = LookOf(type);
    Add({.type = type,
         .text = std::string(text),
         .position = position,
         .color = look.color,
         .size = look.size});
}

void HUDTextManager::SpawnHUD(const ResultDamaged& result, Vector3 position) {
    if (!instance) return;
    if (result.Status == EResultDamaged::Block)
        return SpawnHUDText(HUDTextType::STATUS, Translate("UI_BLOCKED"), position);
    if (result.Damaged > 0)
        SpawnHudSkillDamaged(result.type, std::to_string(TruncToInt(result.Damaged)), position,
                             result.IsCritical);
}

void HUDTextManager::SpawnDamaged(DamageType type, std::string_view text, Vector3 position, bool critical) {
    SpawnDamage(type, text, position, critical, 1);
}

void HUDTextManager::SpawnDamage(DamageType type, std::string_view text, Vector3 position, bool critical,
                                 float size) {
    const HUDTextType kind = KindOf(type, critical);
    Add({.type = kind,
         .text = std::string(text),
         .position = position,
         .color = kind == HUDTextType::CRITICAL_DAMAGE ? kCritical : ColorOf(type),
         .size = LookOf(kind).size * size});
}

void HUDTextManager::SpawnHudSkillDamaged(DamageType type, std::string_view text, Vector3 position,
                                          bool critical) {
    static Random seen;  // only for looks: it must not use up random numbers of the battle
    constexpr float kSizes[] = {1, 1.1f, 1.2f};  // only a few, because each size is rendered anew
    SpawnDamage(type, text, position, critical, kSizes[seen.Int(0, 3)]);
}

void HUDTextManager::SpawnConversation(std::string_view term, const Ref<SceneObject>& targetAnchor) {
    if (!instance || !targetAnchor) return;
    const Look& look = LookOf(HUDTextType::CONVERSATION);
    instance->texts_.push_front({.type = HUDTextType::CONVERSATION,
                                 .text = Translate(term),
                                 .position = targetAnchor->transform.Position(),
                                 .color = look.color,
                                 .size = look.size,
                                 .anchor = targetAnchor});
}

static Ref<AIController> UnitAt(Vector3 place) {
    constexpr float kThere = 0.5f;
    const GameManager* game = GameManager::instance.Get();
    if (!game || !game->heroesManager) return nullptr;
    const ChessManager& roster = *game->heroesManager;
    for (const Ref<AIController>& unit : game->isReplay ? roster.listHeroOnBoard : roster.listUnitOnBoard)
        if (unit && unit->Owner().IsShown() && unit->hudController &&
            Distance(unit->Character()->Position(), place) < kThere)
            return unit;
    return nullptr;
}

/// Adds a text. It takes the place of an earlier one of the same kind over the unit. A repeated status just
/// stays longer, and numbers add up.
void HUDTextManager::Add(Rising text) {
    if (!instance) return;
    std::deque<Rising>& texts = instance->texts_;
    constexpr float kSameUnit = 0.9f;  // texts that are nearer than this belong to the same unit
    constexpr int kLongest = 100;      // steps; then the next number begins
    constexpr float kSmall = 0.02f;    // of the unit's HP
    const bool isLoss = IsLoss(text.type);
    const Ref<AIController> unit = UnitAt(text.position);
    if (unit) text.anchor = &unit->Character()->Owner(), text.bar = unit->hudController;
    if (text.type != HUDTextType::STATUS) text.sum = Parse<int64_t>(text.text).value_or(0);
    const auto other = std::ranges::find_if(texts, [&](const Rising& shown) {
        return shown.type != HUDTextType::CONVERSATION && AreAlike(shown.type, text.type) &&
               Distance(shown.position, text.position) < kSameUnit;
    });
    if (other != texts.end()) {
        if (text.type == HUDTextType::STATUS && other->text == text.text) return void(other->age = 0);
        const bool isSameKind = isLoss || other->type == text.type;
        const bool haveSameSign = (text.sum > 0 && other->sum > 0) || (text.sum < 0 && other->sum < 0);
        if (haveSameSign && isSameKind && other->began < kLongest) {
            text.sum += other->sum, text.began = other->began;
            if (other->size > text.size)
                text.type = other->type, text.color = other->color, text.size = other->size;
        }
        text.higher = other->higher;
    }
    if (text.sum != 0) text.text = (text.type == HUDTextType::HEAL ? "+" : "") + Short(text.sum);
    text.isSmall = unit && isLoss && std::abs(text.sum) < kSmall * unit->Character()->MaxHP();
    if (other != texts.end())
        *other = std::move(text);
    else
        texts.push_back(std::move(text));
}

void HUDTextManager::DoUpdate(float) {
    for (Rising& text : texts_) {
        ++text.age, ++text.began;
        if (text.anchor) text.position = text.anchor->transform.Position();
    }
    std::erase_if(texts_, [](const Rising& text) {
        return text.age >= LookOf(text.type).steps ||
               (text.type == HUDTextType::CONVERSATION && (!text.anchor || !text.anchor->IsShown()));
    });
}

void HUDTextManager::Draw(Painter& painter, const Camera*) {
    const Ref<Camera> camera = Camera::Main();
    if (!camera) return;
    const auto* view = camera->Owner().Get<GameCameraPosition>();
    const float top = painter.Size().y * (view ? view->RoomBetweenPanels().high : 1);
    Rect spoken{};  // the bubble. It is drawn first, and numbers below it are left out.
    taken_.clear();
    for (Rising& text : texts_) {
        const bool isSpoken = text.type == HUDTextType::CONVERSATION;
        const auto spot = ScreenPoint::Of(text.position, camera.Get());
        if (!spot) continue;
        const Look& look = LookOf(text.type);
        const float share = static_cast<float>(text.age) / static_cast<float>(look.steps);
        const float moved = std::max(0.0f, share - look.leavesAt) / (1.001f - look.leavesAt);
        const float height = isSpoken ? kSpeechHeight : (text.bar ? text.bar->Top() : kSomebody) + kAboveBar;
        const float above = height + look.rises * moved;
        Vector2 place = spot->place + Vector2{0, above * spot->scale};
        TextStyle style{.size = text.isSmall ? kSmallest : text.size, .color = text.color, .bold = true};
        style.color.a = std::min(1.0f, (1 - share) * 3);
        if (isSpoken) {
            constexpr float kIcons = 176;     // room for the menu's icons
            constexpr float kLand = 450;      // room below the menu's land, above the middle of the screen
            constexpr Vector2 kTail{36, 20};  // of the bubble; it points to the speaker
            const Vector2 room = MeasureText(text.text, style, 360) + Vector2{36, 24};
            const float left = std::clamp(place.x - room.x / 2, kIcons, painter.Size().x - kIcons - room.x);
            const float low = std::min(place.y, painter.Size().y / 2 + kLand - room.y);
            spoken = {left, low + kTail.y, room.x, room.y};
            const Color white{1, 1, 1, 0.95f * style.color.a};
            const float tip = std::clamp(place.x, left + kTail.x, left + room.x - kTail.x);
            painter.RoundRectangle(spoken, 20, white);
            painter.Polygon(
                std::array<Vector2, 3>{
                    {{tip - kTail.x / 2, spoken.y}, {tip, low}, {tip + kTail.x / 2, spoken.y}}},
                white);
            painter.Text(text.text, spoken.Grown(-12), style);
        } else if (!spoken.Grown(kLineHeight).Contains(place)) {
            // Texts make room for each other: the later one moves up.
            constexpr float kMoves = 0.2f;  // of the way in each frame
            const Vector2 size = MeasureText(text.text, style) * Vector2{1, 0.8f};
            place.y = std::min(place.y, top - 0.72f * style.size);  // large bosses reach up to the panels
            Rect room{place.x - size.x / 2, place.y, size.x, size.y};
            for (const Rect& other : taken_)
                if (!room.Common(other).IsEmpty()) room.y = other.Top();
            taken_.push_back(room);
            text.higher += (room.y - place.y - text.higher) * (text.higher < 0 ? 1 : kMoves);
            place.y += text.higher;
            // A critical hit is larger at first.
            constexpr float kLands = 0.15f, kBang = 0.6f;
            const bool isLoud = text.type == HUDTextType::CRITICAL_DAMAGE && !text.isSmall;
            const float larger = isLoud ? 1 + kBang * std::max(0.0f, 1 - share / kLands) : 1;
            style.outline = {kInk.r, kInk.g, kInk.b, style.color.a};
            // Centres the text so that its lower edge stays in place, whatever its size.
            const float middle = 0.36f * style.size;
            if (larger == 1) {
                painter.Text(text.text, {place.x - 200, place.y + middle - 50, 400, 100}, style);
                continue;
            }
            painter.Save();
            painter.Place(Matrix::Of(place, 0, Vector2(larger)));
            painter.Text(text.text, {-200, middle - 50, 400, 100}, style);
            painter.Restore();
        }
    }
}

}  // namespace talvenor
