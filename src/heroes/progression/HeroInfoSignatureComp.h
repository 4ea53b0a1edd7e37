#pragma once

#include <memory>

#include "engine/scene/SceneObject.h"
#include "model/data/ItemInstance.h"

namespace talvenor {

class ClientDataPlayer;
class Image;
class Label;
struct BattleHeroInfo;
struct ConfigSignatureItemRecord;

/// The place of the signature item on a hero's page.
class HeroInfoSignatureComp : public Component {
public:
    Ref<Image> imgSignature, imgSigRarity;
    Ref<Label> txtLevel;
    Ref<SceneObject> imgPlus, imgLock, imgNoti;

    /// `owner` is null for the player's own heroes.
    void RenderData(const ItemRef& hero, const std::shared_ptr<ClientDataPlayer>& owner);
    /// Shows the item of an enemy's hero, which can't be opened.
    void RenderEnemy(const BattleHeroInfo& enemy);
    void OnSignatureClicked();

private:
    /// `item` is null while the hero can't have one.
    void Show(const ConfigSignatureItemRecord* item, int level);

    ItemRef hero_;
    std::shared_ptr<ClientDataPlayer> owner_;
};

}  // namespace talvenor
