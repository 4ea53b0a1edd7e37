#include "modes/dungeon/UIDungeonElixir.h"

#include <algorithm>

#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/ui/Label.h"
#include "heroes/collection/RunHeroList.h"
#include "model/battle/BattleHeroInfo.h"
#include "model/modes/DungeonMode.h"
#include "modes/ModeSignals.h"
#include "modes/dungeon/DungeonStep.h"
#include "modes/quests/PopupQuest.h"
#include "platform/GameAnalytic.h"
#include "ui/UIManager.h"
#include "ui/widgets/HeroTierComp.h"

namespace talvenor {

DESCRIBE(UIDungeonElixir, Member<&Self::heroContent>().Rows<HeroTierComp>(),
         MEMBERS(pnl_not_enough, txtElixirOwned), Operation<&Self::OnClickedConfirm>(),
         Operation<&Self::OnClickedFindMore>(), Operation<&Self::Hide>());

static int Elixirs() { return Me().Inventory.NumElixir(); }

void UIDungeonElixir::OnEnabled() {
    txtElixirOwned->SetText(std::to_string(Elixirs()));
    RunHeroList::Show(heroContent, GameMode::DUNGEON, true);
}

void UIDungeonElixir::Hide() {
    Owner().SetActive(false);
    pnl_not_enough->SetActive(false);
}

static void Report() {
    const ClientDataPlayer& me = Me();
    const auto& run = me.Data.KeyGameMode.DungeonMode;
    if (!run || !run->nextNode) return;
    int highest = 0;
    for (const auto& enemy : run->nextNode->GetListEnemies(me.Statistic.Stage))
        if (enemy) highest = std::max(highest, enemy->level);
    if (highest > 0)
        GameAnalytic::DungeonUseElixir(run->floor, run->nextNode->node, highest, me.GetHighestHeroLevel(),
                                       me.Statistic.Server, me.Statistic.Stage);
}

void UIDungeonElixir::OnClickedConfirm() {
    if (Elixirs() < 1) {
        Hide();
        return pnl_not_enough->SetActive(true);
    }
    const auto& run = Me().Data.KeyGameMode.DungeonMode;
    if (!run || !run->IsAnybodyHurt(Me())) return ShowFloatingText("UI_NOBODY_IS_HURT");
    DungeonStep::Ask(DungeonUseElixirRequest{}, [self = Ref(this)](DungeonUseElixirResponse&) {
        Messages::Send(MessageType::OnUseElixirSuccess);
        if (self) self->Hide();
        Report();
    });
}

void UIDungeonElixir::OnClickedFindMore() {
    pnl_not_enough->SetActive(false);
    OpenDialog<PopupQuest>({PopupQuest::Tab::Weekly});
}

}  // namespace talvenor
