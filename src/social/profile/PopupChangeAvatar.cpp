#include "social/profile/PopupChangeAvatar.h"

#include <algorithm>
#include <vector>

#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Toggle.h"
#include "model/config/ConfigAvatar.h"
#include "model/config/ConfigHero.h"
#include "model/config/ConfigHeroSkin.h"
#include "model/config/GameConfigManager.h"
#include "model/heroes/HeroHelper.h"
#include "model/net/messages/AccountMessages.h"
#include "net/chat/ServerChatNetwork.h"
#include "platform/GameAnalytic.h"
#include "social/SocialSignals.h"
#include "social/profile/AvatarItemComp.h"
#include "social/profile/FrameItemComp.h"
#include "ui/GameUtilsTexts.h"
#include "ui/UIManager.h"
#include "ui/widgets/AvatarSlotComp.h"

namespace talvenor {

DESCRIBE(PopupChangeAvatar, Extends<UIDialog>(), MEMBERS(Preview, txtAvatarName), Child<ToggleGroup>("Tabs"),
         Member<&Self::ToggleAvatar, &Self::OnChangedTab>().In("Tabs").Caption("UI_PICTURES"),
         Member<&Self::ToggleFrame, &Self::OnChangedTab>().In("Tabs").Caption("UI_FRAMES"),
         Member<&Self::gridOfAvatars>().Rows<AvatarItemComp>(),
         Member<&Self::gridOfFrames>().Rows<FrameItemComp>(),
         Operation<&Self::OnButtonChangClick>().Button().Caption("UI_CHANGE"));

void PopupChangeAvatar::Shown() {
    chosenAvatar_ = currentAvatar_ = Me().Statistic.Avatar;
    chosenFrame_ = currentFrame_ = Me().Statistic.Frame;
    Preview->Render(Me());
    RenderUserAvatar(currentAvatar_);
    RenderListAvatar();
    RenderListFrame();
    ToggleAvatar->ShowOn(true);
    OnChangedTab();
}

void PopupChangeAvatar::OnChangedTab() {
    gridOfAvatars->SetActive(ToggleAvatar->IsOn());
    gridOfFrames->SetActive(ToggleFrame->IsOn());
    ScrollView::ShowTop(gridOfAvatars);
    const auto showChosen = [](const auto& items) {
        for (const auto& item : items)
            if (item->imgCheck->Owner().IsActive()) ScrollView::ShowItem(item->Owner());
    };
    showChosen(gridOfAvatars->GetAllInChildren<AvatarItemComp>());
    showChosen(gridOfFrames->GetAllInChildren<FrameItemComp>());
}

/// Returns each hero once, followed by its skins, and then the special avatars.
static std::vector<int> OwnAvatars() {
    std::vector<int> avatars;
    const std::vector<int> skins = Me().Inventory.GetAllOwnedSkinId();
    for (const ItemRef& item : Me().Inventory.FindFromItemClass("Hero")) {
        const auto* hero = HeroHelper::RowOf(*item);
        if (!hero || std::ranges::count(avatars, hero->id) > 0) continue;
        avatars.push_back(hero->id);
        for (int skin : skins)
            if (const auto* record = GameConfigManager::configHeroSkin->GetConfigRecordById(skin);
                record && record->heroId == hero->id)
                avatars.push_back(-skin);
    }
    for (const ItemRef& item : Me().Inventory.FindFromItemClass("Avatar"))
        if (const auto* record = GameConfigManager::ConfigAvatarNew->GetConfigByItemId(item->ItemId))
            avatars.push_back(record->id);
    return avatars;
}

void PopupChangeAvatar::RenderListAvatar() {
    const std::vector<int> avatars = OwnAvatars();
    Rows(gridOfAvatars, avatars.size(),
         [&](int i, AvatarItemComp& item) { item.Setup(*this, avatars[i], avatars[i] == currentAvatar_); });
}

void PopupChangeAvatar::RenderListFrame() {
    const auto& frames = GameConfigManager::configAvatarFrame->Records();
    Rows(gridOfFrames, frames.size(), [&](int i, FrameItemComp& item) {
        const ConfigAvatarFrameRecord& frame = *frames[i];
        const bool isOwned = frame.id == 0 || (!Me().Inventory.FindFromItemId(frame.itemId).empty());
        item.Setup(*this, frame, frame.id == currentFrame_, !isOwned);
    });
}

/// Returns the name of a picture. For its id, see SpriteResource::GetSpriteAvatar.
static std::string NameOf(int avatarId) {
    constexpr int kLastHero = 1000;
    if (avatarId > kLastHero) return Translate("UI_LORD_AVATAR");
    const auto* skin = GameConfigManager::configHeroSkin->GetConfigRecordById(-avatarId);
    const auto* hero = GameConfigManager::configHero->GetConfigRecordById(skin ? skin->heroId : avatarId);
    return hero ? GameUtils::GetNameHero(*hero) : "";
}

void PopupChangeAvatar::RenderUserAvatar(int avatarId) {
    Preview->RenderUserAvatar(avatarId);
    txtAvatarName->SetText(NameOf(avatarId));
}

void PopupChangeAvatar::OnItemSelect(AvatarItemComp& item) {
    chosenAvatar_ = item.AvatarId();
    for (const Ref<AvatarItemComp>& one : gridOfAvatars->GetAllInChildren<AvatarItemComp>())
        one->SetEquipped(one.Get() == &item);
    RenderUserAvatar(chosenAvatar_);
}
void PopupChangeAvatar::OnFrameSelect(FrameItemComp& frame) {
    chosenFrame_ = frame.FrameId();
    for (const Ref<FrameItemComp>& one : gridOfFrames->GetAllInChildren<FrameItemComp>())
        one->SetEquipped(one.Get() == &frame);
    Preview->RenderUserFrame(chosenFrame_);
}

// --- Requests. Picture and frame have one each: the first answer closes the dialog, and the second still
// counts.

void PopupChangeAvatar::OnButtonChangClick() {
    if (chosenAvatar_ == currentAvatar_ && chosenFrame_ == currentFrame_)
        return ShowFloatingText("UI_NO_CHANGES_MADE");
    if (chosenAvatar_ != currentAvatar_) RequestChangeAvatar(chosenAvatar_);
    if (chosenFrame_ != currentFrame_) RequestChangeFrame(chosenFrame_);
}

static void OnChanged(Signal<int> change, int id) {
    constexpr float kSoon = 2;  // seconds
    Messages::Send(change, id);
    UIManager::Instance().HideDialog(UIDialogName::PopupChangeAvatar);
    ServerChatNetwork::Instance().SendUpdateProfileMessage(kSoon);
}

void PopupChangeAvatar::RequestChangeAvatar(int avatarId) {
    picture_.Send(ChangeAvatarRequest{.heroId = avatarId}, [avatarId] {
        OnChanged(MessageType::OnMainMenuChangeUserAvatar, avatarId);
        GameAnalytic::AvatarChange(avatarId);
    });
}
void PopupChangeAvatar::RequestChangeFrame(int frameId) {
    frame_.Send(ChangeFrameRequest{.frameId = frameId},
                [frameId] { OnChanged(MessageType::OnMainMenuChangeUserFrame, frameId); });
}

}  // namespace talvenor
