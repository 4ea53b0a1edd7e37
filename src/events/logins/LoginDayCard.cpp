#include "events/logins/LoginDayCard.h"

#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Label.h"
#include "items/ItemGrid.h"
#include "ui/widgets/CountTimerComp.h"
#include "ui/widgets/OnTap.h"

namespace talvenor {

DESCRIBE(LoginDayCard, MEMBERS(txtTitle, itemGrid, pnlTick, fxReward, pnlGreat, btnClaim, timeCounter));
DESCRIBE(LoginDayRow, Extends<LoginDayCard>());

void LoginDayCard::Show(const LoginDay& day, std::function<void()> claim, std::function<void()> opens) {
    using State = LoginDay::State;
    txtTitle->SetText(day.title);
    itemGrid->SetGiftPack(day.reward);
    itemGrid->SetupActiveItems(day.state != State::Taken);
    pnlTick->SetActive(day.state == State::Taken);
    fxReward->SetActive(day.state == State::Due);
    pnlGreat->SetActive(day.isGreat);
    if (btnClaim) {
        btnClaim->Owner().SetActive(day.state == State::Due);
        OnTap(*btnClaim, std::move(claim));
    }
    if (!timeCounter) return;
    const bool counts = day.state == State::Waiting && day.opensAt != DateTime();
    timeCounter->Owner().SetActive(counts);
    if (counts) timeCounter->Init({}, day.opensAt, std::move(opens));
}

}  // namespace talvenor
