#pragma once

#include "battle/replay/UnitReplay.h"
#include "battle/units/BaseController.h"

namespace talvenor {

class BaseAIBehavior;
class CharacterBehaviour;

/// The controller of a unit on the board: with the AI that chooses what it does and the driver that makes it
/// do so.
class AIController final : public BaseController {
public:
    int idxFormation = 0;  // its slot in the formation
    UnitReplay replay{*this};
    Ref<BaseAIBehavior> aIBehavior;
    Ref<CharacterBehaviour> characterBTBaked;

    void Init(const Ref<GameManager>& gameManager, const std::shared_ptr<CharacterData>& data) override;
    /// Restarts its attack and its decisions at the first step of a fight, however long the unit has stood
    /// there.
    void BeginBattle();
    int Id();
    using BaseController::OnResurrect;
    void OnResurrect();

    void OnEnabled() override;
    void OnDisabled() override;
};

}  // namespace talvenor
