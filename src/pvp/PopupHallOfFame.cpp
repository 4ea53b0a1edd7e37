#include "pvp/PopupHallOfFame.h"

#include "assets/SpriteResource.h"
#include "data/DataSignals.h"
#include "data/Me.h"
#include "data/PFDataManager.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Markup.h"
#include "engine/text/Strings.h"
#include "engine/text/Translate.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "model/config/ConfigTower.h"
#include "model/modes/TowerRace.h"
#include "model/pvp/HallOfFame.h"
#include "model/pvp/LeaderboardInfo.h"
#include "pvp/PopupLeaderboard.h"
#include "pvp/PvpSignals.h"
#include "ui/GameUtilsTexts.h"
#include "ui/UIManager.h"
#include "ui/reddot/UINotificationManager.h"
#include "ui/widgets/AvatarSlotComp.h"
#include "ui/widgets/PublicPlayer.h"

namespace talvenor {

DESCRIBE(UIHallOfFameComp, Extends<BaseNotificationComponent>(),
         MEMBERS(avatar, imgBoard, txt_title, txt_name, txt_progress, notiHolder),
         Operation<&Self::OnClick>());
DESCRIBE(PopupHallOfFame, Extends<UIDialog>(), Member<&Self::content>().Rows<UIHallOfFameComp>());

/// Shows the last known leaders until the server has sent the current ones.
void PopupHallOfFame::Shown() {
    ShowLeaders();
    Messages::ListenWhileShown<&PopupHallOfFame::ShowLeaders>(MessageType::OnHallOfFameUpdate, this);
    if (!useMockupData) PFDataManager::Instance().InitHallOfFame();
}

void PopupHallOfFame::ShowLeaders() {
    const auto boards = HallOfFameBoard::All();
    Rows(content, boards.size(), [&](int i, UIHallOfFameComp& tile) { tile.Setup(boards[i].type); });
}

void UIHallOfFameComp::Setup(LeaderboardType type) {
    type_ = type;
    const bool isCampaign = type == LeaderboardType::CAMPAIGN, isTower = type == LeaderboardType::TOWER;
    const LeaderboardInfo& info = *LeaderboardInfo::Of(type);
    Owner().Get<Image>()->SetPicture("door_" + (isCampaign ? "camp" : ToLower(ToString(type))) + "_free");
    imgBoard->SetPicture(info.icon);
    txt_title->SetText(Translate(info.title));

    const auto leader = PFDataManager::Instance().BestOf(*HallOfFameBoard::Of(type));
    avatar->Owner().SetActive(leader != nullptr);
    txt_name->SetText(leader ? EscapeMarkup(PublicPlayer::Of(*leader).ShownName())
                             : Translate("UI_NOBODY_YET"));
    txt_progress->Owner().SetActive(leader != nullptr);
    if (leader) {
        avatar->Render(PublicPlayer::Of(*leader));
        txt_progress->SetText(
            isCampaign ? Translate("UI_STAGE_NUMBER", GameUtils::GetStageName(leader->StatValue, 2))
            : isTower  ? Translate("UI_FLOOR_NAME",
                                   ConfigTower::Of(TowerRace::Normal).CapAtLastFloor(leader->StatValue))
                       : Translate("UI_X_POINT", leader->StatValue));
    }
    UINotificationManager::CheckAddNotiComponent(this, notiHolder);
}

void UIHallOfFameComp::OnClick() { OpenDialog<PopupLeaderboard>({type_, PopupLeaderboard::Source::HOF}); }

bool UIHallOfFameComp::CheckShowNotice() {
    const HallOfFameBoard* board = HallOfFameBoard::Of(type_);
    const bool shows = board && board->HasClaimable(Me(), PFDataManager::Instance().BestOf(*board).get());
    if (ImageNoti) ImageNoti->SetActive(shows);
    return shows;
}

void UIHallOfFameComp::OnEnabled() {
    Messages::ListenWhileShown<&UIHallOfFameComp::OnClaimedHallOfFameReward>(
        MessageType::OnClaimedHallOfFameReward, this);
}
}  // namespace talvenor
