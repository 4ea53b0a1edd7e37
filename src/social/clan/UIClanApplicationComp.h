#pragma once

#include <memory>

#include "ui/widgets/PlayerRow.h"

namespace talvenor {

struct ClanApplication;

/// Somebody who wants to join the clan.
class UIClanApplicationComp : public PlayerRow {
public:
    Ref<Label> txtTimeSent;

    void LoadUI(std::shared_ptr<ClanApplication> application);
    // Both send a message to the dialog, which answers the application.
    void OnAcceptClicked();
    void OnIgnoreClicked();

private:
    std::shared_ptr<ClanApplication> clanApp_;
};

}  // namespace talvenor
