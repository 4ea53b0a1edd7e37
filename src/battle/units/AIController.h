#pragma once

#include "battle/replay/UnitReplay.h"
#include "battle/units/BaseController.h"

namespace talvenor {

class BaseAIBehavior;
class CharacterBehaviour;

/// The controller of a unit on the board. It has the AI, which answers what the unit can do, and the
/// behaviour, which decides what it does next.
class AIController final : public BaseController {
public:
    int idxFormation = 0;  // its slot in the formation
    UnitReplay replay{*this};
    Ref<BaseAIBehavior> aIBehavior;
    Ref<CharacterBehaviour> characterBTBaked;

    void Init(const Ref<GameManager>& gameManager, const std::shared_ptr<CharacterData>& data) override;
    /// Restarts the unit's attack and decisions, however long the unit has stood there.
    void BeginBattle();
    int Id();
    using BaseController::OnResurrect;
    void OnResurrect();

    void OnEnabled() override;
    void OnDisabled() override;
};

}  // namespace talvenor
