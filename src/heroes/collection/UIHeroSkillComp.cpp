#include "heroes/collection/UIHeroSkillComp.h"

#include <algorithm>

#include "assets/SpriteResource.h"
#include "battle/presentation/PopupSkillInfo.h"
#include "battle/presentation/UISkillInfoComp.h"
#include "engine/describe/Describe.h"
#include "engine/draw/Picture.h"
#include "engine/scene/SceneObject.h"
#include "engine/time/After.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "model/config/ConfigHero.h"
#include "model/config/ConfigSkillLevel.h"
#include "model/config/GameConfigManager.h"
#include "ui/UIManager.h"

namespace talvenor {

DESCRIBE(UIHeroSkillComp, MEMBERS(img_skill, txt_lvl, txtInShort, fxUnlockSkill),
         Operation<&Self::OnClickIconSkill>());

static ItemRarity RarityOf(int heroId) {
    const ConfigHeroRecord* hero = GameConfigManager::configHero->GetConfigRecordById(heroId);
    return hero ? hero->GetHeroRarity() : ItemRarity::Common;
}

void UIHeroSkillComp::LoadUIUltimate(std::string_view ability, int heroId, int heroLevel, int index) {
    const ItemRarity heroRarity = RarityOf(heroId);
    LoadUI(SpriteResource::GetSprite(ability),
           GameConfigManager::configSkillLevel->GetLevelUltimateSkill(heroRarity, heroLevel), index,
           heroRarity);
}
void UIHeroSkillComp::LoadUISkill1(std::string_view ability, int heroId, int heroLevel, int index) {
    const ItemRarity heroRarity = RarityOf(heroId);
    LoadUI(SpriteResource::GetSprite(ability),
           GameConfigManager::configSkillLevel->GetLevelSkill1(heroRarity, heroLevel), index, heroRarity);
}

void UIHeroSkillComp::LoadUIBossSkill(std::string_view ability, int bossId, int index) {
    const auto* boss = GameConfigManager::configBoss->GetConfigRecordById(bossId);
    LoadUI(SpriteResource::GetSprite(ability), 1, index, boss ? boss->GetHeroRarity() : ItemRarity::Common);
}

void UIHeroSkillComp::LoadUI(const ConfigHeroRecord& hero, int index) {
    const std::vector<std::string> skills = hero.abilities();
    const auto place = static_cast<size_t>(index);
    const auto& levels = GameConfigManager::configSkillLevel->GetLevelRequire(hero.GetHeroRarity(), index);
    LoadUI(place < skills.size() ? SpriteResource::GetSprite(skills[place]) : nullptr,
           static_cast<int>(levels.size()), index, hero.GetHeroRarity());
    if (txtInShort && place < skills.size()) txtInShort->SetText(UISkillInfoComp::InShort(skills[place]));
}

void UIHeroSkillComp::LoadUI(PictureRef sprite, int level, int index, ItemRarity ofRarity) {
    Owner().SetActive(sprite != nullptr);
    img_skill->SetPicture(std::move(sprite));
    img_skill->SetMaterial(level < 0 ? SpriteResource::UIGrayScale : nullptr);
    if (txt_lvl) txt_lvl->SetText(std::to_string(std::max(level, 0)));
    IndexSkill = index;
    rarity = ofRarity;
    CurrentLevel = level;
}

void UIHeroSkillComp::PlayEffectUnlockSkill() {
    constexpr float kShines = 1.2f;  // seconds
    if (!fxUnlockSkill) return;
    fxUnlockSkill->SetActive(true);
    After(kShines, this, [this] { fxUnlockSkill->SetActive(false); });
}

void UIHeroSkillComp::OnClickIconSkill() {
    if (IndexSkill < 0) return;
    if (!img_skill->GetPicture()) return ShowFloatingText("UI_FEATURE_UNDER_DEVELOPMENT");
    OpenDialog<PopupSkillInfo>({img_skill->GetPicture()->Name(), IndexSkill, rarity, CurrentLevel});
}

}  // namespace talvenor
