#pragma once

#include <functional>
#include <memory>

#include "engine/core/Ref.h"

namespace talvenor {

class ClientDataPlayer;
class HeroTierComp;
struct BattleHeroInfo;

/// What the dialog of a hero is opened with.
struct PopupHeroInfoParam {
    enum class Type { Gallery, Info };  // one to collect, or one that somebody has

    Ref<HeroTierComp> comp;
    Type type{};
    ClientDataPlayer* player = nullptr;  // whose hero it is; null for nobody's
    std::function<void()> callBackOnShow, OnCloseSkinView;
    bool isRentMercenary = false;
    std::shared_ptr<BattleHeroInfo> heroInfo;  // as it was in a battle
    bool onlyView = false;                     // with the gear of that battle
};

}  // namespace talvenor
