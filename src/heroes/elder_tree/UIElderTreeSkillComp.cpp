#include "heroes/elder_tree/UIElderTreeSkillComp.h"

#include "assets/SpriteResource.h"
#include "engine/describe/Describe.h"
#include "engine/text/Parse.h"
#include "engine/text/Translate.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "engine/ui/Theme.h"
#include "model/config/ConfigElderTreeSkill.h"
#include "model/heroes/ElderTreeInfo.h"
#include "model/heroes/SkillTreeInfo.h"

namespace talvenor {

DESCRIBE(UIElderTreeSkillChooseComp, MEMBERS(imgSkill, imgLock, fxChosen, fxUltimate, imgChoose),
         Operation<&Self::OnClicked>());
DESCRIBE(UIElderTreeSkillComp, MEMBERS(txtRank, txtStatus),
         Member<&Self::pnlSkills>().Rows<UIElderTreeSkillChooseComp>(), MEMBERS(imgTrunk, imgBranch));

static bool IsReached(const ElderTreeInfo& tree, std::string_view strRank) {
    return tree.currentRank >= Parse<int>(strRank).value_or(0);
}

void UIElderTreeSkillChooseComp::Setup(const SkillTreeConfigInfo& skill) {
    configInfo_ = &skill;
    imgSkill->SetPicture(SpriteResource::GetSprite(skill.imgName));
    fxChosen->SetActive(false);
}

void UIElderTreeSkillChooseComp::SetStateUnavailable() {
    imgSkill->SetMaterial(SpriteResource::UIGrayScale);
    imgSkill->SetColor({});
    imgLock->Owner().SetActive(false);
    fxUltimate->SetActive(false);
}
void UIElderTreeSkillChooseComp::SetStateLocked() {
    constexpr float kPale = 0.4f;
    imgSkill->SetMaterial(nullptr);
    imgSkill->SetColor({1, 1, 1, kPale});
    imgLock->Owner().SetActive(true);
    fxUltimate->SetActive(false);
}
void UIElderTreeSkillChooseComp::SetStateUnlocked() {
    imgSkill->SetMaterial(nullptr);
    imgSkill->SetColor({});
    imgLock->Owner().SetActive(false);
    fxUltimate->SetActive(ConfigElderTreeSkill::GetRequireRankBySkillId(configInfo_->id) ==
                          std::to_string(ElderTreeInfo::kHighestRank));
}

void UIElderTreeSkillChooseComp::SetChosen(const SkillTreeConfigInfo* skill) {
    fxChosen->SetActive(skill && skill == configInfo_);
}
bool UIElderTreeSkillChooseComp::Is(std::string_view skillId) const {
    return configInfo_ && configInfo_->id == skillId;
}
void UIElderTreeSkillChooseComp::OnClicked() {
    if (configInfo_ && onChosen) onChosen(*configInfo_);
}

void UIElderTreeSkillComp::Setup(const ElderTreeInfo& tree, std::string_view strRank) {
    const List<SkillTreeConfigInfo>& skills = *ConfigElderTreeSkill::ListAllSkill().Find(strRank);
    RenderStatus(tree, strRank, skills);
    RenderSkills(tree, strRank, skills);
}

void UIElderTreeSkillComp::RenderStatus(const ElderTreeInfo& tree, std::string_view strRank,
                                        const List<SkillTreeConfigInfo>& skills) {
    const bool isReached = IsReached(tree, strRank);
    txtRank->SetText(strRank);
    txtRank->SetColor(Theme::ColorOf(isReached ? "gold" : "missing"));
    // What has not grown yet lies in the dusk.
    const Color light = isReached ? Color{} : Color{0.72f, 0.82f, 0.95f};
    for (const Ref<Image>& wood : {imgTrunk, imgBranch}) wood->SetColor(light);

    const SkillTreeInfo* learned = tree.LearnedAt(strRank);
    const char* color = isReached ? "gold" : "missing";
    if (skills[0].type == "stats") {
        txtStatus->SetText(std::to_string(learned ? learned->currentStack : 0) + "/" +
                           std::to_string(skills[0].maxStack));
    } else if (learned) {
        txtStatus->SetText(Translate("UI_LEARNED"));
    } else {
        txtStatus->SetText(Translate("UI_CHOOSE_ONE"));
        if (isReached) color = "grown";
    }
    txtStatus->SetColor(Theme::ColorOf(color));
}

void UIElderTreeSkillComp::RenderSkills(const ElderTreeInfo& tree, std::string_view strRank,
                                        const List<SkillTreeConfigInfo>& skills) {
    const bool isReached = IsReached(tree, strRank);
    const SkillTreeInfo* learned = tree.LearnedAt(strRank);
    imgBranch->Owner().SetActive(skills.size() > 1);
    Rows(pnlSkills, skills.size(), [&](int i, UIElderTreeSkillChooseComp& icon) {
        icon.Setup(skills[i]);
        icon.onChosen = onChosen;
        const bool isLearned = learned && learned->id == skills[i].id;
        icon.imgChoose->SetActive(isReached && isLearned && skills.size() > 1);
        if (!isReached || (learned && !isLearned))
            icon.SetStateUnavailable();
        else
            learned ? icon.SetStateUnlocked() : icon.SetStateLocked();
    });
}

void UIElderTreeSkillComp::SetChosen(const SkillTreeConfigInfo* skill) {
    for (const auto& icon : pnlSkills->GetAllInChildren<UIElderTreeSkillChooseComp>()) icon->SetChosen(skill);
}

}  // namespace talvenor
