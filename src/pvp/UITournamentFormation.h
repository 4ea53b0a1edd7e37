#pragma once

#include "battle/HeroBoardInfo.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/TouchHandlers.h"

namespace talvenor {

class Button;
class Label;
class UIFormationComp;
struct BattleHeroInfo;

/// The heroes of a team, as a strip that can be dragged onto another team's place.
class UITournamentDragableHeroList : public Component,
                                     public DragHandler,
                                     public DropHandler,
                                     public HoverHandler {
public:
    void OnBeginDrag(const PointerEvent&) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent&) override;
    void OnDrop(const PointerEvent& event) override;
    void OnPointerEnter(const PointerEvent&) override;
    void OnPointerExit(const PointerEvent&) override;

private:
    static inline Ref<UITournamentDragableHeroList> dragged_;
    Vector3 originalPos_{0};
};

/// One of the teams while their order is changed. While its heroes are held over another team, it shows the
/// heroes who would take their place.
class UiTournamentAdjustOrderComp : public Component {
public:
    Ref<UIFormationComp> card;
    Ref<SceneObject> content_placeholder;
    int idx = 0;

    void LoadHeroes(std::vector<BattleHeroInfo> heroes);
    void ShowPlaceholder(const UiTournamentAdjustOrderComp* of);
};

/// The three teams that defend the player in the tournament. A tap on a team edits it. The player can change
/// the order of the teams, because the first team always fights the opponent's first team.
class UITournamentFormation : public Component {
public:
    Ref<SceneObject> content, order;  // the teams, and the same teams while their order is changed
    Ref<Label> txtOrderHint;          // how to change it
    Ref<Button> btnAdjustOrder, btnConfirm, btnCancel;

    void LoadFormation();
    void OnAdjustOrderClick();
    void OnConfirmClick();
    void OnCloseClick();

    void OnEnabled() override;

private:
    static std::vector<BattleHeroInfo> HeroesOf(const Formation& team);
    void ShowOrder(bool isShown);
    void LoadOrder();
    void OnTournamentDefOrderChange(int from, int to);

    Formations teams_ = kEmpty;  // in their new order
    bool formationChanged_ = false;
};

}  // namespace talvenor
