#pragma once

#include <functional>

#include "engine/values/List.h"
#include "engine/values/Text.h"
#include "model/battle/GameMode.h"
#include "ui/UIDialog.h"

namespace talvenor {

class Button;
class Label;

struct PopupChooseRuneParam {
    List<int> runesId;  // the offer
    GameMode gameMode = GameMode::DUNGEON;
    std::function<void(int index)> OnChooseRune;  // only for the matrix, which closes the dialog itself
    Text keyTitle;                                // text key; empty: "Choose a Rune"
};

/// Lets the player take one of several runes, or an ability of the matrix board.
class PopupChooseRune : public DialogWith<PopupChooseRuneParam> {
public:
    Ref<Label> txtTitle;
    Ref<SceneObject> content, pnl_strengthened_heroes, pnl_s_content;
    Ref<Button> btnChoose;

    void OnClickedChoose();

    void Shown() override;

private:
    void Load();
    void Choose(int i, int rarity);
    void ShowHeroes();
    void ChooseInDungeon();

    int chosen_ = -1;  // index in `runesId`; -1: none
};

}  // namespace talvenor
