#include "events/wheel/SpinWheel.h"

#include <array>
#include <cmath>
#include <numbers>

#include "assets/SpriteResource.h"
#include "engine/core/Log.h"
#include "engine/describe/Describe.h"
#include "engine/math/Random.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Format.h"
#include "engine/text/Translate.h"
#include "engine/time/Clock.h"
#include "engine/ui/Box.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "engine/ui/Theme.h"
#include "events/Prizes.h"
#include "items/ItemDetailsComp.h"
#include "model/config/ConfigWheelOfFortune.h"
#include "model/rules/GameUtils.h"
#include "ui/GameUtilsTexts.h"

namespace talvenor {

/// The reward of a sector.
struct UIFWSpinRewardComp : Component {
    Ref<Image> imgItem;
    Ref<Label> txtQuantity, txtProgressPoint, txtSubInfo;

    void Load(const ConfigWheelOfFortuneRecord& config) {
        imgItem->SetPicture(SpriteResource::GetSpriteByItemId(config.itemId));
        txtQuantity->SetText(GameUtils::MinimizeValue(config.quantity, true));
        txtProgressPoint->SetText(config.milestone > 0 ? "+" + std::to_string(config.milestone) : "");
        const auto consumable = GameUtils::GetItemConsumableTypeById(config.itemId);
        txtSubInfo->SetText(GameUtils::GetTimeItemConsumableWithNoName(consumable));
    }
};
struct UIFWProbabilityComp : Component {
    Ref<ItemDetailsComp> imgItem;
    Ref<Label> txtItemName, txtProbability;
};
DESCRIBE(UIFWSpinRewardComp, MEMBERS(imgItem, txtQuantity, txtProgressPoint, txtSubInfo));
DESCRIBE(UIFWProbabilityComp, MEMBERS(imgItem, txtItemName, txtProbability));
DESCRIBE(WheelDisc, Extends<Graphic>(), MEMBERS(sectors));
DESCRIBE(SpinWheel, MEMBERS(animationCurves, randomTime));

constexpr float kPointerAngle = 90;  // degrees; the pointer is at the top of the wheel

static Vector2 At(float degrees, float radius) {
    const float angle = degrees * std::numbers::pi_v<float> / 180;
    return Vector2(std::cos(angle), std::sin(angle)) * radius;
}

void WheelDisc::Paint(Painter& painter, Rect area) {
    constexpr int kSteps = 8;  // straight lines for each arc
    constexpr float kRim = 38;
    const Vector2 middle = area.Center();
    const float radius = std::min(area.width, area.height) / 2,
                step = static_cast<float>(360 / std::max(sectors, 1));
    const Color ink = Theme::ColorOf("ink");
    painter.Circle(middle, radius, ink);
    painter.Circle(middle, radius - 7, Theme::ColorOf("goldLow"));
    painter.Circle(middle, radius - kRim, ink);
    // With an odd number of sectors, the last one needs a third colour, because it touches the first.
    const std::array colors{Theme::ColorOf("blue"), Theme::ColorOf("offer"), Theme::ColorOf("red")};
    const std::array lamps{Theme::ColorOf("goldTop"), Theme::ColorOf("text")};
    for (int i = 0; i < sectors; ++i) {
        std::vector<Vector2> corners{middle};
        for (int k = 0; k <= kSteps; ++k)
            corners.push_back(middle + At(kPointerAngle + step * (static_cast<float>(i) - 0.5f +
                                                                  static_cast<float>(k) / kSteps),
                                          radius - kRim - 5));
        painter.Polygon(corners, colors[sectors % 2 && i == sectors - 1 ? 2 : i % 2]);
        painter.Outline(corners, 4, ink);
    }
    for (int i = 0; i < 2 * sectors; ++i) {  // lamps on the rim
        const Vector2 lamp =
            middle + At(kPointerAngle + step * (static_cast<float>(i) + 0.5f) / 2, radius - kRim / 2 - 2);
        painter.Circle(lamp, 13, ink);
        painter.Circle(lamp, 9, lamps[i % 2]);
    }
}

// --- Spinning

void SpinWheel::Initialize(const ConfigWheelOfFortune& table) {
    Records.assign(table.Records().begin(), table.Records().end());
    spinning = false;
    if (!Records.empty()) anglePerItem = static_cast<float>(360 / static_cast<int>(Records.size()));
    ShowSectors();
}

/// Places the cells anticlockwise, beginning with the last slot. So a turn by `id` sectors brings the slot
/// `id` to the pointer.
void SpinWheel::ShowSectors() {
    if (auto* disc = Owner().Get<WheelDisc>()) disc->sectors = static_cast<int>(Records.size());
    const float radius = Owner().Get<Box>()->Width() * 0.325f;
    Rows(Ref(&Owner()), Records.size(), [&](int i, UIFWSpinRewardComp& cell) {
        const float angle = kPointerAngle + anglePerItem * static_cast<float>(i);
        cell.Load(*Records[Records.size() - 1 - i]);
        cell.Owner().Get<Box>()->SetAnchoredPosition(At(angle, radius));
        cell.Owner().transform.SetLocalEulerAngles(
            {0, 0, angle - kPointerAngle});  // turns the cell's top outwards
    });
}

void SpinWheel::Spin(int itemId, std::function<void()> onCompleteSpin) {
    maxAngle = static_cast<float>(randomTime * 360) + anglePerItem * static_cast<float>(itemId);
    Run(SpinTheWheel(static_cast<float>(randomTime), maxAngle, std::move(onCompleteSpin)));
}

void SpinWheel::ResetState() {
    StopRoutines();
    spinning = false;
    Owner().transform.SetLocalEulerAngles(Vector3(0));
}

Routine SpinWheel::SpinTheWheel(float duration, float maxAngle, std::function<void()> onCompleteSpin) {
    static Random looks(7);  // not Random::Battle(), because no battle depends on it
    spinning = true;
    const float startAngle = std::fmod(Owner().transform.EulerAngles().z + 360, 360.0f);
    const float way = maxAngle - startAngle;
    const int curve = animationCurves.empty() ? -1 : looks.Int(0, animationCurves.Count());
    LogInfo("Animation Curve No. : {}", curve);
    for (float timer = 0; timer < duration; timer += Clock::FrameTime()) {
        const float share = timer / duration;
        Owner().transform.SetEulerAngles(
            {0, 0, startAngle + way * (curve < 0 ? share : animationCurves[curve].At(share))});
        co_await NextFrame();
    }
    Owner().transform.SetLocalEulerAngles({0, 0, startAngle + way});
    spinning = false;
    if (onCompleteSpin) onCompleteSpin();
    LogInfo("done spinning");
}

// --- Probabilities

void ShowProbabilities(const Ref<SceneObject>& content, const ConfigWheelOfFortune& table) {
    Rows(content, table.Records().size(), [&](int i, UIFWProbabilityComp& row) {
        const ConfigWheelOfFortuneRecord& slot = *table.Records()[i];
        row.imgItem->SetupItem(MakeItemDetail(slot.itemId, slot.quantity));
        row.txtItemName->SetText(NameOfPrize(slot.itemId));
        row.txtProbability->SetText(WithUnit(FormatNumber(slot.normalRate), "%"));
    });
}

}  // namespace talvenor
