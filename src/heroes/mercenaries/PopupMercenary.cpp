#include "heroes/mercenaries/PopupMercenary.h"

#include <algorithm>

#include "assets/audio/SfxManager.h"
#include "config/ConfigHero.h"
#include "config/GameConfigManager.h"
#include "data/ClientDataPlayer.h"
#include "data/PFHero.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "foundation/MessageType.h"
#include "foundation/UtcTime.h"
#include "heroes/collection/HeroFilters.h"
#include "heroes/collection/HeroTierComp.h"
#include "heroes/mercenaries/PopupMercenaryApplicant.h"
#include "heroes/team_setup/Mercenaries.h"
#include "heroes/team_setup/MercenaryManager.h"
#include "net/api/ServerAPINetwork.h"
#include "net/messages/AccountMessages.h"
#include "ui/UIManager.h"
#include "ui/widgets/CountTimerComp.h"

namespace talvenor {

/// A borrowed hero.
struct RentMercenarySlotView : Component {
    Ref<HeroTierComp> hero;
    Ref<Label> TextOwner;
    Ref<Button> btnReturn;
};

DESCRIBE(RentMercenarySlotView, Member<&Self::hero>(), Member<&Self::TextOwner>(), Member<&Self::btnReturn>());
DESCRIBE(PopupMercenary, Extends<UIDialog>(), Member<&Self::TimerComp>(),
         Member<&Self::rentHeroes>().Rows<RentMercenarySlotView>(), Member<&Self::AllRace>(),
         Member<&Self::pnlClazz>(), Member<&Self::heroesTrans>().Rows<HeroTierComp>(),
         Member<&Self::nothingHere>(), Member<&Self::NotifyApplicant>(), Operation<&Self::OnButtonSettingClick>().Button());

namespace {

const ConfigHeroRecord* RowOf(std::string_view itemId) {
    return GameConfigManager::configHero->GetConfigRecordByCatalogId(itemId);
}

bool HasAskedFor(const ClientDataPlayer& me, const Text& hero) {
    const auto& asked = me.Data.KeyFriend.mercenaryApplications;
    return asked &&
           std::ranges::any_of(asked->Slots, [&](const auto& one) { return one && one->heroItemId == hero; });
}

}  // namespace

void PopupMercenary::Init() {
    Messages::Listen<&PopupMercenary::Refresh>(MessageType::OnMercenaryChanged, this);
}

void PopupMercenary::Shown() {
    SfxManager::Play2D("SFX_OpenPopup");
    race_ = {};
    clazz_ = {};
    const auto filtered = [this] { ShowShared(); };
    HeroFilters::ShowRaces(AllRace, race_, filtered);
    HeroFilters::ShowClasses(pnlClazz, clazz_, filtered);
    Refresh();
}

void PopupMercenary::Refresh() {
    const ClientDataPlayer* me = ClientDataPlayer::PlayerMe();
    const bool isClosed = state != DialogState::Shown && state != DialogState::Showing;
    if (!me || isClosed) return;
    const auto& applicants = me->Data.KeyFriend.loanApplicants;
    NotifyApplicant->SetActive(applicants && !applicants->Slots.empty());
    ShowRented();
    ShowShared();
    MercenaryManager::FetchShareHeroes([self = Ref(this)] {
        if (self && self->state == DialogState::Shown) self->ShowShared();
    });
}

void PopupMercenary::ShowRented() {
    const auto& rented = ClientDataPlayer::PlayerMe()->Data.KeyFriend.rentMercenaries;
    const auto slots = rented ? rented->Slots : List<std::shared_ptr<RentMercenarySlot>>(kEmpty);
    if (slots.empty()) {
        TimerComp->Stop();
        TimerComp->txtTime->SetText(Translate("UI_HAVE_NOT_MERCENARIES"));
    } else {
        TimerComp->Init({}, UtcTime::NextSunday(), {}, "UI_HEROES_RETURN_IN");
    }
    const int level = MercenaryManager::GetHighestHeroLevel(*ClientDataPlayer::PlayerMe());
    Rows(rentHeroes, slots.size(), [&](int i, RentMercenarySlotView& row) {
        const RentMercenarySlot& slot = *slots[i];
        if (const auto* record = RowOf(slot.heroItemId))
            row.hero->LoadUI(*record, level, slot.tier, slot.division, 0, true, slot.sig, slot.skinId);
        row.TextOwner->SetText(slot.ownerName);
        row.btnReturn->onClick.Clear();
        row.btnReturn->onClick.Add([this, slot = slots[i]] { AskToReturn(slot); });
    });
    TellWhatIsNew(slots.Count());
}

/// Once: the server keeps how many the player has seen.
void PopupMercenary::TellWhatIsNew(int count) {
    const auto& rented = ClientDataPlayer::PlayerMe()->Data.KeyFriend.rentMercenaries;
    const int seen = rented ? rented->lastSeemNumOfMercenary : 0;
    if (seen == count) return;
    const auto tell = [](const char* term) {
        UIManager::Instance().AddFloatingText(Translate(term), {0, 0}, FloatingType::GREEN);
    };
    if (count == 0) tell("UI_FLOAT_HEROES_RETURNED");
    if (seen < count) tell("UI_FLOAT_REQUEST_APPROVED");
    rented->lastSeemNumOfMercenary = count;
    ServerAPINetwork::Instance().SendRequest(
        SaveCachesStatsRequest{.type = SaveCachesStatsRequest::SEE_DIFF_NUM_OF_MERCENARY, .value = count});
}

void PopupMercenary::ShowShared() {
    const ClientDataPlayer* me = ClientDataPlayer::PlayerMe();
    std::vector<MercenaryManager::SharedHero> heroes = MercenaryManager::GetHighestHeroes();
    std::erase_if(heroes, [&](const auto& one) {
        const auto* record = RowOf(one.hero->ItemId);
        return !record || !HeroFilters::IsOf(*record, race_) || !HeroFilters::IsOf(*record, clazz_);
    });
    nothingHere->SetActive(heroes.empty());
    Rows(heroesTrans, heroes.size(), [&](int i, HeroTierComp& tile) {
        const ItemInstance& hero = *heroes[i].hero;
        const ConfigHeroRecord& record = *RowOf(hero.ItemId);
        tile.source = HeroTierComp::Source::Mercenary;
        tile.LoadUI(record, PFHero::GetLevel(hero), PFHero::GetTier(hero, record.GetHeroRarity()),
                    PFHero::GetDivision(hero), 0, true);
        tile.SetSelected(me && HasAskedFor(*me, hero.ItemId));
        tile.OnClick = [id = hero.ItemId](HeroTierComp&) {
            UIManager::Instance().ShowDialog(UIDialogName::PopupMercenaryApplicant,
                                             PopupMercenaryApplicant::Param{id});
        };
    });
}

void PopupMercenary::AskToReturn(const std::shared_ptr<RentMercenarySlot>& slot) {
    UIManager::Instance().ShowMessage(
        Translate("UI_ASK_RETURN_MERCENARY"), Translate("UI_MERCENARY"), nullptr, MessageBox::YesNo,
        [slot, self = Ref(this)](MessageBox::DialogResult answer) {
            if (answer != MessageBox::DialogResult::Yes) return;
            MercenaryManager::RequestReturnMercenary(*slot, [self] {
                UIManager::Instance().AddFloatingText(Translate("UI_RETURN_MERCENARY_SUCCESS"));
                if (self) self->Refresh();
            });
        });
}

void PopupMercenary::OnButtonSettingClick() {
    UIManager::Instance().ShowDialog(UIDialogName::PopupMercenaryLoan);
}

}  // namespace talvenor
