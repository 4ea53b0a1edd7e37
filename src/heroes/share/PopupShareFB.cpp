#include "heroes/share/PopupShareFB.h"

#include "assets/SpriteResource.h"
#include "assets/ZKGameObjectUtils.h"
#include "data/Me.h"
#include "engine/describe/Describe.h"
#include "engine/draw/Painter.h"
#include "engine/draw/Picture.h"
#include "engine/draw/Screen.h"
#include "engine/io/Files.h"
#include "engine/text/Markup.h"
#include "engine/time/After.h"
#include "engine/ui/Box.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "heroes/collection/DialogLoadModelComponent.h"
#include "heroes/collection/HeroTierInfoComp.h"
#include "heroes/collection/RaceBackground.h"
#include "heroes/collection/UIHeroSkillComp.h"
#include "heroes/share/CardFan.h"
#include "heroes/share/UICardShare.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "model/net/messages/AccountMessages.h"
#include "net/api/ServerAPINetwork.h"
#include "platform/ShareSheet.h"
#include "ui/GameUtilsTexts.h"
#include "ui/UIManager.h"
#include "ui/widgets/PublicPlayer.h"

namespace talvenor {

DESCRIBE(PopupShareFB, Extends<UIDialog>(),
         MEMBERS(share1, share10, imgBackGround, img_race, img_class, txt_name, tierInfo, skillUltimate,
                 skill1, modelHolder), Member<&Self::pnl_cards>().Rows<UICardShare>(),
         MEMBERS(img_player_avatar, img_player_avatar_10, txt_player_name, txt_player_name_10, txt_player_id,
                 txt_player_id_10));

void PopupShareFB::Share(const ConfigHeroRecord& hero) { OpenDialog<PopupShareFB>({Type::Share1, {&hero}}); }

static PopupShareFB::Param Mockup() {
    PopupShareFB::Param ten{PopupShareFB::Type::Share10};
    for (int id = 1; id <= 10; ++id)
        ten.configs.push_back(GameConfigManager::configHero->GetConfigRecordById(id));
    return ten;
}

void PopupShareFB::Shown() {
    if (useMockupData) param_ = Mockup();
    if (param_.configs.empty()) return CloseDialog();
    const bool isOne = param_.type == Type::Share1;
    share1->SetActive(isOne);
    share10->SetActive(!isOne);
    // The layout is wider than the screen, so it is scaled to fit; the picture gets its full size.
    share10->transform.SetLocalScale(Vector3(Screen::Size().x / share10->Get<Box>()->Area().width));
    isOne ? Setup(*param_.configs[0]) : Setup10(param_.configs);

    for (const Ref<Image>& picture : {img_player_avatar, img_player_avatar_10})
        ZKGameObjectUtils::SetHeroAvatarSprite(*picture, Me().Statistic.Avatar);
    for (const Ref<Label>& name : {txt_player_name, txt_player_name_10})
        name->SetText(EscapeMarkup(PublicPlayer::Of(Me()).ShownName()));
    for (const Ref<Label>& id : {txt_player_id, txt_player_id_10})
        id->SetText("ID: " + std::string(Me().PlayerId));
    constexpr float kSeen = 0.6f;  // seconds, including the opening animation
    if (!useMockupData)
        sharing_ =
            AfterUnscaled(kSeen, this, [this, layout = isOne ? share1 : share10] { ShareFB(*layout); });
}

void PopupShareFB::Setup(const ConfigHeroRecord& hero) {
    ShowRaceBackground(imgBackGround, hero.Race_());
    txt_name->SetText(GameUtils::GetNameHero(hero));
    img_race->SetPicture(SpriteResource::GetRaceSprite(hero.Race_()));
    img_class->SetPicture(SpriteResource::GetClassSprite(hero.Classes_()));
    tierInfo->LoadTier(hero);
    skillUltimate->LoadUI(hero, 0);
    skill1->LoadUI(hero, 1);
    modelHolder->LoadModel(hero.id);
}

void PopupShareFB::Setup10(const List<const ConfigHeroRecord*>& heroes) {
    const std::vector<CardFan::Card> cards = CardFan::Spread(heroes);
    Rows(pnl_cards, cards.size(), [&](int i, UICardShare& card) {
        card.LoadUI(*cards[i].hero);
        Transform& place = card.GetTransform();
        card.Owner().Get<Box>()->SetAnchoredPosition(cards[i].place);
        place.SetLocalEulerAngles({0, 0, cards[i].tilt});
        place.SetLocalScale(Vector3(cards[i].scale));
    });
}

/// Takes a picture of only the part of the screen that a layout covers, in the layout's own size.
static PictureRef Capture(const SceneObject& layout) {
    const Box& box = *layout.Get<Box>();
    const auto corners = box.WorldCorners();
    const Vector2 size{box.Area().width, box.Area().height}, lower = corners[0];
    const float scale = size.x / (corners[2].x - corners[0].x);
    return DrawPicture(static_cast<int>(size.x), static_cast<int>(size.y), [&](Painter& painter) {
        painter.Place(Matrix::Of(lower * -scale, 0, {scale, scale}));
        layout.Get<Canvas>()->Draw(painter, nullptr);
    });
}

/// Shares the picture. The hero counts as shared, even if the device doesn't have the app for it.
void PopupShareFB::ShareFB(const SceneObject& layout) {
    const std::string file = Files::Data("shared img.png");
    const std::vector<std::byte> png = Pictures::ToPng(*Capture(layout));
    Files::Write(file, {reinterpret_cast<const char*>(png.data()), png.size()});
    if (!ShareSheet::Instance().SharePicture(file, "com.facebook.katana"))
        ShowFloatingText("UI_FACEBOOK_APP_REQUIRED");
    CloseDialog();
    ServerAPINetwork::Tell(
        SaveCachesStatsRequest{.type = SaveCachesStatsRequest::SHARE_HERO_ON_FACEBOOK, .value = 1});
}

}  // namespace talvenor
