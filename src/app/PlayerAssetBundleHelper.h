#pragma once

#include <memory>

#include "engine/scene/Component.h"
#include "engine/time/Routine.h"

namespace talvenor {

struct CreateParams;
struct LoginResult;
struct NodeAccount;

/// Loads the maps that the player may soon need, once the player has logged in.
class PlayerAssetBundleHelper : public Component {
public:
    void OnFirstFrame() override;
    void OnLoginPlayFabSuccess(const std::shared_ptr<LoginResult>& login,
                               const std::shared_ptr<CreateParams>&, const std::shared_ptr<NodeAccount>&);

private:
    Routine LoadMaps(std::shared_ptr<LoginResult> login);
};

}  // namespace talvenor
