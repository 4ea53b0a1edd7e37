#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/scene/SceneObject.h"
#include "net/api/Asking.h"

namespace talvenor {

class Button;
class ClientDataPlayer;
class DialogLoadModelComponent;
class HeroTierComp;
class Label;
struct ConfigHeroSkinRecord;

/// The skins of a hero, on the hero's page: a tap tries one on. Skins that the player has can be worn; for
/// others it says where to get them.
class PopupHeroSkin : public Component {
public:
    Ref<SceneObject> skinAvatarContainer;
    Ref<Label> txt_skin_bonus_title, txt_skin_bonus;
    Ref<Button> btn_equip_or_acquire;
    Ref<Label> txt_equip_or_acquire;
    Ref<SceneObject> pnl_acquire_skin, pnlAcquireContent, pnl_cannot_acquire_skin;

    /// `model` is where skins are tried on.
    void LoadData(HeroTierComp& tile, const ClientDataPlayer& player,
                  const Ref<DialogLoadModelComponent>& model);
    void OnSkinSelected(int skinId);
    void OnEquipOrAquireSkinClicked();
    /// False when it wasn't open.
    bool OnCloseAcquirePanel();
    int Selected() const { return selected_; }
    /// The page shows the hero in the new skin only after the answer.
    Asking ask{this};

private:
    /// A way to get a skin: its name, until when, and where it leads.
    struct Way {
        std::string title, end;
        std::function<void()> go;
    };
    std::vector<Way> WaysToGet(const ConfigHeroSkinRecord& skin) const;

    bool IsOwned(int skinId) const;
    void Show();
    void RenderAcquireOptions();
    void ShowWays(bool isOn);
    void RequestEquipSkin();

    Ref<HeroTierComp> tile_;
    Ref<DialogLoadModelComponent> model_;
    Text heroInstanceId_;  // empty when the player doesn't have the hero
    int currentEquipSkinId_ = 0, selected_ = 0;
};

}  // namespace talvenor
