#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/scene/SceneObject.h"
#include "net/api/RequestSender.h"

namespace talvenor {

class Button;
class ClientDataPlayer;
class DialogLoadModelComponent;
class HeroTierComp;
class Label;
struct ConfigHeroSkinRecord;

/// The skins of a hero, on the hero's page. A tap tries a skin on. The hero can wear skins that the player
/// has; for other skins, the page says where to get them.
class PopupHeroSkin : public Component {
public:
    Ref<SceneObject> skinAvatarContainer;
    Ref<Label> txt_skin_bonus_title, txt_skin_bonus;
    Ref<Button> btn_equip_or_acquire;
    Ref<Label> txt_equip_or_acquire;
    Ref<SceneObject> pnl_acquire_skin, pnlAcquireContent;

    /// Shows the hero's skins. The player tries them on at `model`.
    void LoadData(HeroTierComp& tile, const ClientDataPlayer& player,
                  const Ref<DialogLoadModelComponent>& model);
    void OnSkinSelected(int skinId);
    void OnEquipOrAquireSkinClicked();
    /// Closes the panel with the ways to get a skin. Returns false if it wasn't open.
    bool OnCloseAcquirePanel();
    int Selected() const { return selected_; }
    /// Sends the request to wear a skin.
    RequestSender ask{this};

private:
    /// A way to get a skin: its name, when it ends, and where it leads.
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
