// Moves the heroes to the next chapter. They leave through the portal, the world map opens, and they come in
// again on the other side. Nothing may stop them, because the menu waits until they have arrived.

#include <algorithm>

#include "battle/board/ArenaManager.h"
#include "battle/hud/HUDTextManager.h"
#include "battle/presentation/EffectManager.h"
#include "engine/core/Messages.h"
#include "engine/time/Routine.h"
#include "foundation/POOL.h"
#include "modes/ModeSignals.h"
#include "modes/campaign/IdleBattleManager.h"
#include "modes/campaign/PopupWorldMap.h"
#include "ui/UIDialogManager.h"
#include "ui/UIManager.h"

namespace talvenor {

constexpr float kWalkTimeout = 8, kPollInterval = 0.1f;  // seconds

void IdleBattleManager::OnBeginChangeNextChapter() {
    flagChangingChapter_ = true;
    ClearEnemies();
    // Speech bubbles stay below the top of the menu, so near the portal they would cover the speaker.
    if (const auto texts = HUDTextManager::instance) texts->DespawnAll();
    Run(WalkOut());
}

Routine IdleBattleManager::WalkOut() {
    constexpr float kUntilTheyGo = 1;
    const Vector3 portal = ArenaManager::Instance()->portalPoint->transform.Position();
    for (const Ref<IdleHeroBehaviour>& hero : listPlayer) {
        hero->Owner().SetActive(true);
        hero->MoveToPosition(portal, kUntilTheyGo, [hero] {
            EffectManager::Show(POOL::FXTEAMSETUP_SELECTHERO, hero->GetTransform().Position(), 2);
            hero->Owner().SetActive(false);
        });
    }
    const auto isSeen = [](const Ref<IdleHeroBehaviour>& hero) { return hero->Owner().IsActive(); };
    for (float waited = 0; waited < kWalkTimeout && std::ranges::any_of(listPlayer, isSeen);
         waited += kPollInterval)
        co_await Seconds(kPollInterval);
    for (const Ref<IdleHeroBehaviour>& hero : listPlayer) hero->Owner().SetActive(false);
    OpenDialog<PopupWorldMap>({.isChangingChapter = true});
    if (!UIDialogManager::Instance().IsDialogActivating(UIDialogName::PopupWorldMap))
        Messages::Send(MessageType::OnHeroesMovedToPortalChapter);  // usually sent when the map closes
}

void IdleBattleManager::OnHeroesMovedToPortalChapter() {
    const Vector3 entrance = ArenaManager::Instance()->enterPoint->transform.Position();
    for (const Ref<IdleHeroBehaviour>& hero : listPlayer) hero->PutOn(entrance);
}

void IdleBattleManager::OnCompletedLoadNewMap() {
    if (flagChangingChapter_) Run(WalkIn());
}

Routine IdleBattleManager::WalkIn() {
    constexpr float kOneByOne = 0.25f, kUntilHeGoes = 0.1f;
    for (const Ref<IdleHeroBehaviour>& hero : listPlayer) {
        hero->Owner().SetActive(true);
        hero->MoveToPosition(hero->holdPosition, kUntilHeGoes, [hero] { hero->RunUpdate = true; });
        co_await Seconds(kOneByOne);
    }
    const auto isWalking = [](const Ref<IdleHeroBehaviour>& hero) { return !hero->RunUpdate; };
    for (float waited = 0; waited < kWalkTimeout && std::ranges::any_of(listPlayer, isWalking);
         waited += kPollInterval)
        co_await Seconds(kPollInterval);
    for (const Ref<IdleHeroBehaviour>& hero : listPlayer) {
        hero->PutOn(hero->holdPosition);
        hero->RunUpdate = true;
    }
    flagChangingChapter_ = false;
    Messages::Send(MessageType::OnCompletedChangeNextChapter);
}

}  // namespace talvenor
