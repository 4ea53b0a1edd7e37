#include "battle/presentation/UISkillInfoComp.h"

#include <algorithm>

#include "engine/describe/Describe.h"
#include "engine/text/Strings.h"
#include "engine/text/Translate.h"
#include "engine/ui/Label.h"
#include "model/config/ConfigHero.h"
#include "model/config/ConfigSignatureItem.h"
#include "model/config/ConfigSkillLevel.h"
#include "model/config/GameConfigManager.h"
#include "ui/GameUtilsTexts.h"

namespace talvenor {

DESCRIBE(UISkillInfoComp, MEMBERS(txt_AbilityName, txt_contentLv1, txt_SubLv));

namespace {

/// Returns the name of an ability in its text keys: "AresUltimate" is ARES_ULTIMATE there.
std::string KeyOf(std::string_view ability) {
    std::string key = ToUpper(ability);
    for (std::string_view part : {"ULTIMATE", "ABILITY1", "ABILITY2", "ABILITY3"})
        key = ReplaceAll(key, part, "_" + std::string(part));
    return key;
}

/// Returns the text of a level, or an empty one if there is none.
std::string TextOf(const std::string& key, int level) {
    std::string text = Translate("Ability/" + key + "_LV" + std::to_string(level));
    return text.find(key) == text.npos ? text : "";
}

void AddLine(std::string& lines, std::string_view line) {
    if (!lines.empty()) lines += "\n";
    lines += line;
}

}  // namespace

UISkillInfoComp::Texts UISkillInfoComp::Describe(const UIDataSkill& skill, const Line& line) {
    const std::string key = KeyOf(skill.SkillName);
    Texts texts{.name = NameOf(skill.SkillName)};
    if (key.find("BOSS") == key.npos)
        texts.name = Translate("UI_WITH_NOTE", texts.name,
                               Translate("UI_LEVEL_NUMBER", std::max(0, skill.CurrentSkillLevel)));
    const std::vector<int>& heroLevels =
        GameConfigManager::configSkillLevel->GetLevelRequire(skill.rarity, skill.IndexSkill);
    const std::string first = heroLevels.empty() ? "" : TextOf(key, 1);
    if (first.empty()) return texts;
    texts.first = line(1, heroLevels[0], first);
    for (size_t i = 1; i < heroLevels.size(); ++i) {
        const int level = static_cast<int>(i) + 1;
        const std::string text = TextOf(key, level);
        if (text.empty()) continue;
        AddLine(texts.further,
                line(level, heroLevels[i], Translate("UI_NAMED", Translate("UI_LEVEL_NUMBER", level), text)));
    }
    return texts;
}

std::string UISkillInfoComp::NameOf(std::string_view ability) {
    return Translate("Ability/" + KeyOf(ability));
}
std::string UISkillInfoComp::InShort(std::string_view ability) {
    return "<color=#ffd75e>" + NameOf(ability) + "</color>\n" + TextOf(KeyOf(ability), 1);
}

void UISkillInfoComp::Show(const Texts& texts) {
    txt_AbilityName->SetText(texts.name);
    txt_contentLv1->SetText(texts.first);
    txt_SubLv->SetText(texts.further);
}

void UISkillInfoComp::LoadSkillData(std::string_view name, int index, ItemRarity rarity, int currentLevel) {
    Show(Describe({std::string(name), index, rarity, currentLevel},
                  [](int, int, std::string text) { return text; }));
}

void UISkillInfoComp::LoadSignatureData(int heroId, bool isLockingSignature) {
    const auto* item = GameConfigManager::ConfigSignatureItem->GetConfigByid(heroId);
    if (isLockingSignature || !item) {
        const ConfigHeroRecord* hero = GameConfigManager::configHero->GetConfigRecordById(heroId);
        return Show({.name = Translate("UI_SIGNATURE_EXCLUSIVE_TO") + " " +
                             (hero ? GameUtils::GetNameHero(*hero) : ""),
                     .first = Translate("UI_SIG_FEATURE_UNDER_DEVELOPMENT")});
    }
    const std::string begin = "Signature/UI_SIGNATURE_" + ToUpper(Trim(item->heroName));
    const auto note = [](int level) { return Translate("UI_+PARAM_UNLOCK", level); };
    Texts texts{.name = Translate("UI_WITH_NOTE", Translate(begin + "_SKILLNAME"),
                                  note(static_cast<int>(item->maxLevel))),
                .first = Translate(begin + "_UNLOCK_0")};
    for (int milestone : item->Milestones)
        AddLine(texts.further, "<color=#B5FFCE>[" + note(milestone) + "]</color> " +
                                   Translate(begin + "_UNLOCK_" + std::to_string(milestone)));
    Show(texts);
}

}  // namespace talvenor
