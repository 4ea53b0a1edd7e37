#include "modes/castle_lord/UIPanelPerkManage.h"

#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/ui/Rows.h"
#include "model/modes/Castle.h"
#include "model/net/messages/CastleLordMessages.h"
#include "modes/castle_lord/UICastleLordPerkComp.h"

namespace talvenor {

DESCRIBE(UIPanelPerkManage, Extends<CastlePanel>(),
         Member<&Self::pnlInstalledPerks>().Rows<UICastleLordPerkComp>(),
         Member<&Self::pnlAvailablePerks>().Rows<UICastleLordPerkComp>());

void UIPanelPerkManage::LoadComponents(int castleId) {
    castleId_ = castleId;
    const auto show = [this](const auto& perks, const Ref<SceneObject>& list, bool isInstalled) {
        Rows(list, perks.size(), [&](int i, UICastleLordPerkComp& row) {
            const int id = perks[i]->perkId;
            row.LoadData(id, perks[i]->battlesLeft);
            row.SetAction(isInstalled ? "UI_TAKE_BACK" : "UI_USE",
                          [this, id, isInstalled] { RequestSetupPerk(id, isInstalled); });
        });
    };
    const KeyCastleLord& castles = Me().Data.KeyCastleLord;
    show(castles.GetListTimedPerksEquippedInThisCastle(castleId), pnlInstalledPerks, true);
    show(castles.GetListAvailableTimePerks(), pnlAvailablePerks, false);
}

void UIPanelPerkManage::RequestSetupPerk(int perkId, bool isUnequip) {
    claim_.Send(CastleLordSetupPerkRequest{.perkId = perkId, .castleId = castleId_, .isUnequip = isUnequip},
                [this] {
                    LoadComponents(castleId_);
                    Messages::Send(CastleLordMessage::OnCompleteManagePerks);
                });
}

}  // namespace talvenor
