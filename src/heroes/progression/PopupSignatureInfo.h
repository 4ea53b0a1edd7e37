#pragma once

#include <memory>

#include "model/data/ItemInstance.h"
#include "ui/UIDialog.h"

namespace talvenor {

class Button;
class ClientDataPlayer;
class Image;
class Label;

struct PopupSignatureInfoParam {
    std::shared_ptr<ClientDataPlayer> user;  // null for the player's own heroes
    ItemRef heroInstance;
};

/// What a hero's signature item does now, and what it will do at higher levels.
class PopupSignatureInfo : public DialogWith<PopupSignatureInfoParam> {
public:
    Ref<Image> imgSigRarity, imgSignature;
    Ref<Label> txtName, txtExclusive, txtSkillName, txtDescription;
    Ref<SceneObject> pnlStats, pnlMilestones;
    Ref<Button> btnEnhance;
    Ref<SceneObject> notiEnhance;

    void OnEnhanceClicked();
    void Shown() override;

private:
    void Show();
    void OnSignatureLevelUpSuccess();
};

}  // namespace talvenor
