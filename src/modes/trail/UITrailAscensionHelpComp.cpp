#include "modes/trail/UITrailAscensionHelpComp.h"

#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Translate.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Toggle.h"
#include "model/rules/GameFormula.h"
#include "modes/trail/MyTrail.h"
#include "modes/trail/UIPlayerHelpItemComp.h"

namespace talvenor {

DESCRIBE(UITrailAscensionHelpComp, Extends<OverPanel>(), MEMBERS(txtTitle, txtFriendHelpInfo),
         Member<&Self::toggleRequests, &Self::OnChangeToggle>(),
         Member<&Self::toggleReceived, &Self::OnChangeToggle>(),
         Member<&Self::toggleGiven, &Self::OnChangeToggle>(),
         Member<&Self::helpContent>().Rows<UIPlayerHelpItemComp>());

void UITrailAscensionHelpComp::OnChangeToggle() {
    LoadUI();
    ScrollView::ShowTop(helpContent);
}

void UITrailAscensionHelpComp::LoadUI() {
    const auto trail = MyTrail();
    const bool areRequests = toggleRequests->IsOn(), areReceived = toggleReceived->IsOn();
    txtTitle->SetText(Translate(areRequests   ? "UI_HELP_REQUEST"
                                : areReceived ? "UI_HELP_RECEIVED"
                                              : "UI_HELP_GIVEN"));
    txtFriendHelpInfo->Owner().SetActive(areRequests);
    txtFriendHelpInfo->SetText(Translate("UI_HELP_FRIEND_POINT", trail->friendPointEarned,
                                         GameFormula::MaxFriendPointTrialAscension));
    auto players = areRequests   ? trail->listHelpRequest
                   : areReceived ? trail->listHelpReceived
                                 : trail->listHelpGiven;
    std::erase(players, nullptr);
    Rows(helpContent, players.size(),
         [&](int i, UIPlayerHelpItemComp& row) { row.LoadUI(players[i], areRequests); });
}

}  // namespace talvenor
