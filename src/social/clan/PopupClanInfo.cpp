#include "social/clan/PopupClanInfo.h"

#include "data/Me.h"
#include "engine/describe/Describe.h"
#include "engine/text/Markup.h"
#include "engine/text/Strings.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "foundation/UtcTime.h"
#include "model/net/messages/ClanMessages.h"
#include "model/social/ClanActivity.h"
#include "model/social/ClanPlayer.h"
#include "model/social/SharedClanInfo.h"
#include "social/clan/ClanBadge.h"
#include "social/clan/ClientClanManager.h"
#include "social/clan/UIClanMemberComp.h"
#include "ui/GameUtilsTexts.h"
#include "ui/UIManager.h"
#include "ui/widgets/ButtonExtension.h"
#include "ui/widgets/CountTimerComp.h"

namespace talvenor {

DESCRIBE(PopupClanInfo, Extends<UIDialog>(),
         MEMBERS(imgClanAvatar, txtClanName, txtClanLevel, txtAP, txtGreetings, txtLevelRequire, txtLanguage,
                 txtClanType, txtClanMember), Member<&Self::rtMembers>().Rows<UIClanMemberComp>(),
         MEMBERS(rtCantJoin), Member<&Self::timerCanJoinClan>().In("rtCantJoin"),
         Member<&Self::btnClanJoin, &Self::OnJoinClicked>());

void PopupClanInfo::Shown() {
    if (!param_.clanInfo) param_.clanInfo = std::make_shared<SharedClanInfo>();
    if (useMockupData)
        for (int i = 0; i < 5; ++i) param_.listMembers.push_back(std::make_shared<ClanMember>());
    SharedClanInfo& clan = *param_.clanInfo;
    clan.CountMember = param_.listMembers.Count();  // as of now
    ClanBadge::Show(*imgClanAvatar, clan.badge);
    txtClanName->SetText(EscapeMarkup(clan.name));
    txtClanLevel->SetText(Translate("UI_NAMED", Translate("UI_CLAN_LEVEL"), clan.level));
    txtAP->SetText(GameUtils::MinimizeValue(clan.expPoint, false));
    txtGreetings->SetText(EscapeMarkup(clan.notice));
    txtLevelRequire->SetText(std::to_string(clan.levelRequired));
    txtLanguage->SetText(EscapeMarkup(ToUpper(clan.lang)));
    txtClanType->SetText(Translate("UI_" + std::string(ToString(clan.verificationType))));
    txtClanMember->SetText(clan.Members());
    btnClanJoin->Owner().SetActive(clan.verificationType != ClanVerificationType::CLOSED);
    ButtonExtension::SetText(
        *btnClanJoin,
        Translate(clan.verificationType == ClanVerificationType::OPEN ? "UI_JOIN" : "UI_REQUEST"));
    Rows(rtMembers, clan.CountMember,
         [&](int i, UIClanMemberComp& row) { row.LoadUI(param_.listMembers[i]); });
    rtCantJoin->SetActive(false);
}

void PopupClanInfo::OnJoinClicked() {
    const SharedClanInfo& clan = *param_.clanInfo;
    const auto& activity = Me().Data.KeyClan.activity;
    if (!ClientClanManager::MemberMeInfo() && activity && UtcTime::Now() < activity->nextCanJoinClan) {
        rtCantJoin->SetActive(true);
        return timerCanJoinClan->Init(
            {}, activity->nextCanJoinClan, [this] { rtCantJoin->SetActive(false); }, "UI_TRY_AGAIN_IN");
    }
    if (param_.OnClickedJoinClanAction) return param_.OnClickedJoinClanAction();
    if (ClientClanManager::MemberMeInfo()) return ShowFloatingText("UI_ALREADY_JOINED_CLAN");
    if (!ClientClanManager::MayJoin(clan)) return;
    const auto end = [this](JoinClanResponse& answer) {
        if (answer.sentApplication) ShowFloatingText("UI_SENT_CLAN_APPLICATION", FloatingType::OK);
        CloseDialog();
    };
    ClientClanManager::RequestJoinClan(clan.id, {this, end});
}

}  // namespace talvenor
