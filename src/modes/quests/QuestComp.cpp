#include "modes/quests/QuestComp.h"

#include <algorithm>

#include "engine/describe/Describe.h"
#include "engine/text/Strings.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "items/ItemGrid.h"
#include "model/config/ConfigFeatureUnlock.h"
#include "model/config/ConfigQuest.h"
#include "model/modes/Quest.h"
#include "model/modes/QuestActionID.h"
#include "model/modes/QuestReward.h"
#include "model/modes/QuestState.h"
#include "modes/quests/QuestTabComp.h"
#include "ui/GameUtilsTexts.h"
#include "ui/UnlockText.h"
#include "ui/menu/UIRemote.h"

namespace talvenor {

DESCRIBE(QuestComp, MEMBERS(txtDescription, sliderProcessText, txtUnlockRequirement, reward, sliderProcess),
         Member<&Self::btnClaim, &Self::OnBtnClaimOrGoClick>(),
         Member<&Self::btnGo, &Self::OnBtnClaimOrGoClick>(), MEMBERS(imgSign, fxReward, imgOverlay, imgCheckMark));

std::string DescriptionOf(const ConfigQuestRecord& quest) {
    if (quest.AchievementID == AchievementID::CompleteStage)
        return Translate(quest.name, quest.need / 100, quest.need % 100);
    // Most texts mark the number by {X}, and texts about chapters by {0}.
    const std::string need = std::to_string(quest.need);
    return ReplaceAll(ReplaceAll(Translate(quest.name), "{X}", need), "{0}", need);
}

int ProgressStart(const ConfigQuestRecord& quest) {
    return quest.AchievementID == AchievementID::CompleteStage ? quest.need / 100 * 100 : 0;
}

/// Returns a number as text. A stage is written as "2-15", and not as 215.
static std::string CountOf(const ConfigQuestRecord& quest, int number) {
    return quest.AchievementID == AchievementID::CompleteStage && number > 100
               ? GameUtils::GetStageName(number)
               : GameUtils::MinimizeValue(number);
}

/// Returns the sign of what a quest asks for, or of the place where it is done.
static std::string_view SignOf(const ConfigQuestRecord& quest) {
    static constexpr std::pair<std::string_view, std::string_view> kSigns[] = {
        {"ENHANCE_GEAR", "icon_slot_armor"}, {"ACCOUNT_LEVEL", "icon_star"},
        {"GUILD_BOSS", "icon_clan_boss"},    {"IDLE_REWARD", "idle_chest_2"},
        {"TAB_HEROES", "icon_heroes"},       {"ARENA", "icon_arena"},
        {"PORTAL_STORE", "icon_summon"},     {"TOWER_OF_MADNESS", "icon_tower"},
        {"BOUNTY_HUNTER", "icon_bounty"},    {"POPUP_DUNGEON", "icon_dungeon"},
        {"TAB_FRIEND", "icon_friends"},      {"CLAN", "icon_clan"},
        {"FAST_REWARD", "icon_fast_reward"}, {"DAILY_DEAL", "icon_daily_shop"}};
    for (const auto& [place, sign] : kSigns)
        if (quest.name.ends_with(place) || quest.direction.ends_with(place)) return sign;
    return "icon_campaign";
}

void QuestComp::Render(const Quest& quest, const ConfigQuestRecord& record, int stage, QuestTabComp* parent) {
    config_ = &record;
    parent_ = parent;
    const QuestState state = StateOf(quest, record, stage);
    isFinished_ = state == QuestState::Finished;
    const bool isOpen = isFinished_ || state == QuestState::InProgress;

    imgSign->SetPicture(SignOf(record));
    txtDescription->SetText(DescriptionOf(record));
    reward->SetGiftPack(QuestReward(record));
    const int done = std::clamp(quest.Done(), 0, std::max(record.need, 0));
    sliderProcess->Owner().SetActive(isOpen);
    sliderProcess->SetLimits(static_cast<float>(ProgressStart(record)), static_cast<float>(record.need));
    sliderProcess->SetValue(static_cast<float>(done));
    sliderProcessText->SetText(isFinished_ ? Translate("UI_COMPLETED")
                                           : CountOf(record, done) + "/" + CountOf(record, record.need));
    fxReward->SetActive(isFinished_);
    imgOverlay->SetActive(!isOpen);
    imgCheckMark->SetActive(state == QuestState::Claimed);
    txtUnlockRequirement->Owner().SetActive(state == QuestState::Locked);
    if (state == QuestState::Locked) txtUnlockRequirement->SetText(UnlockText(record.StageRequire()));

    btnClaim->Owner().SetActive(isFinished_);
    btnGo->Owner().SetActive(state == QuestState::InProgress);
    // A feature opens when its stage is won, and `stage` is the one to win next.
    const bool leadsThere =
        !record.Directions.empty() && std::ranges::all_of(record.Directions, [&](auto direction) {
            return ConfigFeatureUnlock::IsUnlockUIDirection(direction, stage - 1);
        });
    btnGo->SetInteractable(leadsThere);
}

void QuestComp::OnBtnClaimOrGoClick() {
    if (!config_) return;
    if (isFinished_) {
        if (parent_) parent_->ClaimReward(*this);
        return;
    }
    UIRemote::Show({config_->Directions.begin(), config_->Directions.end()});
}

}  // namespace talvenor
