"""What money and gems buy: packs, offers, passes, cards and VIP levels."""
import math

from .book import entries, js
from .heroes import catalog_id

STORE = "com.orlent.talvenor."

# Packs of the merchant: name, price, gems, gold, VIP points, items, how often. Then who may buy it, or the pack that
# takes its place once it is sold out; one with "REPEAT" only comes that way, so this word also takes a pack off sale. A
# name is the kind and any word or number that no other pack of this kind has or had. The stores know packs by their
# names, so these never change. What a pack holds may change: players who have just paid get what it held then. The
# picture of begin_1 is called pack_begin_1 in ../pictures/pictures.txt. Packs of the kinds "event" and "event_daily" are
# on sale every second week: in the first and the third of the WEEKS in events.py.
PACKS = """
begin_1        FREE  50    10000   0   HERO_SCROLL_COMMON:1           1
begin_2        0.99  300   50000   10  HERO_SCROLL_COMMON:5           1
begin_3        4.99  1500  200000  50  HERO_EPIC_CARD:1               1
advance_4      4.99  1500  300000  50  EPIC_SOULSTONE:60              1
advance_5      9.99  3200  500000  100 HERO_CHOICE_EPIC_CARD:1        1
daily_6        FREE  10    5000    0   -                              1
daily_7        0.99  200   50000   10  GOLD_8_HOURS:2                 1 daily_22
daily_8        1.99  400   50000   20  HERO_ESSENCE_8_HOURS:3         1
weekly_9       FREE  50    20000   0   HERO_SCROLL_COMMON:1           1
weekly_10      4.99  1500  300000  50  EPIC_SOULSTONE:30              1 weekly_23
weekly_11      9.99  3200  600000  100 HERO_EPIC_CARD:3               2
monthly_12     FREE  100   30000   0   HERO_SCROLL_SPECIAL:1          1
monthly_13     9.99  3500  800000  100 GRAND_SCROLL:5                 1
monthly_14     49.99 20000 5000000 500 HERO_CHOICE_LEGENDARY_CARD:1   2
event_daily_15 0.99  250   60000   10  HERO_SCROLL_COMMON:2           1
event_daily_16 2.99  800   100000  30  HERO_SCROLL_COMMON:5           1
event_17       4.99  1600  300000  50  HERO_EPIC_CARD:1               3
event_18       19.99 7000  1500000 200 HERO_LEGENDARY_CARD:1          3
personal_19    4.99  1800  400000  50  EPIC_SOULSTONE:60              1 CHAPTER;2;20
personal_20    9.99  3600  800000  100 HERO_EPIC_CARD:3               1 CHAPTER;5;20
personal_21    9.99  3600  800000  100 GRAND_SCROLL:5                 1 TOWER;50
daily_22       1.99  420   60000   20  GOLD_8_HOURS:3                 1 REPEAT
weekly_23      9.99  3300  650000  100 GRAND_SCROLL:5                 1 REPEAT
"""

KINDS = "begin", "advance", "daily", "weekly", "monthly", "event_daily", "event", "personal"

# What the events trade and open. Such a pack is on sale while its event runs. One with any other item, such as shards,
# is on sale every second week, as above.
EVENT_PACKS = """
event_24       2.99  300   100000  30  DUNGEON_TREASURE:100           3 CHAPTER;1
event_25       2.99  300   100000  30  PUMPKIN:75                     3 CHAPTER;1
event_26       2.99  300   100000  30  GOLD_INGOT:75                  3 CHAPTER;2
event_27       2.99  300   100000  30  EVENT_COLLECT_KEY:36           3 CHAPTER;1
event_28       2.99  300   100000  30  FORTUNE_WHEEL_TICKET:12        3 CHAPTER;1
"""

# Gems: the number of a pack, which the stores and players' records know and which never changes, then its price, gems
# and VIP points.
GEMS = {1: (0.99, 100, 10), 2: (4.99, 550, 50), 3: (9.99, 1200, 100), 4: (19.99, 2600, 200), 5: (49.99, 7000, 500),
        6: (99.99, 15000, 1000)}
HALF_PRICE = {7: 3, 8: 4}  # packs that take the place of others in a sale

# Custom offers: what can be put into the slots of a pack, and from which stage.
CHOICES = [
    [("GOLD_24_HOURS", 3, 101), ("HERO_EXP_24_HOURS", 3, 101), ("HERO_ESSENCE_24_HOURS", 2, 101)],
    [("HERO_SCROLL_COMMON", 10, 101), ("EPIC_SOULSTONE", 60, 101), ("GRAND_SCROLL", 3, 304)],
    [("HERO_EPIC_CARD", 2, 101), ("EMBLEM_SUPER", 30, 401), ("ZEUS_GAUNTLET_FRAGMENT", 10, 604)],
]


def dollars(price):
    """Stores only know prices that end on 99 cents."""
    return f"{math.ceil(price) - 0.01:.2f}$"


def write(book):
    write_gems(book)
    write_packs(book, PACKS)
    write_offers(book)
    write_custom_offers(book)
    write_passes(book)
    write_vip(book)
    write_cards(book)
    write_growth(book)
    write_packs(book, EVENT_PACKS)


def product(book, alias, price, title, days=7):
    """A store product: every paid offer finds its price here."""
    book.add("ConfigLimitOfferProduct", book.id("product", alias), STORE + alias, dollars(price), alias, title,
             title + "_DESC", "UI_BUY", days)
    return STORE + alias


def write_gems(book):
    # The game keeps which ones were bought: a bit for each.
    for number, (price, gems, vip) in GEMS.items():
        book.add("ConfigGemShop", 1 << number - 1, f"{STORE}gem{number}", f"UI_GEM_PACK_{number}", "", f"gem_pack_{number}",
                 dollars(price), gems, vip, 0, "")
    for number, whole in HALF_PRICE.items():
        price, gems, vip = GEMS[whole]
        book.add("ConfigGemShop", 1 << number - 1, f"{STORE}gem{number}", f"UI_GEM_PACK_{whole}", "", f"gem_pack_{whole}",
                 dollars((price - 0.01) / 2), gems, vip // 2, 50, f"{STORE}gem{whole}")
    for skin in book.rows["ConfigHeroSkin"]:
        alias = "skin" + str(skin["id"])
        book.add("ConfigHeroSkinShop", skin["id"], product(book, alias, 9.99, "UI_SKIN_OFFER"),
                 product(book, alias + "sale", 4.99, "UI_SKIN_OFFER"), skin["id"], dollars(9.99), dollars(4.99), alias,
                 f"UI_SKIN_{skin['name'].upper()}", "UI_SKIN_OFFER_DESC", 100, 50, True,
                 "banner_" + skin["name"].lower())

    def deal(item, rarity, quantity, gems=0, gold=0, off=0):
        book.named.append(("a daily deal", item))
        return dict(itemId=item, rarity=rarity, quantity=quantity, gem=gems, gold=gold, saleOff=off)

    words = ["Common", "Rare", "Epic", "Legend", "Immortal", "Ulti"]
    for number, stage in enumerate((101, 301, 601, 1001, 1501, 2101), 1):
        rarity = min(5, number)
        pool = [deal("HERO_SCROLL_COMMON", 1, 1, gems=200, off=0.2), deal("EPIC_SOULSTONE", 2, 5 * number, gems=150),
                deal("GOLD_8_HOURS", 1, 1, gems=60), deal("HERO_EXP_8_HOURS", 1, 1, gold=8000 * number ** 2),
                deal("ARENA_TICKET", 1, 2, gems=80), deal("EnhanceTokenCommon", 1, 5 * number, gold=80000 * number)]
        gears = [deal(f"Gear_{words[rarity]}_{slot}_{code}_Stack", rarity, 1, gold=150000 * 3 ** (rarity - 1))
                 for slot, code in (("Weapon", "K_W"), ("Armor", "M_W"), ("Leg", "A_R"))]
        book.add("ConfigDailyDeal", number, stage, js(deal("HE", 1, 50 * number, gold=50000 * number)),
                 js(deal("HERO_RARE_CARD", 1, 1, gold=120000 * number)), js(pool), js(gears))


def write_packs(book, packs):
    known = book.rows["ConfigBeginnerAndAdvancePack"]
    numbers = {name: book.id("pack", name) for name, *_ in entries(packs)}
    for pack, price, gems, gold, vip, item, times, *more in entries(packs):
        requirements = [word for word in more if word == "REPEAT" or ";" in word]
        kind = pack.rpartition("_")[0]
        book.check(kind in KINDS, f"{pack!r} would never be on sale: its name has to begin with {', '.join(KINDS)}")
        name, _, amount = item.strip("-").partition(":")
        free = price == "FREE"
        isFirst = all(pack["type"] != kind or not pack["price"] for pack in known)
        size = name.upper() if packs is EVENT_PACKS else "GIFT" if free else "PACK" if isFirst else "CHEST"
        term = f"UI_PACK_{kind.upper()}_{size}"
        book.add("ConfigBeginnerAndAdvancePack", id=numbers[pack], type=kind, displayName=term,
                 description=term + "_DESC", icon="pack_" + pack,
                 productId=price if free else product(book, pack.replace("_", ""), float(price), term),
                 requirement=requirements[-1] if requirements else "", price="" if free else dollars(float(price)),
                 maxBuyCount=int(times), gemReward=int(gems), gold=int(gold),
                 vipPoint=int(vip), idOfItems=name, quantityOfItems=amount,
                 nextPackId=";".join(str(numbers[word]) for word in more if word not in requirements))


def write_offers(book):
    for alias, price, size in (("login_small_offer_reward", 0.99, "SMALL"),
                               ("login_offer_medium_reward", 9.99, "MEDIUM"),
                               ("login_offer_big_reward", 49.99, "BIG")):
        book.add("ConfigLoginPackOffer", alias, f"{STORE}login{size.lower()}", dollars(price), alias,
                 f"UI_LOGIN_OFFER_{size}", "UI_LOGIN_OFFER_DESC", f"UI_LOGIN_OFFER_{size}")
    # The game doesn't read these two tables yet, so nobody can buy these offers.
    for price, gems, hero in (4.99, 1000, "Vy"), (19.99, 4000, "Wukong"), (49.99, 12000, "Gumiho"):
        number = book.id("special-offer", hero)
        package = product(book, f"special{number}", price, "UI_SPECIAL_OFFER", days=3)
        book.add("ConfigSpecialOfferProduct", package, "UI_SPECIAL_OFFER", dollars(price), catalog_id(hero))
        book.add("ConfigSpecialOfferReward", package, "UI_SPECIAL_OFFER", "UI_SPECIAL_OFFER_DESC",
                 f"special_offer_{number}",
                 js(dict(productId=package, titleLimit=dict(k="UI_LIMITED", v="1"), titleDiscount="80%", goldReward=0,
                         gemReward=gems, hero=catalog_id(hero), randomHero=[], chest="", isLocked=0)))


def write_custom_offers(book):
    daily = [("GOLD_8_HOURS", 3, 1), ("HERO_SCROLL_COMMON", 3, 1), ("HERO_EXP_8_HOURS", 3, 0),
             ("HERO_ESSENCE_8_HOURS", 2, 0), ("EPIC_SOULSTONE", 15, 0), ("ENHANCE_STONE_T1_M_W", 1, 0),
             ("ARENA_TICKET", 5, 0), ("ELIXIR", 3, 0)]
    for item, quantity, fixed in daily:
        offer(book, "Daily", book.id("daily-offer", item), 1.99, 200, item, quantity, fixed)
    for number, item in enumerate(("HERO_EPIC_CARD", "GRAND_SCROLL", "EPIC_SOULSTONE"), 1):
        for kind, price in (("Weekly", 4.99), ("Monthly", 14.99), ("Event", 9.99)):
            times = 1 if is_free(kind, number) else round(price / 4.99)  # how much more than a weekly pack it holds
            offer(book, kind, number, price * number, 300 * number * times, item, number, 0, slots=number)
            choices(book, kind, number, number, times)
    # Which of these a player sees depends on how much the player has spent before.
    for number, (tier, price, gems, times) in enumerate((("free", 0.99, 300, 1), ("dolphin", 4.99, 1500, 2),
                                                         ("whale", 19.99, 6000, 4)), 1):
        offer(book, "Dungeon", number, price, gems, "ELIXIR", 3 * number, 0, slots=3)
        choices(book, "Dungeon", tier, 3, times)


def is_free(kind, number):
    return kind == "Event" and number == 1


def offer(book, kind, number, price, gems, item, quantity, fixed, slots=1):
    alias = f"custom{kind.lower()}{number}"
    term = f"UI_CUSTOM_{kind.upper()}_OFFER"
    book.add(f"ConfigCustomOffer{kind}", number, term, f"custom_{kind.lower()}_{number}",
             product(book, alias, price, term), gems, 0 if is_free(kind, number) else round(price * 10), item, quantity,
             101, 1, dollars(price), fixed, slots)


def choices(book, kind, pack, slots, times):
    table = f"ConfigCustomItemBundle{kind}"
    # The bundles of the event are on sale while treasures are hunted.
    offered = [[("DUNGEON_TREASURE", 40, 201), *CHOICES[0]], *CHOICES[1:]] if kind == "Event" else CHOICES
    for slot, items in enumerate(offered[:slots], 1):
        for item, quantity, stage in items:
            book.add(table, len(book.rows[table]) + 1, item, quantity * times, stage, slot, pack)


def write_passes(book):
    number = 0
    passes = [("heroic", 30, "EPIC_SOULSTONE"), ("crusade", 40, "HERO_SCROLL_COMMON"), ("glorius", 50, "EMBLEM_SUPER")]
    for place, (kind, levels, item) in enumerate(passes, 1):
        for level in range(1, levels + 1):
            number += 1
            best = level % 10 == 0
            rest = level % 3 == 2
            book.add("ConfigBattlePass", id=number, type=kind, level=level, cumQP=100 * (level - 1) * place,
                     freeGemReward=30 * (level % 3 == 0), freeHeroEssence=20 * (level % 3 == 1),
                     freeIdOfItems=("GOLD_8_HOURS", "HERO_EXP_8_HOURS")[level % 2] if rest else "",
                     freeQuantityOfItems="1" if rest else "",
                     paidGemReward=100 if level % 2 else 0, paidHeroEssence=50,
                     paidIdOfItems="HERO_LEGENDARY_CARD" if best else item, paidQuantityOfItems="1" if best else "5",
                     showEffect=int(best))
        alias = kind.upper()
        book.add("ConfigBattlePassIAP", place, f"{STORE}battlepass{kind}", alias, dollars(5 + 5 * place - 0.01),
                 f"UI_{alias}_PASS", f"UI_{alias}_PASS_DESC", max(50 * place, 100), 50 + 50 * place, f"battle_pass_{kind}")


def write_vip(book):
    total = 0
    for level in range(16):
        step = 50 * level * level if level else 0
        total += step
        items = ("HERO_SCROLL_COMMON;EPIC_SOULSTONE", f"{level};{10 * level}") if level else ("", "")
        book.add("ConfigVip", level, step, total, *items, 5 * level, 5 * level, 2 + level // 3, level // 4,
                 12 + 2 * (level // 2), 5 + level // 2, 1 + level // 3, int(level >= 6), int(level >= 1),
                 int(level >= 2), level // 5 * 10, level // 5 * 10, 10 * level, 3 + level // 4)
    least = book.rows["ConfigVip"][0]
    for action, most in (("UseFastReward", least["fastRewardCount"]),
                         ("CompleteBountyHunter", least["bountyNormalQuest"])):
        for quest in book.rows["ConfigQuest"]:
            book.check(quest["line"] != "daily" or not quest["startQuest"] or quest["action"] != action
                       or quest["need"] <= most,
                       f"a daily quest asks for {quest['need']} {action}, but a day has only {most}")


def write_cards(book):
    cards = [("Small_Monthly_Card", STORE + "smallmonthlycard", 4.99),
             ("Discount_Small_Monthly_Card", "co.orlent.talvenor.discountmonthlycard", 0.99),
             ("Large_Monthly_Card", STORE + "largemonthlycard", 14.99)]
    for alias, first, price in cards:
        book.add("ConfigMonthlyCard", book.id("card", alias), first, alias.upper() + "_DAILY", alias, dollars(price),
                 "UI_MONTHLY_CARD_MAIL", "UI_MONTHLY_CARD_MAIL_DESC", "UI_MONTHLY_CARD_EXTEND")
    for months, price in ((1, 9.99), (3, 24.99), (6, 44.99)):
        book.add("ConfigSubscription", f"{STORE}subscription{months}", f"UI_SUBSCRIPTION_{months}",
                 f"subscription_{months}", dollars(price), f"month_x{months}")
    # What subscribers are told, how much it is, and when they get what. A share is in percent. The battle with a
    # mercenary is a rule of the game, so it is only told here.
    perks = [("UI_SUBS_DAILY_GEM", 100, "daily", "GE"), ("UI_SUBS_IDLE_GOLD", 20, "share", "GO_SUBS"),
             ("UI_SUBS_IDLE_EXP", 20, "share", "HX_SUBS"), ("UI_SUBS_MERCENARY", 1, "", ""),
             ("UI_SUBS_FIRST", 10, "first", "HERO_SCROLL_COMMON")]
    for number, (term, amount, kind, item) in enumerate(perks, 1):
        share, count = (amount, 0) if kind == "share" else (0, amount)
        book.add("ConfigSubscriptionDetails", number, term, share, count, term)
        if kind:
            book.add("ConfigSubscriptionReward", number, kind, item, str(amount))

    # Three ladders, told apart by their chapters; each counts what was claimed in bits of its own.
    for ladder, chapters in enumerate(((1, 3, 5, 7, 10, 13, 16, 19), (21, 22, 23, 24, 25), (26, 27, 28, 29, 30)), 1):
        for chapter in chapters:
            number = book.id("investment", f"chapter {chapter}")
            book.add("ConfigInvestmentPack", 1 << number - 1, chapter, 300 * ladder + 40 * chapter)
        product(book, f"investment{ladder}", 9.99 * ladder, f"UI_INVESTMENT_PACK_{ladder}")
    product(book, "limit_offer_9999", 99.99, "UI_BIG_GIFT")
    # The second word is the text key of how long it lasts.
    for length, price in (("1w", 2.99), ("1m", 9.99), ("3m", 24.99)):
        alias = f"sub{length}"
        book.add("ConfigLimitOfferProduct", book.id("product", alias), "co.orlent.talvenor." + alias, dollars(price),
                 alias, f"Subscription UI_LASTS_{length.upper()}", "UI_SUBSCRIPTION_DESC", "UI_SUBSCRIBE_FOR", 7)


# What a pack for any hero holds: the game puts in the hero's own shards, stones, emblems and gear.
GENERAL = [("shard", 10), ("ENHANCE_STONE_T1", 20), ("EMBLEM", 20), ("shard", 20), ("ENHANCE_STONE_T2", 20),
           ("EMBLEM", 40), ("shard", 40), ("ENHANCE_STONE_T2", 40), ("UltimateGear", 1)]


def write_growth(book):
    steps = [(3, 0), (3, 1), (3, 2), (4, 0), (4, 1), (4, 2), (5, 0), (5, 2), (5, 4)]
    for place, (tier, division) in enumerate(steps):
        book.id("growth-step", f"{tier}.{division}", place)  # refuses a step that has moved
    for number, name in enumerate(("custom", "Wukong", "Vy", "Gumiho", "Ares", "Sonata"), 1):
        free, paid = [], []
        for place, (tier, division) in enumerate(steps):
            step = dict(id=1 << place, icon="", t=tier, d=division, minVipRequired=0, maxVipRequired=0, vipPoint=0)
            free.append(step | dict(r={"GE": 50 * (place + 1)}, packageId="", limit=1))
            package = product(book, f"growth{name.lower()}{place + 1}", 4.99 * (1 + place // 3), "UI_HERO_GROWTH_PACK")
            own = (catalog_id(name).replace("hero_", "shard_"), 10 * (place + 1))
            gift, quantity = GENERAL[place] if name == "custom" else own
            paid.append(step | dict(r={"GE": 500 * (place + 1), gift: quantity}, packageId=package, limit=2,
                                    vipPoint=50 * (place + 1)))
            if name != "custom":
                book.bundle(paid[-1]["r"], "a growth pack")
        book.add("ConfigHeroGrowthPack", number, "custom_pack" if name == "custom" else catalog_id(name),
                 js(free), js(paid), "banner_" + ("supermech" if name == "custom" else name.lower()))
