#include "ui/menu/CurrencyController.h"

#include "assets/SpriteResource.h"
#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/text/Markup.h"
#include "engine/text/Translate.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "foundation/QEVGameConst.h"
#include "heroes/HeroSignals.h"
#include "model/config/ConfigAccountLevel.h"
#include "model/rules/GameUtils.h"
#include "social/SocialSignals.h"
#include "ui/GameUtilsTexts.h"
#include "ui/UIManager.h"
#include "ui/widgets/AvatarSlotComp.h"
#include "ui/widgets/OwnedCurrency.h"

namespace talvenor {

DESCRIBE(CurrencyController, MEMBERS(avatar, txtUserName, txtLevel, txtPowerRating, sldExp));

void CurrencyController::OnCreated() { instance = this; }

/// Updates the power, because heroes may have joined while the bar was hidden.
void CurrencyController::OnEnabled() { OnPowerRatingChange(); }

void CurrencyController::OnFirstFrame() {
    SubscribePlayerMeDataEvent();
    Messages::Listen<&CurrencyController::OnChangeUserAvatar>(MessageType::OnMainMenuChangeUserAvatar, this);
    Messages::Listen<&CurrencyController::OnChangeUserFrame>(MessageType::OnMainMenuChangeUserFrame, this);
    Messages::Listen<&CurrencyController::OnPowerRatingChange>(MessageType::OnReceivedHeroItem, this);
}

void CurrencyController::SubscribePlayerMeDataEvent() {
    const ClientDataPlayer& me = Me();
    avatar->Render(me);
    UpdateUserName(me.Profile.DisplayName());
    exp_ = me.Statistic.Exp;
    OnLevelChange(me.Statistic.Level);
    OnPowerRatingChange();
    me.Profile.OnDisplayNameChange.Add<&CurrencyController::UpdateUserName>(this);
    me.Statistic.OnLevelChanged.Add<&CurrencyController::OnLevelChange>(this);
    me.Statistic.OnExpChanged.Add<&CurrencyController::OnExpChange>(this);
    me.Inventory.OnTotalPowerChanged.Add<&CurrencyController::OnPowerRatingChange>(this);
}

void CurrencyController::UpdateUserName(const Text& name) {
    const bool isNew = name.empty() || name == QEVGameConst::PREFIX_DEFAULT_NICK_NAME;
    txtUserName->SetText(isNew ? Translate("UI_NEW_PLAYER") : EscapeMarkup(name));
    txtUserName->SetIcon(isNew ? SpriteResource::GetSprite("icon_edit") : nullptr);  // a tap changes it
}

/// Prefers the dialog or page in front, which may cover the bar. Also finds hidden widgets of the bar,
/// because it is still hidden after a battle.
Ref<SceneObject> CurrencyController::PlaceOf(const Text& currency) const {
    const auto find = [&](const SceneObject& tree, bool alsoHidden = false) -> Ref<SceneObject> {
        for (const Ref<OwnedCurrency>& owned : tree.GetAllInChildren<OwnedCurrency>(alsoHidden))
            if (owned->code == currency) return &owned->Owner();
        return nullptr;
    };
    const Ref<SceneObject> dialogs = UIManager::Instance().rtViewRect();
    for (int i = dialogs ? dialogs->ChildCount() : 0; i-- > 0;)
        if (const auto place = find(*dialogs->Child(i))) return place;
    if (const auto place = find(*Owner().Parent())) return place;
    if (const auto place = find(Owner(), true)) return place;
    return &avatar->Owner();
}

void CurrencyController::OnLevelChange(int level) {
    txtLevel->SetText(Translate("UI_LEVEL_COMPACT") + std::to_string(level));
    avatar->RenderLevel(level);
    level_ = level;
    ShowExp();
}

void CurrencyController::OnExpChange(int exp) {
    exp_ = exp;
    ShowExp();
}

void CurrencyController::ShowExp() { sldExp->SetValue(ConfigAccountLevel::GetFillExpPercent(level_, exp_)); }

void CurrencyController::OnPowerRatingChange() {
    if (ClientDataPlayer* me = PlayerMe())
        txtPowerRating->SetText(GameUtils::MinimizeValue(me->Inventory.UpdateTotalPowerRating(*me), false));
}

void CurrencyController::OnChangeUserAvatar(int avatarId) { avatar->RenderUserAvatar(avatarId); }
void CurrencyController::OnChangeUserFrame(int frameId) { avatar->RenderUserFrame(frameId); }

}  // namespace talvenor
