#include "modes/castle_lord/UICastleSeason.h"

#include "assets/SpriteResource.h"
#include "data/ClientCastleLordManager.h"
#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/scene/Templates.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "model/config/ConfigCastleLord.h"
#include "model/config/GameConfigManager.h"
#include "model/modes/Castle.h"
#include "model/modes/CastleLordInfo.h"
#include "modes/ModeSignals.h"
#include "modes/campaign/UIWorldMapComp.h"
#include "modes/castle_lord/PopupCastleInfo.h"
#include "modes/castle_lord/PopupCastleLordInfo.h"
#include "modes/castle_lord/UICastleBuyTicket.h"
#include "modes/castle_lord/UICastleLordReward.h"
#include "net/NetSignals.h"
#include "pvp/PopupLeaderboard.h"
#include "ui/UIDialog.h"
#include "ui/UIManager.h"
#include "ui/widgets/AvatarSlotComp.h"
#include "ui/widgets/CountTimerComp.h"

namespace talvenor {

/// A castle beside the way through its chapter.
struct CastleOnMap : Component {
    Ref<Image> imgCastle;
    Ref<Label> txtCastleName;
    Ref<AvatarSlotComp> pnlOwner;
    Ref<SceneObject> fxCastleProtected;
    int chapter = 0;

    void OnClickedCastle() { UICastleSeason::OpenCastle(chapter); }

    void SetupCastle(const ConfigCastleLordRecord& record, const ClientDataPlayer& me) {
        chapter = record.id;
        Owner().name = "castle_" + std::to_string(chapter);
        const auto castle = Castles().GetCastleData(chapter);
        const Vector2 place = record.GetPos();
        transform().SetLocalPosition({place.x, place.y, 0});
        imgCastle->SetPicture(SpriteResource::GetCastleSprite(castle && castle->ownerId == me.PlayerId));
        imgCastle->SetMaterial(me.Statistic.Stage < record.unlockStage ? SpriteResource::UIGrayScale
                                                                       : nullptr);
        txtCastleName->SetText(Translate(record.GetKeyName()));
        pnlOwner->Owner().SetActive(castle && !castle->ownerId.empty());
        if (castle)
            pnlOwner->Render(castle->ownerId, castle->ownerServer, castle->ownerAvatar, castle->ownerFrame,
                             castle->ownerLevel, "");
        fxCastleProtected->SetActive(castle && castle->IsBeingProtected());
    }
    Transform& transform() { return Owner().transform; }
};

DESCRIBE(CastleOnMap, MEMBERS(imgCastle, txtCastleName, pnlOwner, fxCastleProtected),
         Operation<&Self::OnClickedCastle>());
DESCRIBE(UICastleSeason, MEMBERS(txtCastleInfo), Member<&Self::btnTicket, &Self::OnClickedBuyTicket>(),
         Member<&Self::btnReward, &Self::OnClickedReward>(), Member<&Self::btnStore, &Self::OnClickedStore>(),
         Operation<&Self::OnClickedLeaderboard>());

void UICastleSeason::OnCreated() {
    Messages::Listen<&UICastleSeason::ShowTickets>(MessageType::OnBuyTicketCastleSuccess, this);
    Messages::Listen<&UICastleSeason::ShowAgain>(MessageType::OnReceiveCastleDataFromServer, this);
}

void UICastleSeason::Show(const Ref<SceneObject>& chapters) {
    chapters_ = chapters;
    const bool isRunning = Castles().IsEventRunning();
    Owner().SetActive(static_cast<bool>(chapters));
    if (!chapters) return;
    for (const Ref<Button>& button : {btnTicket, btnReward}) button->Owner().SetActive(isRunning);
    if (!isRunning) return txtCastleInfo->Say(Translate("UI_SEASON_HAD_FINISHED"));
    txtCastleInfo->Init(
        {}, Castles().GetConcludeTime(), [this] { ShowAgain(); }, "UI_END_IN");
    ShowTickets();
    for (int i = 0; i < chapters->ChildCount(); ++i) {
        auto* entry = chapters->Child(i)->Get<UIWorldMapComp>();
        const auto* record =
            entry ? GameConfigManager::ConfigCastleLord->GetConfigById(entry->chapter) : nullptr;
        if (!record) continue;
        auto* castle = entry->Owner().GetInChildren<CastleOnMap>(true);
        if (!castle)
            castle = SceneObject::Copy(Resources::Load<SceneObject>("Widgets/CastleOnMap"), &entry->Owner())
                         ->Get<CastleOnMap>();
        castle->SetupCastle(*record, Me());
    }
}

void UICastleSeason::ShowTickets() {
    btnTicket->Owner().GetInChildren<Label>(true)->SetText(std::to_string(Me().GetTotalCastleTicket()));
}

void UICastleSeason::OpenCastle(int chapter) {
    const auto castle = Castles().GetCastleData(chapter);
    const bool isMine = castle && castle->ownerId == Me().PlayerId;
    isMine ? OpenDialog<PopupCastleLordInfo>(chapter) : OpenDialog<PopupCastleInfo>(chapter);
}

// --- Buttons

static SceneObject& ScreenOf(Component& part) { return part.Owner().GetInParents<UIDialog>()->Owner(); }

void UICastleSeason::OnClickedBuyTicket() {
    const auto info = Me().Data.KeyCastleLord.castleLordInfo;
    if (info && info->timeBuyTicket >= UICastleBuyTicket::kMax)
        return ShowFloatingText("UI_EXCEED_TIME_BUY_TICKET");
    CastlePanel::Open<UICastleBuyTicket>(ScreenOf(*this), "UICastleBuyTicket");
}
void UICastleSeason::OnClickedReward() {
    CastlePanel::Open<UICastleLordReward>(ScreenOf(*this), "UICastleLordReward");
}
void UICastleSeason::OnClickedStore() { OpenDialog(UIDialogName::PopupCastleStore); }
void UICastleSeason::OnClickedLeaderboard() {
    OpenDialog<PopupLeaderboard>({LeaderboardType::CASTLE_LORD, PopupLeaderboard::Source::Others});
}

}  // namespace talvenor
