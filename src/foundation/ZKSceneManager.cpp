#include "foundation/ZKSceneManager.h"

#include "engine/core/Messages.h"
#include "engine/values/Text.h"

namespace talvenor {

static void OnSceneLoaded(std::string_view /*left*/, std::string_view entered) {
    Messages::Send(MessageType::OnSceneLoaded, Text(entered));
}

void ZKSceneManager::Init() {
    Scenes::OnChanged().Remove<&OnSceneLoaded>();
    Scenes::OnChanged().Add<&OnSceneLoaded>();
}

}  // namespace talvenor
