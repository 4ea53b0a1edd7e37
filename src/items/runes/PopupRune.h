#pragma once

#include "engine/values/List.h"
#include "model/battle/GameMode.h"
#include "ui/UIDialog.h"

namespace talvenor {

class Label;
class UIRuneComp;
struct ConfigRuneRecord;

struct PopupRuneParam {
    enum class Type { Info, Battle };  // Battle: while a team is set up, shows only its heroes

    GameMode gameMode = GameMode::DUNGEON;
    Type type = Type::Info;
    List<int> runesId;  // repeated if a rune was chosen several times
};

/// The runes that the player has found in a run; a tap on one shows the heroes that it can help.
class PopupRune : public DialogWith<PopupRuneParam> {
public:
    using Type = PopupRuneParam::Type;

    Ref<Label> txt_legend_buff, txt_epic_buff, txt_rare_buff;
    Ref<SceneObject> info_content, pnlChosenRune, buffed_heroes;
    Ref<UIRuneComp> comp;

    void Shown() override;

private:
    void ShowHeroesOf(const ConfigRuneRecord& rune);
};

}  // namespace talvenor
