"""Clans and their war, the great bosses and exploring with friends."""
import math

from .book import entries, js
from .campaign import stages, strength

# What a chest of the great bosses holds, in percent. Most fights win three to five of them.
DROPS = {
    "KOL": [("Gear_Epic_Weapon_K_W_Stack", 1, 2), ("Gear_Epic_Armor_M_W_Stack", 1, 2),
            ("Gear_Legend_Head_A_R_Stack", 1, 1), ("HERO_ESSENCE_2_HOURS", 1, 25), ("GP", 20, 42),
            ("EPIC_SOULSTONE", 1, 28)],
    "QOD": [("Gear_Epic_Leg_A_R_Stack", 1, 2), ("Gear_Epic_Head_M_W_Stack", 1, 2),
            ("Gear_Legend_Weapon_M_W_Stack", 1, 1), ("GOLD_6_HOURS", 1, 25), ("GP", 20, 42),
            ("EPIC_SOULSTONE", 1, 28)],
}

# Friends' journeys: rarity, hours, reward, chest, stage, friends, the share that these need of their usual power
# there, chance of a boss.
JOURNEYS = """
MUSHROOM_HUNT 0 2 GO;20000 small 101 1 0.4 0.05  | OLD_WELL 0 3 HX;20000 small 101 1 0.8 0.05
MILL_RATS 1 4 GO;60000 small 201 2 0.6 0.1       | SMUGGLERS_COVE 1 4 HX;60000 small 301 2 0.8 0.1
CRYSTAL_CAVE 2 6 HE;60 large 401 3 0.7 0.15      | GIANTS_TABLE 2 6 GE;40 large 601 3 0.8 0.15
BURNING_LIBRARY 3 8 HE;120 large 901 3 0.9 0.2   | DROWNED_PALACE 4 10 GE;100 royal 1301 3 1 0.25
WORLDS_EDGE 5 12 GE;200 royal 1801 3 1.1 0.3
"""
CHESTS = {"small": [("GO", 30000, 50), ("HX", 30000, 40), ("RARE_SOULSTONE", 10, 10)],
          "large": [("HE", 50, 50), ("EPIC_SOULSTONE", 5, 40), ("HERO_SCROLL_COMMON", 1, 10)],
          "royal": [("EPIC_SOULSTONE", 20, 60), ("HERO_EPIC_CARD", 1, 30), ("HERO_LEGENDARY_CARD", 1, 10)]}


def rates(book, drops):
    book.check_chances("an explorer's chest", [rate for _, _, rate in drops])
    book.named += [("a drop", item) for item, _, _ in drops]
    return js([dict(itemId=item, quantity=quantity, dropRate=rate) for item, quantity, rate in drops])


def usual_power(stage):
    """Of a player's team at a campaign stage."""
    place = divmod(stage, 100)
    return min(7, 2 + place[0]) * strength(list(stages()).index(place))


def write(book):
    total = 0
    badges = 24
    for level in range(1, 21):
        total += 2000 * level * level
        book.add("ConfigClan", level, total, 20 + 2 * level, 1 + level // 5, 2 + level // 4, min(4 * level, badges),
                 5000 + 1000 * level)
    for badge in range(badges):  # a new clan begins with badge 0; four more open with each level
        book.add("ConfigClanBadge", badge, f"clan_badge_{badge + 1}")
    for number, members in enumerate((1, 5, 7, 9, 10, 12), 1):
        book.add("ConfigClanCheckIn", number, members, 20 * number, 10000 * number, f"CLAN_CHECK_IN_{members}")
    # The last two packs are the third and the fourth at half the price.
    for number, pack in enumerate((1, 2, 3, 4, 5, 6, 3, 4)):
        book.add("ConfigClanGift", 1 << number, 10 * pack, 5 + 3 * pack, f"clan_gift_{pack}", "UI_CLAN_GIFT_TOOLTIP")
    book.add("ConfigClanWar", id=1, clanLevelRequired=3, clanMemberRequired=12,
             tower=js([dict(tower=tower, conquestPoint=points, maxBase=bases) for tower, (points, bases) in
                       enumerate(((1000, 4), (1000, 4), (1500, 5), (1500, 5), (2000, 6), (3000, 6)), 1)]),
             league=js([dict(leagueId=league, conquestPoint=points, rewardRatio=ratio) for league, (points, ratio) in
                        enumerate(((0, 1), (5000, 1.2), (12000, 1.5), (25000, 1.8), (50000, 2.2)), 1)]))
    for boss, drops in DROPS.items():
        book.check_chances(f"the chests of {boss}", [rate for _, _, rate in drops])
        for number, drop in enumerate(drops, 1):
            book.add(f"ConfigClanBossItemRate{boss}", number, *drop)
    # Gold goes on from where the tier before ends, so that no blow costs any: up to a chest it is about 3000 times the
    # square of the chest's number. The second one comes as soon as the first blows have paid that much.
    def damage(chest):
        return 32000 if chest == 2 else 5000 * chest ** 4

    def factor(chest):
        return 2.67 if chest == 1 else round((damage(chest + 1) - damage(chest)) / (3000 * (2 * chest + 1)), 2)

    gold = damage(1) / factor(1)
    for chest in range(1, 21):
        way = damage(chest + 1) - damage(chest)
        milestone = math.ceil(gold + way / factor(chest) - way / factor(chest + 1))
        gold = milestone + way / factor(chest + 1)
        book.add("ConfigClanBossReward", chest, damage(chest), 10 * chest, 20 * chest, f"CLAN_BOSS_CHEST_{chest}",
                 milestone, factor(chest))

    # The first row is the gold for so much of the boss's health; the steps follow. Even the best teams take
    # little more than half a percent. Each step brings as much more as the first one.
    for table, item, amount in (("ConfigWorldBossReward", "ITEM_CROWN", 1), ("ConfigLunarBossReward", "GOLD_INGOT", 5),
                                ("ConfigNagaBossReward", "FORTUNE_WHEEL_TICKET", 1)):
        book.add(table, 0, 0.01, "GO", 500)
        for number, percent in enumerate((0.01, 0.1, 0.2, 0.35, 0.6), 1):
            book.add(table, number, percent, item, amount * number)
    # Six days of three fights bring up to 90 crowns, four times as many with all refreshes.
    for number, crowns in enumerate((5, 20, 30, 50, 80, 150), 1):
        book.add("ConfigWorldBossIndividualReward", number, crowns,
                 book.bundle({"GE": 50 * number, "EPIC_SOULSTONE": 5 * number}))
    # A share for each star of the server's bar. Computer players alone win 1470 crowns by the last day.
    for number in range(1, 6):
        book.add("ConfigWorldBossServerReward", number, 285,
                 book.bundle({"GO": 100000 * number, "HERO_SCROLL_COMMON": number}), 285 * number)

    for boss in book.rows["ConfigBoss"]:
        book.add("ConfigFriendExploreBossItemRate", boss["id"], rates(book, DROPS["QOD" if boss["id"] % 2 else "KOL"]))
    for number, (chest, drops) in enumerate(CHESTS.items(), 1):
        book.add("ConfigFriendExploreChestReward", number, chest, rates(book, drops),
                 f"UI_EXPLORE_CHEST_{chest.upper()}", 1, f"explore_chest_{chest}")
    for name, rarity, hours, reward, chest, stage, friends, share, chance in entries(JOURNEYS):
        needed = float(share) * int(friends) * usual_power(int(stage))
        book.check(chest in CHESTS, f"{name} brings an unknown chest")
        book.named.append((name, reward.split(";")[0]))
        book.add("ConfigFriendExploreQuest", book.id("journey", name), "UI_EXPLORE_" + name, int(rarity), int(hours),
                 reward, chest, int(stage), int(round(needed, 2 - len(str(round(needed))))), int(friends),
                 float(chance))
