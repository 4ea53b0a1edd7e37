#pragma once

#include <functional>
#include <memory>
#include <optional>

#include "engine/core/Ref.h"

namespace talvenor {

class ClientDataPlayer;
class HeroTierComp;
struct BattleHeroInfo;

/// What the page of a hero is opened with.
struct PopupHeroInfoParam {
    enum class Type { Gallery, Info };  // a kind of hero, or one that a player or an enemy has

    Ref<HeroTierComp> comp;  // the hero's tile, with the others to page through beside it
    Type type{};
    std::shared_ptr<ClientDataPlayer> player;  // the owner, if that is another player
    std::function<void()> callBackOnShow, OnCloseSkinView;
    std::optional<int> skinToShow;  // opens the hero's skins, and tries this one on
    bool isRentMercenary = false;
    std::shared_ptr<BattleHeroInfo> heroInfo;  // as it is in a battle
    bool onlyView = false;                     // with the gear of that battle
};

}  // namespace talvenor
