#include "social/clan/UIClanTab.h"

#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/text/Strings.h"
#include "engine/text/Translate.h"
#include "engine/ui/Rows.h"
#include "engine/ui/TextInput.h"
#include "foundation/UtcTime.h"
#include "model/net/messages/ClanMessages.h"
#include "model/social/ClanActivity.h"
#include "social/SocialSignals.h"
#include "social/clan/ClientClanManager.h"
#include "social/clan/UIClanComp.h"
#include "ui/UIManager.h"
#include "ui/widgets/EmptyNote.h"

namespace talvenor {

DESCRIBE(UIClanTab,
         MEMBERS(pnlSearchClan, pnlClanMainPage, txtKeySearchClan, btnClearClanSearch),
         Member<&Self::pnlClans>().Rows<UIClanComp>(),
         Operation<&Self::OnClickedSearchClan>(), Operation<&Self::OnClickedRefreshSearch>(),
         Operation<&Self::OnClickedCreateClanButton>(), Operation<&Self::OnInputClanSearch>(),
         Operation<&Self::OnClickedClearClanSearch>());

void UIClanTab::OnEnabled() {
    Messages::ListenWhileShown<&UIClanTab::Show>(MessageType::OnClanPlayerMeJoinedClan,
                                                 MessageType::OnClanPlayerCreated, this);
    Messages::ListenWhileShown<&UIClanTab::OnLeft>(MessageType::OnClanPlayerMeLeft,
                                                   MessageType::OnClanPlayerMeBeKicked, this);
    Show();
}
void UIClanTab::Show() {
    // A clan just founded or joined is known before the server has changed the player's data.
    const bool hasClan = Me().IsJoinedClan() || ClientClanManager::myClan;
    pnlSearchClan->SetActive(!hasClan);
    pnlClanMainPage->SetActive(hasClan);
    if (!hasClan) OnClickedRefreshSearch();
}

/// Starts the waiting time, because the server doesn't let a player join another clan at once.
void UIClanTab::OnLeft() {
    if (Me().Data.KeyClan.activity)
        Me().Data.KeyClan.activity->nextCanJoinClan = UtcTime::Now().AddSeconds(ClanActivity::kRest);
    Show();
}

// --- Finding one

/// Searches for clans by name. Without a name it finds clans that speak the player's language.
void UIClanTab::RequestSearchClan(const Text& key) {
    EmptyNote::SetKnown(pnlClans, false);
    const Text language = key.empty() ? Text(std::string(Language::CurrentCode())) : Text("");
    searched_ = key;
    const auto show = [this, key](ClanSearchResponse& answer) {
        if (searched_ == key) LoadData(answer);
    };
    ClientClanManager::RequestSearchClan(key, language, {Visit(), show});
}
void UIClanTab::LoadData(ClanSearchResponse& found) {
    std::erase(found.clans, nullptr);
    Rows(pnlClans, found.clans.size(), [&](int i, UIClanComp& row) { row.LoadUI(found.clans[i]); });
    EmptyNote::SetKnown(pnlClans, true);
}

void UIClanTab::OnClickedSearchClan() {
    const Text& key = txtKeySearchClan->GetText();
    if (Trim(key).empty()) return ShowFloatingText("PLEASE_INPUT_CLAN_NAME");
    RequestSearchClan(key);
}
void UIClanTab::OnClickedRefreshSearch() {
    OnClickedClearClanSearch();
    RequestSearchClan("");
}
void UIClanTab::OnInputClanSearch(const Text& text) { btnClearClanSearch->SetActive(!Trim(text).empty()); }
void UIClanTab::OnClickedClearClanSearch() {
    txtKeySearchClan->SetText("");
    btnClearClanSearch->SetActive(false);
}

void UIClanTab::OnClickedCreateClanButton() { OpenDialog(UIDialogName::PopupClanCreate); }

}  // namespace talvenor
