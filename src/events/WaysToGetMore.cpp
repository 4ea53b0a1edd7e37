#include "events/WaysToGetMore.h"

#include "assets/SpriteResource.h"
#include "data/Me.h"
#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/time/After.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "events/EventTimes.h"
#include "model/config/ConfigFeatureUnlock.h"
#include "model/config/GameConfigManager.h"
#include "model/events/EventModel.h"
#include "model/events/GameEventType.h"
#include "shop/merchant/BeginnerPackTab.h"
#include "ui/AddPanel.h"
#include "ui/UIDialog.h"
#include "ui/UIManager.h"
#include "ui/UnlockText.h"
#include "ui/menu/PopupFeatureLocked.h"
#include "ui/menu/UIRemote.h"
#include "ui/widgets/OnTap.h"

namespace talvenor {

struct WayToGetMoreComp : Component {
    Ref<Image> imgPlace;
    Ref<Label> txtName, txtTime;
    Ref<Button> btnGo;
};
DESCRIBE(WayToGetMoreComp, MEMBERS(imgPlace, txtName, txtTime, btnGo));
DESCRIBE(WaysToGetMore, Extends<OverPanel>(), Member<&Self::content>().Rows<WayToGetMoreComp>());

static void Go(const WayToGetMore& way, const Ref<UIDialog>& from) {
    if (way.isOver && way.isOver()) return ShowFloatingText("UI_DROPS_HAVE_ENDED");
    if (way.feature != GameFeature::None && !Me().IsUnlocked(way.feature)) {
        const auto* row = GameConfigManager::configFeatureUnlock->GetConfigByFeature(ToString(way.feature));
        return OpenDialog<PopupFeatureLocked>({UnlockTextAfter(row ? row->stage : 0)});
    }
    if (!way.dialog) return UIRemote::Show(way.to);
    if (from) from->CloseDialog();
    OpenDialog(*way.dialog);
}

std::vector<WayToGetMore> WaysToGetMore::ForEventItem(const EventModel& event) {
    using enum UIDirection;
    using From = EventItemCanCollectable;
    const std::pair<From, WayToGetMore> places[] = {
        {From::AFK, {"UI_IDLE_CHEST", "idle_chest_3", {POPUP_COLLECT_IDLE_REWARD}}},
        {From::DAILY_QUEST, {"UI_QUESTS", "icon_quest", {POPUP_DAILY_QUEST}}},
        {From::DUNGEON_MODE,
         {"UI_DUNGEON", "icon_dungeon", {TAB_FORTRESS, POPUP_DUNGEON}, {}, GameFeature::Fortress}},
        {From::CLAN_BOSS, {"UI_CLAN_BOSS", "icon_clan_boss", {TAB_SOCIAL, CLAN}, {}, GameFeature::Clan}},
        {From::LUNAR_BOSS_HUNT, {"UI_HUB_LUNAR_BOSS", "face_bosskaiser", {EVENT_LUNAR_BOSS}}},
        {From::NAGA_BOSS_HUNT,
         {.name = "UI_HUB_NAGA_BOSS",
          .picture = "face_bossnagaqueen",
          .dialog = UIDialogName::PopupEventNagaBoss}}};
    const GameEventType type = *event.Type();
    std::vector<WayToGetMore> ways;
    for (const auto& [place, way] : places) {
        // Treasures drop in the dungeon, although the event's table doesn't list it.
        const bool isThere = event.IsCollectableFrom(place) ||
                             (place == From::DUNGEON_MODE && type == GameEventType::Treasure_Hunter);
        if (!isThere) continue;
        ways.push_back(way);
        ways.back().time = [type] { return EventTimes::DropsEndText(type); };
    }
    if (BeginnerPackTab::HasEventOffer(Me(), event.Item()))
        ways.push_back({"UI_EVENT_OFFER", "icon_merchant", {MERCHANT_EVENT_DEALS}, [type] {
                            return EventTimes::EndText(type);
                        }});
    return ways;
}

void WaysToGetMore::Show(UIDialog& dialog, std::vector<WayToGetMore> ways) {
    Ref<WaysToGetMore> panel = dialog.Owner().GetInChildren<WaysToGetMore>(true);
    if (!panel) panel = AddPanel<WaysToGetMore>(dialog);
    panel->ways_ = std::move(ways);
    Rows(panel->content, panel->ways_.size(), [&](int i, WayToGetMoreComp& row) {
        const WayToGetMore& way = panel->ways_[i];
        row.imgPlace->SetPicture(way.picture);
        row.txtName->SetText(Translate(way.name));
        OnTap(*row.btnGo, [way = way, from = Ref(&dialog)] { Go(way, from); });
    });
    panel->Owner().SetActive(false);
    panel->Owner().SetActive(true);
}

void WaysToGetMore::Hide(UIDialog& dialog) {
    if (const Ref<WaysToGetMore> panel = dialog.Owner().GetInChildren<WaysToGetMore>(true))
        panel->Owner().SetActive(false);
}

void WaysToGetMore::OnEnabled() {
    Tick();
    EveryUnscaled(1, Visit(), [this] { Tick(); });
}

void WaysToGetMore::Tick() {
    for (int i = 0; i < static_cast<int>(ways_.size()); ++i) {
        const std::string time = ways_[i].time ? ways_[i].time() : "";
        const Ref<Label> line = content->Child(i)->Get<WayToGetMoreComp>()->txtTime;
        line->Owner().SetActive(!time.empty());  // the clock is hidden if there is no time
        line->SetText(time);
    }
}

}  // namespace talvenor
