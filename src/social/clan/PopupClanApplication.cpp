#include "social/clan/PopupClanApplication.h"

#include <algorithm>
#include <tuple>

#include "data/Me.h"
#include "engine/core/Log.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "engine/ui/TouchHandlers.h"
#include "model/config/ConfigClan.h"
#include "model/config/GameConfigManager.h"
#include "model/net/messages/ClanMessages.h"
#include "model/social/ClanActivity.h"
#include "model/social/ClanPlayer.h"
#include "model/social/MasterClan.h"
#include "model/social/SharedClanInfo.h"
#include "social/SocialSignals.h"
#include "social/clan/ClientClanManager.h"
#include "social/clan/UIClanApplicationComp.h"
#include "ui/UIManager.h"
#include "ui/widgets/EmptyNote.h"

namespace talvenor {

using enum ClanApplicationAct;
using Applicant = std::shared_ptr<ClanApplication>;

DESCRIBE(PopupClanApplication, Extends<UIDialog>(), MEMBERS(txtNumMember, txtJoinRequest, pnlAnswers),
         Member<&Self::pnlApplication>().Rows<UIClanApplicationComp>(),
         Operation<&Self::OnIgnoreAllClicked>().Button().In("pnlAnswers").Caption("UI_REFUSE_ALL"),
         Operation<&Self::OnAcceptAllClicked>().Button().In("pnlAnswers").Caption("UI_ACCEPT_ALL"));

void PopupClanApplication::Shown() {
    using Page = PopupClanApplication;
    Messages::ListenWhileShown<&Page::OnAcceptMember>(MessageType::OnAcceptMember, this);
    Messages::ListenWhileShown<&Page::OnIgnoreMember>(MessageType::OnIgnoreMember, this);
    Messages::ListenWhileShown<&Page::LoadData>(
        MessageType::OnClanReceiveNewApplicant, MessageType::OnClanRemoveApplicant,
        MessageType::OnClanNewPlayerJoined, MessageType::OnClanPlayerLeft, MessageType::OnClanPlayerBeKicked,
        this);
    LoadData();
    if (ClientClanManager::myClan || useMockupData) return;
    if (!Me().IsJoinedClan()) {
        LogError("Clan not joined caused by empty clan id");
        return CloseDialog();
    }
    ClientClanManager::RequestGetClanInfo(Me().Data.KeyClan.info->id, {this, [this] { LoadData(); }});
}

/// Lists the players who want to join; those who have waited longest come first.
void PopupClanApplication::LoadData() {
    const auto& clan = ClientClanManager::myClan;
    List<Applicant> waiting = clan ? clan->applications : List<Applicant>(kEmpty);
    if (useMockupData)
        for (int i = 0; i < 4; ++i) waiting.push_back(std::make_shared<ClanApplication>());
    std::ranges::stable_sort(waiting, [](const Applicant& a, const Applicant& b) {
        return std::tie(a->timeSent, b->level, b->displayName) <
               std::tie(b->timeSent, a->level, a->displayName);
    });
    txtNumMember->SetText(clan ? clan->sharedInfo->Members() : "");
    txtJoinRequest->SetText(std::to_string(waiting.Count()) + "/" +
                            std::to_string(MasterClan::kMaxApplications));
    EmptyNote::SetKnown(pnlApplication, clan != nullptr);
    pnlAnswers->SetActive(!waiting.empty());
    IgnoreSecondTap();  // it was meant for the player whose request has just been answered
    Rows(pnlApplication, waiting.size(), [&](int i, UIClanApplicationComp& row) { row.LoadUI(waiting[i]); });
}

void PopupClanApplication::Answer(const Text& playerId, ClanApplicationAct act, int newMembers) {
    const auto& clan = ClientClanManager::myClan;
    if (!clan) return;
    const auto* level = GameConfigManager::configClan->GetConfigByLevel(clan->sharedInfo->level);
    const int places = level->maxMember - clan->sharedInfo->CountMember;
    if (newMembers > 0 && newMembers > places)
        return ShowFloatingText(places > 0 ? "UI_CLAN_NO_ROOM_FOR_ALL" : "UI_CLAN_MAX_MEMBER");
    ClientClanManager::RequestHandleApplicant(playerId, act, {this, [this] { LoadData(); }});
}

void PopupClanApplication::OnAcceptMember(const Text& playerId) { Answer(playerId, ACCEPT, 1); }
void PopupClanApplication::OnIgnoreMember(const Text& playerId) { Answer(playerId, REFUSE, 0); }
void PopupClanApplication::OnAcceptAllClicked() {
    const auto& clan = ClientClanManager::myClan;
    if (clan) Answer("", ACCEPT_ALL, clan->applications.Count());
}
void PopupClanApplication::OnIgnoreAllClicked() { Answer("", REFUSE_ALL, 0); }

}  // namespace talvenor
