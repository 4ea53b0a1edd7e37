#pragma once

#include "model/data/ItemInstance.h"
#include "net/api/RequestSender.h"
#include "ui/UIDialog.h"

namespace talvenor {

class Button;
class HeroTierComp;
class Label;

/// One friend's hero, with what the player can do about it.
class PopupMercenaryApplicantComp : public Component {
public:
    Ref<HeroTierComp> Hero;
    Ref<Label> TextOwnerName, TextStatus, TextPower;
    Ref<Button> BtnApply, BtnRevoke;
    Ref<SceneObject> ImgElder;  // the friend is an elder of the player's clan
    std::function<void(const ItemRef&hero)> OnApply, OnRevoke;

    void Render(const ItemRef& hero);
    void OnApplyClick() {
        if (hero_) OnApply(hero_);
    }
    void OnRevokeClick() {
        if (hero_) OnRevoke(hero_);
    }

private:
    ItemRef hero_;
};

struct PopupMercenaryApplicantParam {
    Items heroes;  // of MercenaryManager::GetHeroesByHeroId
};

/// A hero that friends offer, with a row for each of them: the player chooses whom to ask.
class PopupMercenaryApplicant : public DialogWith<PopupMercenaryApplicantParam> {
public:
    Ref<Label> txtRequestStatus;
    Ref<SceneObject> contents;

    void Shown() override;

private:
    void Refresh();
    void OnApplyClick(const ItemRef& hero);
    void OnRevokeClick(const ItemRef& hero);
    void Revoke(const ItemRef& hero);

    RequestSender ask_{this};
};

}  // namespace talvenor
