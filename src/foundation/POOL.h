#pragma once

#include <string_view>

namespace talvenor {

/// Names of object pools, and of the templates in them.
struct POOL {
    static constexpr std::string_view KEY = "QEV";
    static constexpr std::string_view REPLAY = "QEV_Replay";  // for the effects of replays
    static constexpr std::string_view KEY_MATRIX = "QEV_Matrix";
    static constexpr std::string_view UI = "UI";
    static constexpr std::string_view CHARACTER = "Character";
    static constexpr std::string_view POOL_CHESS = "Chess";
    static constexpr std::string_view POOL_HPBAR = "spr_HPBar";
    static constexpr std::string_view POOL_AUDIO = "Audio";
    static constexpr std::string_view POOL_EFFECT_UPGRADE_HERO = "NormalHitFxEnemy";
    static constexpr std::string_view FXTEAMSETUP_DRAPHERO = "FxTeamSetup_DrapHero";
    static constexpr std::string_view FXTEAMSETUP_SELECTHERO = "FxTeamSetup_SelectHero";
    static constexpr std::string_view VICTORY = "Victory";
    static constexpr std::string_view ASSASSIN_BUFF = "AssassinBuff";
    static constexpr std::string_view WARRIOR_BUFF = "WarriorBuff";
    static constexpr std::string_view LIFE_STEAL = "LifeSteal";
    static constexpr std::string_view GOBLIN_BUFF = "GoblinBuff";
    static constexpr std::string_view MECH_BUFF = "MechBuff";
    static constexpr std::string_view HUNTER_BUFF = "HunterBuff";
    static constexpr std::string_view KNIGHT_BUFF = "KnightBuff";
    static constexpr std::string_view BEAST_BUFF = "BeastBuff";
    static constexpr std::string_view DEMON_BUFF = "DemonBuff";
    static constexpr std::string_view ELEMENTAL_BUFF = "ElementalBuff";
    static constexpr std::string_view ELF_BUFF = "ElfBuff";
    static constexpr std::string_view UNDEAD_BUFF = "UndeadBuff";
    static constexpr std::string_view TROLL_BUFF = "TrollBuff";
    static constexpr std::string_view GOD_BUFF = "GodBuff";
    static constexpr std::string_view SELL_CHESS = "SellChess";
    static constexpr std::string_view COMBINE_DISAPPEAR = "Combine_Disappear";
    static constexpr std::string_view COMBINE_APPEAR = "Combine_Appear";
    static constexpr std::string_view UPGRADE_2_PROJECTILE = "Combine_Trail_2";
    static constexpr std::string_view UPGRADE_3_PROJECTILE = "Combine_Trail_3";
    static constexpr std::string_view TWO_STAR = "TwoStar";
    static constexpr std::string_view THREE_STAR = "ThreeStar";
    static constexpr std::string_view AURA_SELECTED = "AuraSelected";
    static constexpr std::string_view HIGHLIGHT = "Highlight_Hex";
    static constexpr std::string_view CHESS_INFO_DRAG = "chess_info";
    static constexpr std::string_view JUMP_DOWN = "JumpDown";
    static constexpr std::string_view BUY_EXP = "BuyExp";
    static constexpr std::string_view REROLL = "Reroll";
    static constexpr std::string_view BUY_CHESS_PIECE = "BuyChessPiece";
    static constexpr std::string_view RED_HIGHLIGHT = "RedHighlight";
    static constexpr std::string_view CHANGE_ARENA = "ChangeArena";
    static constexpr std::string_view PURPLE = "Purple";
    static constexpr std::string_view RED = "Red";
    static constexpr std::string_view WHITE = "White";
    static constexpr std::string_view YELLOW = "Yellow";
    static constexpr std::string_view GREEN = "Green";
    static constexpr std::string_view ORANGE = "Orange";
    static constexpr std::string_view CLOUD_COVER = "CloudCover";
    static constexpr std::string_view EFFECT_SUMMON = "EffectSummon";
    static constexpr std::string_view HUD_TEXT_NORMAL_DAMAGE = "txt_PhysicalDamage";
    static constexpr std::string_view HUD_TEXT_MAGIC_DAMAGE = "txt_MagicalDamage";
    static constexpr std::string_view HUD_TEXT_TRUE_DAMAGE = "txt_TrueDamage";
    static constexpr std::string_view HUD_TEXT_CRITICAL_DAMAGE = "txt_CritDamage";
    static constexpr std::string_view HUD_TEXT_HEAL = "txt_Heal";
    static constexpr std::string_view HUD_TEXT_STATUS = "txt_Status";
    static constexpr std::string_view HUD_TEXT_DAMAGE_ABSORB = "txt_DamageAbsorb";
    static constexpr std::string_view HUD_TEXT_CONVERSATION = "pref_conversation";
    static constexpr std::string_view DROP_CURRENCY_GOLD = "dropCurrencyGold";
    static constexpr std::string_view DROP_CURRENCY_HERO_EXP = "dropCurrencyHX";
    static constexpr std::string_view FX_BOSS_HIT = "FxBossHit";
    static constexpr std::string_view FX_BOSS_CHEST_1 = "FxClanBoss_Chest1";
    static constexpr std::string_view FX_BOSS_CHEST_2 = "FxClanBoss_Chest2";
    static constexpr std::string_view FX_BOSS_CHEST_3 = "FxClanBoss_Chest3";
};

}  // namespace talvenor
