#include "app/GameAuthenUIv2.h"

#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Translate.h"
#include "engine/ui/Label.h"
#include "net/api/ServerAPINetwork.h"

namespace talvenor {

DESCRIBE(GameAuthenUIv2, MEMBERS(txtStatus));

void GameAuthenUIv2::StartLogin() {
    txtStatus->Owner().SetActive(true);
    txtStatus->SetText(Translate("UI_START_AUTHENTICATE"));
    ServerAPINetwork::Instance().UpdateLoginStatus(LOGIN_STEP::STARTING_LOGIN_PLAYFAB);
    ServerAPINetwork::Instance().StartService();
}

}  // namespace talvenor
