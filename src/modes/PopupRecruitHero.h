#pragma once

#include <functional>
#include <memory>

#include "engine/values/List.h"
#include "model/battle/GameMode.h"
#include "ui/UIDialog.h"

namespace talvenor {

class Button;
struct BattleHeroInfo;

struct PopupRecruitHeroParam {
    List<std::shared_ptr<BattleHeroInfo>> listRecruits = kEmpty;  // the offer
    int nodeChosen = 0;  // of the dungeon: 0 for the way on the left, 1 for the right one
    GameMode gameMode = GameMode::DUNGEON;
    std::function<void(int index)> OnSelectHero;  // only for the matrix
    bool canRecruit = true;                       // false: out of reach, only to look at
};

/// Offers a few heroes, one of whom joins the player until the end of the run.
class PopupRecruitHero : public DialogWith<PopupRecruitHeroParam> {
public:
    Ref<SceneObject> content;
    Ref<Button> btnRecruit;

    void OnClickedRecruit();

    void Shown() override;

private:
    void Load();

    int idxSelected_ = -1;
    bool isTaken_ = false;  // ignores a second tap in the matrix; the dungeon waits for the server's answer
};

}  // namespace talvenor
