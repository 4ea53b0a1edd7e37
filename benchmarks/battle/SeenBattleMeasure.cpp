#include "Measure.h"
#include "battle/SevenAgainstSeven.h"
#include "battle/board/ArenaManager.h"
#include "battle/units/CCharacter.h"
#include "battle/units/CCharacterManager.h"
#include "engine/draw/DrawList.h"
#include "engine/draw/Painter.h"
#include "engine/draw/Rasterizer.h"
#include "engine/draw/Screen.h"

using namespace talvenor;

// Measures a frame of a battle with everything that the player sees, on a machine without a graphics card.
MEASURE("battle-frame", "ms") {
    constexpr int kStage = 305, kWidth = 1080, kHeight = 1920;
    BeginBattle({.seed = 1, .signatureLevel = 30, .hasDisplay = true});
    ArenaManager::Instance()->LoadMapByCampaignStage(kStage);
    const auto nobodyFalls = [] {
        for (const Ref<CCharacter>& unit : CCharacterManager::Instance().GetAllCharacter())
            if (unit) unit->SetCurrentHp(static_cast<float>(unit->MaxHP()));
    };
    for (int frame = 0; frame < 600; ++frame) {
        nobodyFalls();
        Loop::Frame(1.0 / 60);
    }
    std::vector<uint32_t> pixels(kWidth * kHeight);
    const double seconds = measures::TimeOf([&] {
        nobodyFalls();
        Loop::Frame(1.0 / 60);
        DrawList list(kWidth, kHeight, 1);
        Painter painter(list);
        Screen::Draw(painter);
        Rasterize(list, pixels.data(), kWidth);
    });
    Loop::Reset();
    return seconds * 1000;
}
