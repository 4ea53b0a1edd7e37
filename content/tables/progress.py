"""Levels, what they cost and give, summoning, features, and rewards and values without a table of their own."""
from sources import HERE

from .book import entries, js
from .heroes import catalog_id

# Highest hero level of each tier and division.
CAPS = {"Common": (30,), "Rare": (60, 70, 80), "Epic": (100, 110, 120), "Legendary": (140, 160, 180),
        "Immortal": (200, 240, 240), "Ultimate": (240,) * 5}

# Feature, the stage behind which it opens, where that leads and the VIP level that opens it, too. What has no stage
# opens for VIPs alone.
FEATURES = """
Store 102 TAB_STORE 0            | FastReward 103 FAST_REWARD 0
Fortress 105 TAB_FORTRESS 0      | X2Speed 110 - 1
Bounty 112 BOUNTY_HUNTER 0       | Arena 204 ARENA 0
DailyShop 206 DAILY_DEAL 0       | Guild 208 - 0
Clan 208 CLAN 0                  | Tower 210 TOWER_OF_MADNESS 0
Mercenary 101 - 0                | GrandSummon 304 - 0
TrialHero 306 - 0                | HeroesOfTheDay 308 - 0           
Resonate 310 POPUP_RESONATE 0    | DungeonHardMode 316 - 0           
Matrix 404 - 0                   | TowerRace 410 - 0
HallOfFame 101 - 0               | AutoFillBounty 0 - 6  
Tournament 504 CHALLENGER 0      | DesireSummon 508 - 0
Artifact 604 - 0                 | QuickAssignFriendExplore 0 - 3
ElderTree 704 - 0                | TrailAscension 804 - 0
InvestmentPack2 2004 - 0         | CastleLord 2120 - 0
InvestmentPack3 2504 - 0
"""

# 1 is a whole number, 2 a fraction, 0 a text.
VALUES = """
1 RENAME_GEM_COST 300                1 RESET_ELDER_TREE_SKILL 500
1 NUM_OF_REQUIRED_HERO_PACK 2        1 CASTLE_LORD_TICKET_BUNDLE 50
1 INVESTMENT_GAIN_VIP_EXP 980        1 REFRESH_WORLD_BOSS 100
2 DUNGEON_BOSS_HP_MUL 3              2 DUNGEON_BOSS_CRIT_CHANCE 0.2
1 BOSS_EVENT_FACTOR_HP 6             1 BOSS_EVENT_FACTOR_LEVEL 20
1 BOSS_EVENT_EXTRA_LEVEL 10          1 BOSS_EVENT_MAX_LEVEL 240
1 ADS_WHEEL_ARENA_MAX_CLAIM 3        1 ADS_WHEEL_DUNGEON_MAX_CLAIM 3
1 ADS_WHEEL_TOURNAMENT_MAX_CLAIM 3   0 INVESTMENT_PACK_PRODUCT_ID com.orlent.talvenor.investment1
0 INVESTMENT_PACK2_PRODUCT_ID com.orlent.talvenor.investment2
0 INVESTMENT_PACK3_PRODUCT_ID com.orlent.talvenor.investment3
1 CLAN_EXP_OF_CHECK_IN 100           1 HUNTING_POINTS_OF_CHECK_IN 300
1 CLAN_EXP_OF_BOSS_FIGHT 50          1 EVENT_ITEMS_OF_CLAN_BOSS 5
1 CRUSADE_POINTS_OF_VICTORY 20       1 GLORIUS_POINTS_OF_MATCH 200
1 FRIEND_POINTS_OF_LOAN 10           1 FRIEND_POINTS_OF_TRAIL_HELP 10
1 DUNGEON_STAGE_PERCENT 25           1 DUNGEON_STAGE_PERCENT_OF_CHAPTER 3
2 DUNGEON_EPIC_RUNE 0.3              2 DUNGEON_LEGENDARY_RUNE 0.05
2 DUNGEON_BETTER_RUNES_OF_FLOOR 0.05
"""

# What players get for something that has no table of its own. The servers look a line up by its first word, so that
# stays. The arena multiplies its reward by the number of the player's stage: by 1210 in stage 12-10. A treasure boss
# pays only one of its rewards. In the dungeon, STAGE:2 adds twice the gold and elixir of the player's stage, of which
# beginners get less: see DUNGEON_STAGE_PERCENT.
REWARDS = """
CLAN_CHECK_IN          GP:20 GO:5000
CLAN_WAR_ATTACK_WON    PRESTIGE:20
CLAN_WAR_ATTACK_LOST   PRESTIGE:5
CLAN_WAR_WON           PRESTIGE:80
CLAN_WAR_DRAWN         PRESTIGE:50
CLAN_WAR_LOST          PRESTIGE:30
GREAT_BOSS             GE:10
ARENA_VICTORY          GO:10
INVITED_FRIEND         GE:200
DUNGEON_FIGHT          STAGE:1 CC:40
DUNGEON_HARD_FIGHT     STAGE:2 CC:80 DUNGEON_TREASURE:2
DUNGEON_BOSS           STAGE:4 CC:200 DUNGEON_TREASURE:5
DUNGEON_TREASURE_BOSS  CC:3000 GP:3000 GC:10000
DUNGEON_CHEST          STAGE:3 GE:10
DUNGEON_FLOOR_1        STAGE:5 CC:150 GE:20
DUNGEON_FLOOR_2        STAGE:5 CC:300 GE:40
DUNGEON_FLOOR_3        STAGE:5 CC:450 GE:60 HERO_SCROLL_SPECIAL:1
DUNGEON_HARD_FLOOR_3   STAGE:10 CC:900 GE:120 HERO_SCROLL_SPECIAL:2
"""


def level_factor(level):
    """How much stronger than at level 1 a hero is."""
    return 1 + 0.05 * (level - 1)


def write(book):
    write_levels(book)
    write_summons(book)
    for feature, stage, direction, vip in entries(FEATURES):
        book.add("ConfigFeatureUnlock", feature, int(stage), direction.strip("-"), int(vip))
        lesson = f"content/handmade/Tutorial/MainStep/{int(stage) + 1}.json"
        book.check(feature != "Arena" or (HERE.parent / lesson).exists(),
                   f"the lesson that announces the arena has to be {lesson}: rename it")
    words = VALUES.split()
    for number, (kind, name, value) in enumerate(zip(words[::3], words[1::3], words[2::3]), 1):
        book.check(kind != "1" or value.isdigit(), f"{name} needs a whole number, or a 2 before it")
        book.add("ConfigSingleValue", number, name, int(kind), value)
    for number, (name, *rewards) in enumerate(entries(REWARDS), 1):
        amounts = {item: int(amount) for item, amount in (reward.split(":") for reward in rewards)}
        stages = amounts.pop("STAGE", 0)
        book.check(not stages or name.startswith("DUNGEON_"), f"{name} can't have a STAGE; only the dungeon can")
        book.add("ConfigReward", number, name, stages, book.bundle(amounts, name))
    # The game doesn't read this table. It has the VALUES above, and rules of its own.
    book.add("ConfigGlobalSetting", id=1, maxInventory=500, gemPriceChangeName=300,
             limitAdsReduceTimeChest=5, limitAdsViewStreakChest=5, rewardSubscribeFB=50,
             rewardSubscribeYouTube=50, rewardSubscribeReddit=50, rewardSubscribeTwitter=50,
             rewardSubscribeDiscord=50, rewardExp="10;20;30", limitAdsViewWoodenChest=5,
             requiredGuaranteeChest=10)


def write_levels(book):
    number = 0
    for tier, caps in CAPS.items():
        for division, cap in enumerate(caps):
            number += 1
            book.add("ConfigHeroLevelCap", number, tier, division, cap)
    for level in range(1, 241):
        essence = level ** 2 // 15 if level % 20 == 1 and level > 1 else 0  # most skills rise at such a level
        book.add("ConfigLevelUpHeroRequire", level, round(45 * level ** 1.5),
                 round(11 * level ** 1.75), essence)
    for level in range(240, 441):
        # Ten steps of the blessing lift everybody, for about what a level of seven heroes costs. So heroes who are reset
        # once it is open pay for a part of it only.
        book.add("ConfigStrengthenBlessing", level, 105000 + 1750 * (level - 240),
                 84000 + 1400 * (level - 240), 40 + (level - 240) // 5)
    # From level to level every tier grows alike; the tiers themselves tell the heroes apart.
    for level in range(1, 801):
        growth = level_factor(level) / level_factor(max(level - 1, 1))
        book.add("ConfigHeroLevelFactor", level, *(round(growth, 6),) * 18)
    for level in range(2001):
        book.add("ConfigStrengthenLevelFactor", level, *(1.001 if level else 1,) * 18)

    total = 0
    for level in range(1, 151):
        need = 50 * level + 10 * level * level
        total += need
        book.add("ConfigAccountLevel", level, need, total, 50 if level % 5 else 100)
    total = 0
    for level in range(1, 241):
        need = 100 * level
        book.add("ConfigExp", level, total, need)
        total += need
    for slot in range(1, 101):
        book.add("ConfigResonate", slot, 100 + 50 * slot)

    # A late hero catches up to a little below the strongest ones.
    steps = [(1, 2), (2, 0), (2, 1), (2, 2), (3, 0), (3, 1), (3, 2), (4, 0), (4, 1), (4, 2)]
    for number, (tier, division) in enumerate(steps, 1):
        strongest = 40 + 20 * number
        book.add("ConfigQuickLevelUp", number, strongest - 20, strongest, tier, division)


def write_summons(book):
    by_gem = dict(common=0.45, rare=0.35, epic=0.155, legendary=0.045)
    by_friend_point = dict(common=0.55, rare=0.36, epic=0.08, legendary=0.01)
    for chances in (by_gem, by_friend_point):
        book.check_chances("a summon", chances.values(), total=1)
    book.add("ConfigSummonHero", id=1, summonByGem=300, summonPack10ByGem=2700, probability=js(by_gem),
             summonByFriendPoint=10, summonPack10ByFriendPoint=100, probabilityFriendPoint=js(by_friend_point),
             summonPack10ByGemDesire=3000, maxSummonDesirePerMonth=100,
             maxSummonDesireEpicPerMonth=300)
    # Both gauges are as long as each other: they share one total.
    for table, steps in (("ConfigSummonBonus", ((50, 1, 0, 0, 0), (100, 0, 1, 0, 0),
                                                (150, 0, 0, 1, 0), (200, 1, 1, 1, 1))),
                         ("ConfigSummonBonusT2", ((100, 1, 1, 0, 0), (100, 0, 1, 1, 0),
                                                  (100, 1, 0, 1, 0), (200, 1, 1, 1, 1)))):
        total = sum(tokens for tokens, *_ in steps)
        book.check(total == 500, f"the steps of {table} need {total} tokens together, but a round has 500")
        for number, step in enumerate(steps, 1):
            book.add(table, number, *step)
    # Rows 0 and 1 stand for the heroes that the player has chosen.
    rates = [(catalog_id("Dinger"), 1, 1.5), (catalog_id("Swift"), 1, 4.5), ("Gem", 200, 8),
             ("ZEUS_AEGIS", 1, 3), ("ZEUS_GAUNTLET", 1, 3), ("ZEUS_TALARIA", 1, 3),
             ("HERO_EPIC_CARD", 1, 7), ("EPIC_SOULSTONE", 10, 15), ("RARE_SOULSTONE", 20, 20),
             ("HERO_ESSENCE_8_HOURS", 1, 15), ("GOLD_24_HOURS", 1, 20)]
    book.check_chances("the grand summon", [rate for _, _, rate in rates])
    for number, row in enumerate(rates):
        book.add("ConfigGrandSummon", number, *row)
