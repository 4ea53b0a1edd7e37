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
    // The dialog around it answers them.
    void OnAcceptClicked();
    void OnIgnoreClicked();

private:
    std::shared_ptr<ClanApplication> clanApp_;
};

}  // namespace talvenor
