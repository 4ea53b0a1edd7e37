#include "social/clan/UIClanComp.h"

#include "engine/core/Log.h"
#include "engine/describe/Describe.h"
#include "engine/text/Markup.h"
#include "engine/text/Translate.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "model/net/messages/ClanMessages.h"
#include "model/social/SharedClanInfo.h"
#include "social/clan/ClanBadge.h"
#include "social/clan/ClientClanManager.h"
#include "social/clan/PopupClanInfo.h"
#include "ui/GameUtilsTexts.h"
#include "ui/UIManager.h"

namespace talvenor {

DESCRIBE(UIClanComp, MEMBERS(imgAvatarClan, txtClanName, txtLvl, txtNumOccupied, txtAP),
         Operation<&Self::OnClicked>());

void UIClanComp::LoadUI(std::shared_ptr<SharedClanInfo> clan) {
    clanInfo_ = std::move(clan);
    ClanBadge::Show(*imgAvatarClan, clanInfo_->badge);
    txtClanName->SetText(EscapeMarkup(clanInfo_->name));
    txtLvl->SetText(Translate("UI_LEVEL_COMPACT") + std::to_string(clanInfo_->level));
    txtNumOccupied->SetText(clanInfo_->Members());
    txtAP->SetText(GameUtils::MinimizeValue(clanInfo_->expPoint));
}

void UIClanComp::OnClicked() {
    if (!clanInfo_ || clanInfo_->id.empty()) return LogError("Clan null or clanId empty");
    const auto open = [clan = clanInfo_](ClanGetMembersResponse& answer) {
        OpenDialog<PopupClanInfo>({.clanInfo = clan, .listMembers = answer.members});
    };
    ClientClanManager::RequestFetchMembers(clanInfo_->id, {Visit(), open}, true);
}

}  // namespace talvenor
