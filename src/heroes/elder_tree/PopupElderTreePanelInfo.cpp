#include "heroes/elder_tree/PopupElderTreePanelInfo.h"

#include <vector>

#include "assets/SpriteResource.h"
#include "engine/describe/Describe.h"
#include "engine/text/Format.h"
#include "engine/text/Translate.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "model/config/ConfigElderTreeSkill.h"
#include "model/heroes/ElderTreeInfo.h"
#include "model/heroes/SkillTreeInfo.h"

namespace talvenor {

/// A line of the overall panel.
class UIElderTreeOverallComp : public Component {
public:
    Ref<Label> txtDesc;
    void SetText(std::string_view text) { txtDesc->SetText(text); }
};
DESCRIBE(UIElderTreeOverallComp, MEMBERS(txtDesc));

namespace {

/// Returns a text such as "Health +3%". If the stat isn't a percentage, its text has a placeholder for the
/// amount.
std::string StatOf(const SkillTreeConfigInfo& skill, int times) {
    const std::string stat = Translate("ElderTree/" + skill.id + "_STAT");
    const std::string amount = FormatNumber(skill.valuePercent * static_cast<float>(times), "0.##");
    const auto grown = [](const std::string& text) { return "<color=#b1f284>" + text + "</color>"; };
    return stat.find("{0}") == std::string::npos ? stat + " " + grown("+" + WithUnit(amount, "%"))
                                                 : Format(stat, grown("+" + WithUnit(amount, "")));
}

}  // namespace

DESCRIBE(PopupElderTreePanelInfo, MEMBERS(pnlOverall),
         Member<&Self::pnlStats>().Rows<UIElderTreeOverallComp>(),
         Member<&Self::pnlSkills>().Rows<UIElderTreeOverallComp>(),
         MEMBERS(txtHP, txtATK, txtDEF, pnlSkill, imgSkill, txtName, txtDesc,
                 txtStat, txtRequired));

void PopupElderTreePanelInfo::ShowPanelBonusOverall(const ElderTreeInfo& tree) {
    pnlSkill->SetActive(false);
    pnlOverall->SetActive(true);
    std::vector<std::string> stats, skills;
    for (const auto& [rank, learned] : tree.skillTree) {
        const auto* skill = learned ? ConfigElderTreeSkill::GetSkillInfoById(learned->id) : nullptr;
        if (!skill) continue;  // no longer in the table
        if (learned->type == "stats" && rank != std::to_string(ElderTreeInfo::kHighestRank))
            stats.push_back(StatOf(*skill, learned->currentStack));
        else
            skills.push_back(Translate("ElderTree/" + skill->id));
    }
    Rows(pnlStats, stats.size(), [&](int i, UIElderTreeOverallComp& line) { line.SetText(stats[i]); });
    Rows(pnlSkills, skills.size(), [&](int i, UIElderTreeOverallComp& line) { line.SetText(skills[i]); });
    const std::string gained =
        WithUnit(FormatNumber(static_cast<float>(tree.currentRank) * 0.2f, "0.#"), "%");
    for (const Ref<Label>& total : {txtHP, txtATK, txtDEF}) total->SetText("+" + gained);
}

void PopupElderTreePanelInfo::ShowPanelSkillDesc(const ElderTreeInfo& tree,
                                                 const SkillTreeConfigInfo& skill) {
    pnlOverall->SetActive(false);
    pnlSkill->SetActive(true);
    imgSkill->SetPicture(SpriteResource::GetSprite(skill.imgName));
    txtName->SetText(Translate("ElderTree/" + skill.id));
    txtDesc->SetText(Translate("ElderTree/" + skill.id + "_DESC"));
    const bool isStat = skill.type == "stats";
    txtStat->Owner().SetActive(isStat);
    if (isStat) {
        const SkillTreeInfo* learned =
            tree.LearnedAt(ConfigElderTreeSkill::GetRequireRankBySkillId(skill.id));
        txtStat->SetText(StatOf(skill, learned ? learned->currentStack : 1));
    }
    txtRequired->SetText(Translate("UI_REQUIRED") + " " + std::to_string(skill.spRequired) + "SP");
}

}  // namespace talvenor
