"""Time-limited events, login calendars, exchanges and wheels."""
import datetime

from . import kept
from .book import entries, js
from .heroes import RACES

# In the tables, events run from long ago until far in the future. Servers replace these dates by those of WEEKS below.
OPENED, CONCLUDES, CLOSES = "2024-01-01 00:00:00", "2099-12-30 00:00:00", "2099-12-31 00:00:00"

# Event and the stage from which a player takes part, with challenges a day where it counts them. Beginners have events
# of their own, so some of these wait until the fifth or sixth chapter. The game has to know each event: see
# src/events/README.md for a new one.
EVENTS = """
Lost_Sigil 501 5 | Treasure_Hunter 201 0
Halloween 201 0 | Collect_Key 205 0 | Black_Friday 201 0 | Clan_Gift 601 0 | Lunar 301 3
Custom_Bundle 601 0 | The_Lost_Treasure 201 0 | Matrix 405 0 | FortuneWheel 201 3 | WorldBoss 601 3
"""
# A line for the events of each week. They begin on Monday and last until Sunday; some only hand out rewards on that day.
# After the last week, the first comes again. The second and the last week also bring gems at half the price, so they
# have fewer events. An event that isn't in these lines never runs.
WEEKS = """
Treasure_Hunter The_Lost_Treasure Custom_Bundle Clan_Gift
Lunar WorldBoss
Collect_Key Matrix Halloween
FortuneWheel Lost_Sigil Black_Friday
"""
FESTIVALS = """NEW_YEAR LUNAR_NEW_YEAR VALENTINE WOMEN_DAY APRIL_FOOL_DAY INTERNATIONAL_WORKERS MOTHER_DAY
CHILDREN_DAY FATHER_DAY GAME_LAUNCH_ANNIVERSARY INTERNALTIONAL_YOUTH BACK2SCHOOL HALLOWEEN CHRISTMAS"""
# Those of seven days have a button for each day; the others give the day that is due when they are closed.
BY_HAND = {"NEW_YEAR", "LUNAR_NEW_YEAR", "VALENTINE", "HALLOWEEN", "CHRISTMAS"}
CELEBRATED = {"GAME_LAUNCH_ANNIVERSARY", "LUNAR_NEW_YEAR"}

WEEK = [{"GO": 50000}, {"HERO_SCROLL_COMMON": 2}, {"GE": 200}, {"HERO_ESSENCE_8_HOURS": 2},
        {"EPIC_SOULSTONE": 20}, {"GE": 300}, {"HERO_EPIC_CARD": 1}]
TEN_DAYS = [*WEEK[:6], {"GRAND_SCROLL": 1}, {"GE": 400}, {"LEGENDARY_SOULSTONE": 10}, {"HERO_LEGENDARY_CARD": 1}]

# Lost treasure: what a slot asks for, how often, the feature that it takes and where to go.
TREASURE = """
LEVEL_UP_HERO 5 - TAB_HEROES      | COLLECT_AFK 3 - POPUP_COLLECT_IDLE_REWARD | CAMPAIGN_BATTLE 10 - TAB_CAMPAIGN
FAST_REWARD 3 FastReward FAST_REWARD       | SUMMON_HERO 5 Store TAB_STORE;PORTAL_STORE    | BOUNTY_HUNTER 5 Bounty BOUNTY_HUNTER
ARENA_BATTLE 5 Arena ARENA            | ENHANCE_GEAR 3 - TAB_HEROES               | TOWER_BATTLE 5 Tower TAB_FORTRESS;TOWER_OF_MADNESS
SEND_FRIEND_POINT 10 - TAB_SOCIAL;TAB_FRIEND | DAILY_DEAL 3 DailyShop TAB_STORE;DAILY_DEAL | ARENA_WIN 5 Arena ARENA
DUNGEON_BATTLE 6 Fortress POPUP_DUNGEON  | SPEND_GEM 1000 - TAB_STORE                | CLAN_BOSS 3 Clan TAB_SOCIAL;TAB_CLAN
"""

# What is traded for the event's own item: the price of an offer worth 1, and the offers: what one brings, how often the
# player may take it, and what it is worth.
EXCHANGES = {
    "TreasureHunter": (20, [
        ("HERO_SCROLL_COMMON", 1, 20, 1), ("EPIC_SOULSTONE", 10, 10, 2), ("GE", 100, 5, 2),
        ("HERO_EPIC_CARD", 1, 2, 12), ("ZEUS_TALARIA_FRAGMENT", 5, 2, 15)]),
    "Halloween": (15, [
        ("GOLD_24_HOURS", 1, 10, 1), ("HERO_EXP_24_HOURS", 1, 10, 1), ("EPIC_SOULSTONE", 20, 5, 3),
        ("heroSkin_3", 1, 1, 40), ("GRAND_SCROLL", 1, 3, 8)]),
    "Lunar": (15, [
        ("HERO_ESSENCE_24_HOURS", 1, 10, 2), ("LEGENDARY_SOULSTONE", 5, 5, 6), ("heroSkin_2", 1, 1, 50),
        ("GE", 200, 5, 3), ("ZEUS_CROWN_FRAGMENT", 5, 2, 12)]),
    "Prestige": (30, [
        ("HERO_LEGENDARY_CARD", 1, 2, 20), ("EMBLEM_SUPER", 20, 5, 3), ("ELIXIR", 3, 10, 1),
        ("ENHANCE_STONE_T1_K_W", 1, 5, 4), ("RESET_SCROLL", 1, 3, 5)]),
}

WHEELS = {
    "ConfigWheelOfFortune": "GE:50:18 GO:100000:20 HERO_SCROLL_COMMON:1:14 EPIC_SOULSTONE:5:14 HE:100:12 GE:300:6 "
                            "HERO_EPIC_CARD:1:4 GRAND_SCROLL:1:5 HX:100000:6 HERO_LEGENDARY_CARD:1:1",
    "ConfigLuckyWheelArena": "GO:20000:25 ARENA_TICKET:1:20 GE:20:20 HX:20000:20 RARE_SOULSTONE:10:10 GE:100:5",
    "ConfigLuckyWheelDungeon": "GO:30000:25 ELIXIR:1:20 GE:20:20 HE:50:20 EPIC_SOULSTONE:5:10 GE:100:5",
    "ConfigLuckyWheelMatrix": "GO:30000:25 HX:30000:20 GE:20:20 HE:50:20 EPIC_SOULSTONE:5:10 GE:100:5",
    "ConfigLuckyWheelTournament": "GC:50:25 TOURNAMENT_TICKET:1:20 GE:20:20 CC:50:20 EPIC_SOULSTONE:5:10 GE:100:5",
}


def write(book):
    for event, stage, daily in entries(EVENTS):
        book.add("ConfigEvent", book.id("event", event), event, int(stage), OPENED, CONCLUDES, CLOSES, True, int(daily))
    weeks, known = entries(WEEKS), [event for event, *_ in entries(EVENTS)]
    assert len(weeks) == 4, f"the events need four weeks, not {len(weeks)}"
    for event in sum(weeks, []):
        book.check(event in known, f"no event is called {event!r}")
        book.check(sum(weeks, []).count(event) == 1, f"{event!r} can only run in one of the weeks")
    book.add("ConfigSingleValue", len(book.rows["ConfigSingleValue"]) + 1, "EVENTS_OF_WEEKS", 0,
             ";".join(map(",".join, weeks)))
    week = (datetime.datetime.now(datetime.timezone.utc).toordinal() + 6) // 7 % 4  # as the servers count them
    former = [row["value"] for row in kept.former_rows(book, "ConfigSingleValue") if row["name"] == "EVENTS_OF_WEEKS"]
    for event in former[0].split(";")[week].split(",") if former else ():
        if event not in weeks[week]:
            book.doubts.append(f"{event} runs this week, and would end at once: better wait until Monday")
    write_logins(book)
    write_item_events(book)
    for table, slots in WHEELS.items():
        slots = [slot.split(":") for slot in slots.split()]
        book.check_chances(table, [int(rate) for _, _, rate in slots])
        for number, (item, quantity, rate) in enumerate(slots, 1):
            # Only the event's own wheel has chests that its points open.
            book.add(table, number, item, int(quantity), int(rate), int(rate) * 10, int(rate),
                     int(table == "ConfigWheelOfFortune"))
    for points, item, quantity in ((10, "GE", 100), (25, "HERO_SCROLL_COMMON", 3), (45, "EPIC_SOULSTONE", 20),
                                   (70, "HERO_EPIC_CARD", 1), (100, "HERO_LEGENDARY_CARD", 1)):
        book.add("ConfigWheelOfFortuneMilestoneReward", book.id("wheel-chest", item), points, item, quantity)
    # The game doesn't read this table yet.
    spin = [("GO", 50000, 0.4), ("HX", 50000, 0.3), ("HE", 50, 0.2), ("GE", 100, 0.1)]
    book.check_chances("ConfigFortuneSpin", [rate for _, _, rate in spin], total=1)
    for number, row in enumerate(spin, 1):
        book.add("ConfigFortuneSpin", number, *row)


def write_logins(book):
    for festival in FESTIVALS.split():
        number = book.id("feast", festival)
        style, days = ("Login7Day", WEEK) if festival in BY_HAND else \
                      ("Login10Day", TEN_DAYS) if number % 2 == 0 else ("Login5Day", WEEK[2:])
        book.check(style == f"Login{len(days)}Day", f"{style} of {festival} has {len(days)} days")
        book.add("ConfigEventLogin", number, festival, OPENED, CLOSES, festival in CELEBRATED, style,
                 js({day: book.bundle(gift) and gift for day, gift in enumerate(days)}))
    # Four pages of thirty days. The player's record counts them from 0. The calendar makes an item stand out if it comes
    # only once on its page.
    greatest = {7: "HERO_SCROLL_SPECIAL", 14: "GRAND_SCROLL", 0: "HERO_EPIC_CARD"}
    for day in range(1, 121):
        kind, much = day % 5, 1 + (day - 1) // 30
        if day % 30 in greatest:
            book.add("ConfigDailyAndComebackLogin", id=day, rewardId="DailyLogin", day=day - 1,
                     idOfItems=greatest[day % 30], quantityOfItems="1")
            continue
        book.add("ConfigDailyAndComebackLogin", id=day, rewardId="DailyLogin", day=day - 1,
                 gem=(50 if day % 10 else 200) * (kind == 0), gold=20000 * much * (kind == 1),
                 heroExp=20000 * much * (kind == 2), heroEssence=20 * much * (kind == 3),
                 idOfItems="HERO_SCROLL_COMMON" if kind == 4 else "", quantityOfItems="1" if kind == 4 else "")
    days = len(book.rows["ConfigDailyAndComebackLogin"])
    for day in range(1, 8):
        book.add("ConfigDailyAndComebackLogin", id=days + day, rewardId="Comeback", day=day, gem=50 * day,
                 gold=50000 * day, heroExp=50000 * day)
    book.add("ConfigComebackLogin", 0, 14, True, 201,
             js({day: book.bundle(gift) and gift for day, gift in enumerate(WEEK)}))
    gifts = [("HERO_SCROLL_COMMON", 5), ("Gear_Rare_Weapon_K_W_Stack", 1), ("HERO_EPIC_CARD", 1),
             ("EPIC_SOULSTONE", 20), ("GOLD_24_HOURS", 2), ("HERO_SCROLL_SPECIAL", 2), ("hero_Swift", 1)]
    for day, (item, quantity) in enumerate(gifts, 1):
        book.add("ConfigNewComerLogin", id=day, catalogId=f"NEW_COMER_LOGIN_{day}", title=f"UI_NEWCOMER_LOGIN_DAY_{day}",
                 description="UI_NEW_COMER_LOGIN_DESC", gem=50 * day, gold=10000 * day, idOfItems=item,
                 quantityOfItems=str(quantity))


def write_item_events(book):
    keys = [("GO", 50000, 99, 101, 1, "COMMON"), ("HX", 50000, 99, 101, 1, "COMMON"), ("HE", 30, 99, 101, 1, "COMMON"),
            ("RARE_SOULSTONE", 5, 99, 101, 1, "COMMON"), ("GE", 200, 5, 101, 1, "REGULAR"),
            ("EPIC_SOULSTONE", 20, 5, 101, 1, "REGULAR"), ("HERO_SCROLL_COMMON", 5, 5, 101, 1, "REGULAR"),
            ("GRAND_SCROLL", 1, 3, 304, 1, "REGULAR"), ("HERO_LEGENDARY_CARD", 1, 1, 101, 10, "ULTIMATE"),
            ("ZEUS_AEGIS_FRAGMENT", 10, 2, 604, 10, "ULTIMATE"), ("LEGENDARY_SOULSTONE", 30, 2, 201, 20, "ULTIMATE"),
            ("ZEUS_CHALICE_FRAGMENT", 10, 2, 604, 20, "ULTIMATE"),
            # Left for players who have won all the others: without a choice no floor begins.
            ("HERO_ESSENCE_8_HOURS", 1, 99, 101, 1, "REGULAR"), ("HERO_EPIC_CARD", 1, 99, 101, 10, "ULTIMATE")]
    for row in keys:  # the board knows its portal by an id from 100 on
        book.add("ConfigCollectKeyReward", book.id("key-find" if row[-1] == "COMMON" else "key-portal", row[0]), *row)

    opens = {row["feature"]: row["stage"] for row in book.rows["ConfigFeatureUnlock"]} | {"-": 101}
    for number, (key, count, feature, direction) in enumerate(entries(TREASURE), 1):
        book.add("ConfigLostTreasure", idx=number, keyQuest=key, questDescription="UI_LOST_TREASURE_" + key,
                 valueRequired=int(count), itemSlot=book.rewards(("GE", 20 + 2 * number)),
                 itemHorizontal=book.rewards(("EPIC_SOULSTONE", 5 * number)) if number <= 5 else "",
                 itemVertical=book.rewards(("HERO_SCROLL_COMMON", 2 * number)) if number <= 3 else "",
                 itemFinal=js(dict(itemId="HERO_LEGENDARY_CARD", quantity=1, customData="")) if number == 1 else "",
                 stage=opens[feature], unlockQuestDirection=direction)

    for number, need in enumerate((10, 25, 50, 80, 120, 170, 230, 300, 400, 500), 1):
        book.add("ConfigTheCollector", number, ("chest_wooden", "chest_silver", "chest_golden")[(number - 1) // 4],
                 need, book.rewards(("GE", 50 * number), ("EPIC_SOULSTONE", 5 * number)))
    # A player's record begins with these three tiers.
    for tier, need in enumerate((3, 10, 25)):
        much = 2 * tier + 1
        book.add("ConfigRiseOfEmpire", tier, need, book.bundle({"GE": 100 * much, "HERO_SCROLL_COMMON": much}),
                 "UI_RISE_OF_EMPIRE_TIER")

    events = {row["eventType"].replace("_", ""): str(row["id"]) for row in book.rows["ConfigEvent"]}
    for name, (price, offers) in EXCHANGES.items():
        for item, quantity, times, worth in offers:
            book.add(f"ConfigExchangeItem{name}", book.id(f"{name}-offer", item), item, quantity, times,
                     str(price * worth), 101)
            for skin in book.rows["ConfigHeroSkin"]:
                if skin["catalogId"] == item:
                    skin["eventSourcesString"] = events.get(name, "")
    # Five victories a day bring up to 35 sigils, of the races that were sent.
    for race, other in zip(RACES, [*RACES[1:], RACES[0]]):
        item, price = f"EMBLEM_{race.upper()}", {race.lower(): 10, other.lower(): 5}
        book.add("ConfigExchangeItemLostSigil", book.id("LostSigil-offer", item), item, 10, 10, js(price), 301)
    item, price = "HERO_LEGENDARY_CARD", {race.lower(): 15 for race in RACES}
    book.add("ConfigExchangeItemLostSigil", book.id("LostSigil-offer", item), item, 1, 1, js(price), 301)

    boxes = [("GIFT_WELCOME", 100, 50000, "HERO_SCROLL_COMMON;GOLD_8_HOURS", "3;2", 0),
             ("GIFT_SORRY", 300, 0, "HERO_ESSENCE_8_HOURS", "2", 0), ("GIFT_CLAN", 50, 20000, "", "", 200)]
    for number, (catalog, gems, gold, items, amounts, coins) in enumerate(boxes, 1):
        book.add("ConfigGiftBox", id=number, catalogId=catalog, title=f"UI_{catalog}", description=f"UI_{catalog}_DESC",
                 gem=gems, gold=gold, idOfItems=items, quantityOfItems=amounts, period=7, catalogClazz="GiftBox",
                 clanCoin=coins)
    for number, friends in enumerate((1, 3, 5, 10, 30), 1):
        book.add("ConfigReferralReward", number - 1, 100 * number, 50000 * number, 50 * number, "HERO_EPIC_CARD",
                 1 if number < 4 else 2, f"milestone_{friends}", friends)
