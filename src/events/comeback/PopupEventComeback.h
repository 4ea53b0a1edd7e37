#pragma once

#include "model/config/UIDirection.h"
#include "ui/UIDialog.h"

namespace talvenor {

class Label;
class Toggle;
class UIEventComebackFriend;

/// Helps a player who was away for a long time back into the game. If it is opened with EVENT_COMEBACK_HERO,
/// it begins with the popular heroes.
class PopupEventComeback : public DialogWith<UIDirection> {
public:
    enum ShowingTab { NONE, OFFER, CLAN, FRIEND, HERO };

    Ref<Label> txtTitle;
    Ref<Toggle> toggleOffer, toggleClan, toggleFriend, toggleHero;
    Ref<SceneObject> pnlOffer, pnlClan, pnlHero;
    Ref<UIEventComebackFriend> pnlFriend;
    Ref<SceneObject> heroes;
    Ref<Label> txtPrice, txtOldPrice, txtProceed;

    void OnChangedTab();
    void OnClickedProceed();

    void Shown() override;

private:
    void Show(ShowingTab tab);
    void ShowOffer();
    void ShowPopularHeroes();
};

}  // namespace talvenor
