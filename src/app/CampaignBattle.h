#pragma once

#include "engine/scene/Component.h"

namespace talvenor {

/// Behind the menu the campaign's saved team stands against its next stage. While a team is set up, or a
/// battle runs, the board belongs to that.
class CampaignBattle : public Component {
public:
    void OnCreated() override;

private:
    void SetOut();
    void OnReLoginSuccessful();
};

}  // namespace talvenor
