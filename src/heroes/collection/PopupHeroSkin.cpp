#include "heroes/collection/PopupHeroSkin.h"

#include <algorithm>
#include <cmath>

#include "assets/SpriteResource.h"
#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/describe/Enum.h"
#include "engine/text/Translate.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "events/items/PopupEventExchange.h"
#include "foundation/UtcTime.h"
#include "heroes/HeroSignals.h"
#include "heroes/collection/DialogLoadModelComponent.h"
#include "items/ItemSignals.h"
#include "model/config/ConfigEvent.h"
#include "model/config/ConfigHero.h"
#include "model/config/ConfigHeroSkin.h"
#include "model/config/ConfigHeroSkinShop.h"
#include "model/config/GameConfigManager.h"
#include "model/config/UIDirection.h"
#include "model/events/GameEventType.h"
#include "model/net/messages/HeroMessages.h"
#include "model/shop/OfferEvents.h"
#include "ui/GameUtilsTexts.h"
#include "ui/UIManager.h"
#include "ui/widgets/HeroTierComp.h"
#include "ui/widgets/OnTap.h"

namespace talvenor {

struct SkinAvatarComp : Component {
    Ref<SceneObject> Mark;
    Ref<Image> ImageAvatar;
};
struct PopupHeroSkinAcquireComp : Component {
    Ref<Label> txtTitle, txtDropEnds;
    Ref<Button> btnGo;
};
DESCRIBE(SkinAvatarComp, MEMBERS(Mark, ImageAvatar));
DESCRIBE(PopupHeroSkinAcquireComp, MEMBERS(txtTitle, txtDropEnds, btnGo));
DESCRIBE(PopupHeroSkin, Member<&Self::skinAvatarContainer>().Rows<SkinAvatarComp>(),
         MEMBERS(txt_skin_bonus_title, txt_skin_bonus),
         Member<&Self::btn_equip_or_acquire, &Self::OnEquipOrAquireSkinClicked>(),
         MEMBERS(txt_equip_or_acquire, pnl_acquire_skin),
         Member<&Self::pnlAcquireContent>().Rows<PopupHeroSkinAcquireComp>());

/// Returns a line for each stat that a skin raises.
static std::string GetBonusStatsForDisplay(const ConfigHeroSkinRecord& skin) {
    const std::pair<std::string_view, float> stats[] = {
        {"UI_MAX_HP", static_cast<float>(skin.maxHpPercentBonus)},
        {"UI_ATTACK_DAMAGE", static_cast<float>(skin.atkDamagePercentBonus)},
        {"UI_ATTACK_SPEED", skin.atkSpeedPercentBonus},
        {"UI_ATTACK_RANGE", skin.atkRangePercentBonus},
        {"UI_ATTACK_POINT", skin.atkPointPercentBonus},
        {"UI_MOVE_SPEED", skin.movementSpeedPercentBonus},
        {"UI_DEFENSE", static_cast<float>(skin.defensePercentBonus)},
        {"UI_EVASION", skin.evasionPercentBonus},
        {"UI_CRITICAL_RATE", skin.critRatePercentBonus},
        {"UI_PHYSIC_RESIST", skin.physicResistPercentBonus},
        {"UI_MAGIC_RESIST", skin.magicResistPercentBonus},
        {"UI_LIFE_LEECH", skin.lifeLeechPercentBonus},
        {"UI_REDUCE_CC", skin.reduceCCPercentBonus}};
    std::string lines;
    for (const auto& [term, bonus] : stats)
        if (bonus != 0)
            lines +=
                Translate("UI_NAMED", Translate(term), Format("<color=#00FF3C>+{0:0.##}%</color>\n", bonus));
    return lines;
}

void PopupHeroSkin::LoadData(HeroTierComp& tile, const ClientDataPlayer& player,
                             const Ref<DialogLoadModelComponent>& model) {
    tile_ = &tile;
    model_ = model;
    // Looks for the player's hero, because the merchant shows skins on a tile without it.
    const ItemRef hero = player.Inventory.FirstOfItemId(tile.config->catalogId);
    heroInstanceId_ = hero ? hero->ItemInstanceId : Text();
    currentEquipSkinId_ = hero ? MyInventory::GetHeroSkinEquipped(player.Data.KeyEquippedGear, *hero) : 0;
    btn_equip_or_acquire->Owner().SetActive(&player == &Me());
    OnCloseAcquirePanel();
    selected_ = currentEquipSkinId_;
    // The pages where the player gets skins open over this one.
    Messages::ListenWhileShown<&PopupHeroSkin::Show>(MessageType::OnAcquireSkin, this);
    Show();
}

bool PopupHeroSkin::IsOwned(int skinId) const {
    return std::ranges::count(Me().Inventory.GetAllSkinIdOwnedByHero(tile_->config->id), skinId) > 0;
}

void PopupHeroSkin::Show() {
    const ConfigHeroRecord& hero = *tile_->config;
    const ConfigHeroSkinRecord own(0, hero.id, hero.name, hero.name);
    std::vector<const ConfigHeroSkinRecord*> skins{&own};
    for (const ConfigHeroSkinRecord* skin : GameConfigManager::configHeroSkin->Records())
        if (skin->heroId == hero.id) skins.push_back(skin);
    Rows(skinAvatarContainer, skins.size(), [&](int i, SkinAvatarComp& avatar) {
        avatar.ImageAvatar->SetPicture(SpriteResource::GetSprite(skins[i]->avatar));
        avatar.Mark->SetActive(skins[i]->id == selected_);
        OnTap(avatar.Owner().GetOrAdd<Button>(), [this, skin = skins[i]->id] { OnSkinSelected(skin); });
    });

    const auto* skin = GameConfigManager::configHeroSkin->GetConfigRecordById(selected_);
    txt_skin_bonus_title->SetText(Translate(skin ? "UI_SKIN_BONUS" : "UI_NO_SKIN_STAT_BONUS"));
    txt_skin_bonus->SetText(skin ? GetBonusStatsForDisplay(*skin) : "");
    const bool isWorn = selected_ == currentEquipSkinId_;
    btn_equip_or_acquire->SetInteractable(!isWorn);
    txt_equip_or_acquire->SetText(Translate(isWorn               ? "UI_EQUIPED"
                                            : IsOwned(selected_) ? "UI_EQUIP"
                                                                 : "UI_ACQUIRE"));
}

void PopupHeroSkin::OnSkinSelected(int skinId) {
    // A page opened by the merchant shows the hero's own look at first, even if he wears a skin.
    if (selected_ == skinId && model_->skinId == skinId) return;
    selected_ = skinId;
    OnCloseAcquirePanel();
    model_->LoadModel(tile_->config->id, skinId);
    Show();
}

void PopupHeroSkin::OnEquipOrAquireSkinClicked() {
    if (!IsOwned(selected_)) return RenderAcquireOptions();
    if (heroInstanceId_.empty()) return ShowFloatingText("UI_HERO_NEED_FOR_EQUIP_SKIN");
    RequestEquipSkin();
}

void PopupHeroSkin::RequestEquipSkin() {
    if (selected_ == currentEquipSkinId_) return;
    const int skinId = selected_;
    const Text hero = heroInstanceId_;
    ask.Send(SkinEquipRequest{.heroInstanceId = hero, .skinId = skinId}, [this, hero, skinId] {
        Messages::Send(MessageType::OnReceivedHeroItem);
        if (!tile_ || heroInstanceId_ != hero) return;
        currentEquipSkinId_ = skinId;
        if (tile_->heroInstanceId() == hero) tile_->LoadUI(Me().Inventory.FindFromInstanceId(hero));
        Show();
    });
}

/// Opens the event that a skin comes from. All events except The_Lost_Treasure trade skins for an item, in
/// one shared dialog.
static void ShowEvent(GameEventType event) {
    if (event == GameEventType::The_Lost_Treasure) return OpenDialog(UIDialogName::PopupEventLostTreasure);
    OpenDialog<PopupEventExchange>({event});
}

std::vector<PopupHeroSkin::Way> PopupHeroSkin::WaysToGet(const ConfigHeroSkinRecord& skin) const {
    const DateTime now = UtcTime::Now();
    const auto until = [&](DateTime end) {
        const auto seconds = static_cast<int>(std::nearbyint((end - now).TotalSeconds()));
        return Translate("UI_EXPIRE_IN") + " " + GameUtils::GetStringTimeByTotalSeconds(seconds + 1);
    };
    std::vector<Way> ways;
    const auto* event = skin.eventSources.empty()
                            ? nullptr
                            : GameConfigManager::configEvent->GetConfigRecordById(skin.eventSources[0]);
    const auto type = event ? ParseEnum<GameEventType>(event->eventType) : std::nullopt;
    if (type && ConfigEvent::IsEventPlayerActive(*type, Me().Statistic.Stage))
        ways.push_back(
            {Translate("UI_EVENT"), until(event->dtExpiredAt), [type = *type] { ShowEvent(type); }});
    const auto& offers = Me().Data.KeyEventOffer.EventSkinOffer;
    if (offers && offers->IsActive(skin.catalogId))
        ways.push_back({Translate("UI_EVENT_OFFER"),
                        until(offers->GetSkinOfferbySkinCatalogId(skin.catalogId)->endDate),
                        [id = Text(skin.catalogId)] { OpenDialog(UIDialogName::PopupSkinOffer, id); }});
    for (const ConfigHeroSkinShopRecord* offer : GameConfigManager::ConfigHeroSkinShop->Records())
        if (offer->skinId == skin.id && offer->available)
            ways.push_back({Translate("UI_MERCHANT"), Translate("UI_UNLIMITED"), [] {
                                OpenDialog(UIDialogName::PopupMerchantNew, UIDirection::MERCHANT_SKIN_OFFER);
                            }});
    return ways;
}

void PopupHeroSkin::RenderAcquireOptions() {
    const auto* skin = GameConfigManager::configHeroSkin->GetConfigRecordById(selected_);
    const std::vector<Way> ways = skin ? WaysToGet(*skin) : std::vector<Way>();
    ShowWays(true);
    Rows(pnlAcquireContent, ways.size(), [&](int i, PopupHeroSkinAcquireComp& row) {
        row.txtTitle->SetText(ways[i].title);
        row.txtDropEnds->SetText(ways[i].end);
        OnTap(*row.btnGo, [this, go = ways[i].go] {
            OnCloseAcquirePanel();
            go();
        });
    });
}

bool PopupHeroSkin::OnCloseAcquirePanel() {
    const bool wasOpen = pnl_acquire_skin->IsActive();
    ShowWays(false);
    return wasOpen;
}

/// Shows or hides the ways to get the skin. They take the place of its bonus.
void PopupHeroSkin::ShowWays(bool isOn) {
    pnl_acquire_skin->SetActive(isOn);
    txt_skin_bonus_title->Owner().SetActive(!isOn);
    txt_skin_bonus->Owner().SetActive(!isOn);
}

}  // namespace talvenor
