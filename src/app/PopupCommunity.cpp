#include "app/PopupCommunity.h"

#include "engine/Window.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "foundation/QEVGameConst.h"
#include "model/net/messages/AccountMessages.h"
#include "net/api/ServerAPINetwork.h"
#include "ui/UIManager.h"

namespace talvenor {

DESCRIBE(PopupCommunity, Extends<UIDialog>(), MEMBERS(txtNone),
         Operation<&Self::OnClickedNews>().Button().Caption("UI_NEWS"),
         Operation<&Self::OnClickedVisitFB>().Button().Caption("Facebook"),
         Operation<&Self::OnClickedVisitYoutube>().Button().Caption("YouTube"),
         Operation<&Self::OnClickedVisitDiscord>().Button().Caption("Discord"),
         Operation<&Self::OnClickedVisitTwitter>().Button().Caption("Twitter"),
         Operation<&Self::OnClickedVisitInstagram>().Button().Caption("Instagram"),
         Operation<&Self::OnClickedVisitReddit>().Button().Caption("Reddit"));

using Join = JoinCommunityRequest;

/// Shows only the pages whose address is set on this installation.
void PopupCommunity::Shown() {
    const std::pair<std::string_view, std::string> pages[] = {
        {"OnClickedVisitFB", QEVGameConst::linkFacebook()},
        {"OnClickedVisitYoutube", QEVGameConst::linkYouTube()},
        {"OnClickedVisitDiscord", QEVGameConst::linkDiscord()},
        {"OnClickedVisitTwitter", QEVGameConst::linkTwitter()},
        {"OnClickedVisitInstagram", QEVGameConst::linkInstagram()},
        {"OnClickedVisitReddit", QEVGameConst::linkReddit()}};
    bool hasAny = useMockupData;
    for (const Ref<Button>& button : Owner().GetAllInChildren<Button>(true))
        for (const auto& [name, link] : pages) {
            if (button->Owner().name != name) continue;
            button->Owner().SetActive(useMockupData || !link.empty());
            hasAny |= !link.empty();
        }
    txtNone->Owner().SetActive(!hasAny);
}

static void OpenCommunityPage(const std::string& link, int type) {
    Window::OpenWebPage(link);
    PopupCommunity::RequestJoinCommunity(type);
}
void PopupCommunity::OnClickedNews() { OpenDialog(UIDialogName::PopupNews); }
void PopupCommunity::OnClickedVisitFB() { OpenCommunityPage(QEVGameConst::linkFacebook(), Join::FACE_BOOK); }
void PopupCommunity::OnClickedVisitYoutube() {
    OpenCommunityPage(QEVGameConst::linkYouTube(), Join::YOU_TUBE);
}
void PopupCommunity::OnClickedVisitDiscord() {
    OpenCommunityPage(QEVGameConst::linkDiscord(), Join::DISCORD);
}
void PopupCommunity::OnClickedVisitTwitter() {
    OpenCommunityPage(QEVGameConst::linkTwitter(), Join::TWITTER);
}
void PopupCommunity::OnClickedVisitInstagram() {
    OpenCommunityPage(QEVGameConst::linkInstagram(), Join::INSTAGRAM);
}
void PopupCommunity::OnClickedVisitReddit() { OpenCommunityPage(QEVGameConst::linkReddit(), Join::REDDIT); }

void PopupCommunity::RequestJoinCommunity(int type) {
    ServerAPINetwork::Tell(JoinCommunityRequest{.type = type});
}

}  // namespace talvenor
