#include "battle/replay/ReplayGameUI.h"

#include <algorithm>

#include "battle/BattleScene.h"
#include "battle/BattleSignals.h"
#include "battle/GameManager.h"
#include "battle/replay/ReplayManager.h"
#include "engine/describe/Describe.h"
#include "engine/io/Preferences.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Templates.h"
#include "engine/text/Strings.h"
#include "engine/ui/TextInput.h"
#include "foundation/PlayerPrefKeys.h"
#include "ui/UIManager.h"

namespace talvenor {

DESCRIBE(ReplayGameUI, MEMBERS(inputReplayId, contentUI), Operation<&Self::OnClickedReplayGame>().Button(),
         Operation<&Self::OnClickedReloadScene>().Button());

SCENE(scene_replay) {
    BuildBattlefield();
    SceneObject::Copy(Resources::Load<SceneObject>("Dialogs/ReplayGameUI"));
}

void ReplayGameUI::OnClickedReplayGame() {
    const std::string name(Trim(inputReplayId->GetText()));
    if (name.empty()) return;
    const auto tellMissing = [] { ShowFloatingText("UI_REPLAY_TOO_OLD"); };
    // The name becomes a part of a URL, so only digits are allowed.
    if (!std::ranges::all_of(name, [](char c) { return c >= '0' && c <= '9'; })) return tellMissing();
    Preferences::SetInt(PlayerPrefKeys::X2Speed, 0);
    UIManager::Instance().ShowLoading();
    ReplayManager::Instance()->DownloadReplay(name, [self = Ref(this), tellMissing](bool isThere) {
        UIManager::Instance().HideLoading();
        if (!self) return;
        if (!isThere) return tellMissing();
        GameManager::instance->ReplayGame({.gameMode = GameMode::CAMPAIGN}, BattleResult::WIN);
    });
}

void ReplayGameUI::OnClickedReloadScene() { Scenes::Load(Scenes::Active()); }

}  // namespace talvenor
