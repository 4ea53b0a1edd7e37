#include "ui/reddot/UINotificationManager.h"

#include <algorithm>
#include <map>
#include <vector>

#include "assets/ZKGameObjectUtils.h"
#include "config/ConfigFeatureUnlock.h"
#include "config/ConfigResonate.h"
#include "config/GameFeature.h"
#include "data/ClientDataPlayer.h"
#include "engine/scene/SceneObject.h"
#include "heroes/progression/ShopResonate.h"
#include "ui/reddot/BaseNotificationComponent.h"

namespace talvenor {

using Dots = std::vector<Ref<BaseNotificationComponent>>;

static std::map<NoticeType, Dots>& Notices() {
    static auto& notices = *new std::map<NoticeType, Dots>;
    return notices;
}

void UINotificationManager::AddNotificationComponent(const Ref<BaseNotificationComponent>& comp) {
    if (comp->typeNoti == NoticeType::NONE) return;
    Dots& dots = Notices()[comp->typeNoti];
    std::erase_if(dots, [](const auto& dot) { return !dot; });
    if (std::ranges::find(dots, comp) == dots.end()) dots.push_back(comp);
}

void UINotificationManager::AddChildsNotiComponent(const Ref<SceneObject>& parent) {
    for (const auto& comp : parent->GetAllInChildren<BaseNotificationComponent>(true))
        AddNotificationComponent(comp);
}

void UINotificationManager::CheckAddNotiComponent(const Ref<BaseNotificationComponent>& comp,
                                                  const Ref<SceneObject>& notiHolder) {
    if (!comp->IsNoticeable()) return RemoveNotificationObject(comp);
    AddNotificationComponent(comp);
    if (!comp->ImageNoti && notiHolder) {
        const Ref<SceneObject> dot = notiHolder->Child(0);
        comp->ImageNoti = dot ? dot : ZKGameObjectUtils::LoadGameObject(notiHolder, "Widgets/RedDot", true);
    }
    comp->CheckShowNotice();
}

void UINotificationManager::RemoveNotificationObject(const Ref<BaseNotificationComponent>& comp) {
    if (auto dots = Notices().find(comp->typeNoti); dots != Notices().end()) std::erase(dots->second, comp);
    if (comp->ImageNoti) Destroy(std::exchange(comp->ImageNoti, nullptr));
}

void UINotificationManager::CheckShowNotice(NoticeType type) {
    const Dots dots = Notices()[type];
    for (const auto& dot : dots)
        if (dot) dot->CheckShowNotice();
}

bool UINotificationManager::CheckOpenSlotBlessing() {
    const ClientDataPlayer* me = ClientDataPlayer::PlayerMe();
    if (!me || !ConfigFeatureUnlock::IsUnlocked(GameFeature::Resonate, me->Statistic.Stage)) return false;
    const auto& resonance = me->Data.KeyShop.shopResonate;
    return resonance && !resonance->slotData.IsNull() &&
           me->Currency.BlessingEssence >=
               ConfigResonate::GetCostByBlessingEssence(resonance->slotData.Count() + 1);
}

}  // namespace talvenor
