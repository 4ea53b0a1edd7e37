#include "modes/castle_lord/UICastleLordPerkComp.h"

#include <fmt/core.h>

#include <algorithm>
#include <utility>

#include "data/Me.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "model/config/ConfigCastleLord.h"
#include "model/config/GameConfigManager.h"
#include "model/modes/Castle.h"

namespace talvenor {

DESCRIBE(UICastleLordPerkComp, MEMBERS(txtPerk), Member<&Self::btnAction, &Self::OnClickedAction>());

void UICastleLordPerkComp::LoadData(int perkId, int battlesLeft) {
    const auto* perk = GameConfigManager::ConfigCastleLordPerk->GetConfigById(perkId);
    if (!perk) return;
    const std::string what = Translate(perk->GetDescription());
    txtPerk->SetText(perk->battles < 1 ? what
                                       : fmt::format("<color=#8cefff>{} {}</color> {}",
                                                     Translate("UI_BATTLE_LEFT"), battlesLeft, what));
    SetAction("", {});
}

void UICastleLordPerkComp::LoadEmpty() {
    txtPerk->SetText(Translate("UI_EMPTY"));
    SetAction("", {});
}

void UICastleLordPerkComp::SetAction(const char* term, std::function<void()> action) {
    action_ = std::move(action);
    btnAction->Owner().SetActive(static_cast<bool>(action_));
    if (action_) btnAction->Owner().GetInChildren<Label>(true)->SetText(Translate(term));
}

void UICastleLordPerkComp::OnClickedAction() {
    if (action_) action_();
}

void UICastleLordPerkComp::ShowPerksOf(int castleId, const Ref<SceneObject>& pnlPerks, bool withTimed) {
    const auto* castle = GameConfigManager::ConfigCastleLord->GetConfigById(castleId);
    if (!castle) return;
    const int own = castle->perkList.Count();
    const auto timed = withTimed ? Me().Data.KeyCastleLord.GetListTimedPerksEquippedInThisCastle(castleId)
                                 : List<std::shared_ptr<CastleLordPerk>>();
    const int places = withTimed ? std::max(timed.Count(), castle->maxTimePerkSlot) : 0;
    Rows(pnlPerks, own + places, [&](int i, UICastleLordPerkComp& row) {
        if (i < own) return row.LoadData(castle->perkList[i], 0);
        if (i - own >= timed.Count()) return row.LoadEmpty();
        row.LoadData(timed[i - own]->perkId, timed[i - own]->battlesLeft);
    });
}

}  // namespace talvenor
