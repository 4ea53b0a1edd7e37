#pragma once

#include <memory>

#include "engine/scene/Component.h"

namespace talvenor {

class Label;
class UIPlayerInfoComp;
struct ClanWarLog;

/// A battle of the war. The clan's member comes first, whoever attacked.
class UIClanWarLogComp : public Component {
public:
    Ref<UIPlayerInfoComp> playerComp, opponentComp;
    Ref<Label> txtTimeLog;

    void LoadUI(std::shared_ptr<ClanWarLog> battle);
    void OnClickedShowLog();

private:
    std::shared_ptr<ClanWarLog> log;
};

}  // namespace talvenor
