#pragma once

#include "engine/time/After.h"
#include "engine/values/List.h"
#include "ui/UIDialog.h"

namespace talvenor {

class DialogLoadModelComponent;
class HeroTierInfoComp;
class Image;
class Label;
class UIHeroSkillComp;
struct ConfigHeroRecord;

struct PopupShareFBParam {
    enum class Type { Share1, Share10 };

    Type type{};
    List<const ConfigHeroRecord*> configs = kEmpty;
};

/// Makes a picture of a hero, or of all that a summon has brought, for the player to show elsewhere. The
/// picture is shown for a moment, then handed to the Facebook app.
class PopupShareFB : public DialogWith<PopupShareFBParam> {
public:
    using Type = PopupShareFBParam::Type;

    Ref<SceneObject> share1, share10;  // all that is in the picture

    Ref<Image> imgBackGround, img_race, img_class;
    Ref<Label> txt_name;
    Ref<HeroTierInfoComp> tierInfo;
    Ref<UIHeroSkillComp> skillUltimate, skill1;
    Ref<DialogLoadModelComponent> modelHolder;
    Ref<SceneObject> pnl_cards;

    // The player who shares it.
    Ref<Image> img_player_avatar, img_player_avatar_10;
    Ref<Label> txt_player_name, txt_player_name_10, txt_player_id, txt_player_id_10;

    void Shown() override;
    void Hidden() override { sharing_.Cancel(); }

    /// Opens the dialog with one hero.
    static void Share(const ConfigHeroRecord& hero);

private:
    void Setup(const ConfigHeroRecord& hero);
    void Setup10(const List<const ConfigHeroRecord*>& heroes);
    void ShareFB(const SceneObject& layout);

    Delay sharing_;
};

}  // namespace talvenor
