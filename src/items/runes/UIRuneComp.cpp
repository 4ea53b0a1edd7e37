#include "items/runes/UIRuneComp.h"

#include <algorithm>

#include "assets/SpriteResource.h"
#include "battle/BattleMode.h"
#include "battle/BattleSetup.h"
#include "data/Me.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Strings.h"
#include "engine/text/Translate.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "items/runes/ItemRuneData.h"
#include "model/config/ConfigHero.h"
#include "model/config/ConfigRune.h"
#include "model/config/GameConfigManager.h"
#include "model/heroes/HeroHelper.h"
#include "ui/GameUtilsTexts.h"

namespace talvenor {

DESCRIBE(UIRuneComp, MEMBERS(imgIcon, txtTitle, txtDesc, txtRarity, classContent, Mark),
         Operation<&Self::OnClicked>());

namespace {

constexpr int kFirstAbility = 100;  // the first id of abilities, which have no rarity

const char* RarityWord(int rarity) {
    static constexpr const char* kWords[] = {"common", "rare", "epic", "legendary", "immortal", "ultimate"};
    return rarity >= 0 && rarity < 6 ? kWords[rarity] : kWords[0];
}

/// Returns "Keen_Edge" for "Keen_Edge-2".
std::string Family(std::string name) {
    std::erase_if(name, [](char c) { return c == '-' || (c >= '0' && c <= '9'); });
    return name;
}

PictureRef IconOf(const ConfigRuneRecord& rune) {
    if (const PictureRef own = SpriteResource::GetSprite(rune.icon)) return own;
    const ConfigRuneRecord* first = GameConfigManager::configRune->GetConfigByID(1);
    return SpriteResource::GetSprite("img_rune_" + Family(first ? first->itemName : "") +
                                     RarityWord(rune.rarity));
}

/// Returns the rune's title or description. Runes of one family may share it.
std::string TextOf(const ConfigRuneRecord& rune, const std::string& end) {
    const std::string own = Translate("Rune/UI_" + ToUpper(rune.itemName) + end);
    if (own.find("/UI_") == std::string::npos) return own;
    return Translate("Rune/UI_" + ToUpper(Family(rune.itemName) + RarityWord(rune.rarity)) + end);
}

}  // namespace

void UIRuneComp::LoadUI(const ConfigRuneRecord& rune) {
    imgIcon->SetPicture(IconOf(rune));
    txtTitle->SetText(TextOf(rune, "_TITLE"));
    txtRarity->Owner().SetActive(rune.id < kFirstAbility);
    txtRarity->SetText(Translate("UI_" + ToUpper(RarityWord(rune.rarity))));
    txtRarity->SetColor(GameUtils::GetItemColorByRarity(rune.rarity));
    Mark->SetActive(false);

    const Ref<ItemRuneData> data = RuneDatabase::GetRuneById(rune.id);
    if (!data) return;
    const std::vector<float> numbers = data->GetAttribute();
    txtDesc->SetText(
        FormatAll(TextOf(rune, "_DES"), std::vector<FormatArgument>(numbers.begin(), numbers.end())));
    std::vector<EClass> classes = data->classesActiveRequired;
    std::erase(classes, EClass::None);
    Rows(classContent, classes.size(),
         [&](int i, Image& icon) { icon.SetPicture(SpriteResource::GetClassSprite(classes[i])); });
    classContent->SetActive(!classes.empty());
}

Items UIRuneComp::FindHeroes(const ConfigRuneRecord& rune, GameMode mode) {
    const Ref<ItemRuneData> data = RuneDatabase::GetRuneById(rune.id);
    if (!data) return {};
    const BattleRun run = BattleMode::Of(mode).RunOf(Me(), {});

    Items heroes = Me().Inventory.FindFromItemClass("Hero");
    std::erase_if(heroes, [&](const ItemRef& hero) {
        const auto* row = HeroHelper::RowOf(*hero);
        return !row || !data->Suits(row->Race_(), row->Classes_()) ||
               (run.Find(hero->ItemInstanceId) && run.Find(hero->ItemInstanceId)->status == HeroStatus::DIED);
    });
    std::ranges::stable_sort(heroes, std::greater(),
                             [&](const ItemRef& hero) { return Me().GetLevelHero(*hero); });
    return heroes;
}

}  // namespace talvenor
