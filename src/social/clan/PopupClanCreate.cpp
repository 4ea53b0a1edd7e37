#include "social/clan/PopupClanCreate.h"

#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/text/Strings.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/TextInput.h"
#include "model/net/messages/ClanMessages.h"
#include "model/rules/GameFormula.h"
#include "model/social/ClanActivity.h"
#include "model/social/ClanName.h"
#include "model/social/SharedClanInfo.h"
#include "social/SocialSignals.h"
#include "social/clan/ClanBadge.h"
#include "social/clan/ClientClanManager.h"
#include "social/clan/PopupChangeClanBadge.h"
#include "ui/UIManager.h"
#include "ui/widgets/PriceTag.h"

namespace talvenor {

DESCRIBE(PopupClanCreate, Extends<UIDialog>(), MEMBERS(imgBadge),
         Operation<&Self::OnChangeBadgeClicked>().Button().Caption("UI_CHANGE_BADGE"),
         Member<&Self::inputName>().Caption("UI_NAME"),
         Member<&Self::inputNotice>().Caption("UI_CLAN_NOTICE"),
         Member<&Self::btnCreate, &Self::OnCreateClanClicked>().Caption("UI_CREATE_CLAN"));

void PopupClanCreate::Shown() {
    Messages::ListenWhileShown<&PopupClanCreate::OnChangeBadge>(MessageType::OnChangeBadge, this);
    inputNotice->SetLimit(ClanName::kLongestNotice);
    for (const Ref<TextInput>& input : {inputName, inputNotice}) input->SetText("");
    currentBadgeId_ = 0;
    PriceTag::Show(*btnCreate, "GE", GameFormula::GemCostChangeOrCreateClan);
    ShowBadge();
    if (useMockupData) return;
    if (ClientClanManager::myClan) return CloseDialog();
    if (Me().IsJoinedClan())
        ClientClanManager::RequestGetClanInfo(Me().Data.KeyClan.info->id, {this, [this] { CloseDialog(); }});
}

void PopupClanCreate::ShowBadge() { ClanBadge::Show(*imgBadge, currentBadgeId_); }
void PopupClanCreate::OnChangeBadge(int badge) {
    currentBadgeId_ = badge;
    ShowBadge();
}
void PopupClanCreate::OnChangeBadgeClicked() { OpenDialog<PopupChangeClanBadge>(currentBadgeId_); }

void PopupClanCreate::OnCreateClanClicked() {
    if (Me().Currency.Gem < GameFormula::GemCostChangeOrCreateClan)
        return ShowFloatingText("UI_NOT_ENOUGH_GEM");
    const Text& notice = inputNotice->GetText();
    if (const char* why = ClanName::FindError(inputName->GetText())) return ShowFloatingText(why);
    if (!ClanName::IsValidNotice(notice)) return ShowFloatingText("UI_CLAN_NOTICE_EXCEED_MAX_LENGTH");
    const auto end = [this] {
        ShowFloatingText("UI_CREATE_CLAN_SUCCESS", FloatingType::OK);
        CloseDialog();
    };
    ClientClanManager::RequestCreateClan(RemoveWhitespace(inputName->GetText()), notice, currentBadgeId_,
                                         SharedClanInfo::kLowestRequirement, ClanVerificationType::OPEN,
                                         std::string(Language::CurrentCode()), {this, end});
}

}  // namespace talvenor
