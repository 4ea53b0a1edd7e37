#pragma once

#include <memory>

#include "battle/GameMode.h"
#include "engine/values/List.h"
#include "ui/UIDialog.h"

namespace talvenor {

class HeroTierComp;
struct BattleHeroInfo;

/// The player's heroes in a run of the dungeon or the matrix: what life and fury each has left, and whom the
/// run has brought along.
class PopupHeroList : public UIDialog {
public:
    struct Param {
        GameMode gameMode{};
    };
    Ref<SceneObject> heroContent;

    void Shown() override;

private:
    using Heroes = List<std::shared_ptr<BattleHeroInfo>>;
    void ShowStatus(HeroTierComp& tile, const BattleHeroInfo* hero) const;

    // Of heroes that the run hasn't touched.
    float hpStatus_ = 1;
    int manaStatus_ = 0;
};

}  // namespace talvenor
