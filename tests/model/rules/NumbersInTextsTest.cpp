#include <gtest/gtest.h>

#include <cctype>
#include <string>

#include "engine/text/Strings.h"
#include "engine/text/Translate.h"
#include "foundation/QEVGameConst.h"
#include "model/config/ConfigClan.h"
#include "model/config/ConfigLevelUpHeroRequire.h"
#include "model/config/GameConfigManager.h"
#include "model/events/WorldBoss.h"
#include "model/items/Consumables.h"
#include "model/modes/MatrixMode.h"
#include "model/modes/TrailAscensionInfo.h"
#include "model/rules/GameFormula.h"
#include "model/social/ClanName.h"

namespace talvenor {

/// Returns true if the text has this number, as a word or in digits.
static bool Tells(std::string_view text, int number) {
    const char* word = number == 3    ? "three"
                       : number == 12 ? "twelve"
                       : number == 20 ? "twentieth"
                       : number == 60 ? "sixty"
                                      : "?";
    const std::string digits = std::to_string(number), words = ToLower(text);
    for (size_t at = words.find(digits); at != words.npos; at = words.find(digits, at + 1))
        if ((at == 0 || !std::isdigit(words[at - 1])) && !std::isdigit(words[at + digits.size()]))
            return true;
    return words.find(word) != words.npos;
}

/// Some texts contain a number, because they read better so. It has to agree with the rules.
TEST(NumbersInTexts, AreThoseOfTheRules) {
    GameConfigManager::LoadAll();
    const std::pair<const char*, int> facts[] = {
        {"RARE_SOULSTONE_DESC", kSoulstonesOfAHero},
        {"EPIC_SOULSTONE_DESC", kSoulstonesOfAHero},
        {"LEGENDARY_SOULSTONE_DESC", kSoulstonesOfAHero},
        {"UI_CLAN_NAME_INVALID", ClanName::kShortest},
        {"UI_CLAN_NAME_INVALID", ClanName::kLongest},
        {"UI_FIRST_NAME_IS_FREE", QEVGameConst::MIN_NICKNAME_LENGTH},
        {"UI_NEW_NAME_HAS_PRICE", QEVGameConst::MAX_NICKNAME_LENGTH},
        {"UI_TOTAL_GIFT_RECEIVED", GameFormula::MaxClanGiftReward},
        {"UI_UNABLE_RECEIVE_MORE_GIFT", GameFormula::MaxClanGiftReward},
        {"UI_UNABLE_TO_JOIN_WAR", ConfigClanWar::ClanMemberRequired()},
        {"UI_WORLD_BOSS_REFRESH", EventWorldBoss::kChances},
        {"UI_MATRIX_HELP_ITEMS", MatrixMode::kSlots},
        {"UI_TRAIL_TOP_INFO", TrailAscensionInfo::kTop},
        {"UI_UNABLE_TO_COLLECT", TrailAscensionInfo::kTop}};
    for (const auto& [term, number] : facts)
        EXPECT_TRUE(Tells(Translate(term), number))
            << term << " should tell " << number << ": " << Translate(term);

    constexpr int kEssence = 20;
    EXPECT_TRUE(Tells(Translate("HE_DESC"), kEssence));
    for (const auto* level : GameConfigManager::ConfigLevelUpHeroRequire->Records())
        EXPECT_EQ(level->HeroEssence > 0, level->level > 1 && level->level % kEssence == 1) << level->level;
}

}  // namespace talvenor
