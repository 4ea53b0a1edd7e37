"""What a bag can hold: gear, artifacts, materials; and what a profile can wear."""
import pathlib
import re

from sources import read_lines, read_text

from .book import js
from .heroes import MOST_STARS, RACES
from .modes import LEAGUES

HERE = pathlib.Path(__file__).parent

CURRENCIES = ["GO", "GE", "HX", "HE", "HC", "GC", "CC", "GP", "BE", "FP"]

# Items that the game knows by these very names, beside those of the exchange events.
STACKS = """
HERO_SCROLL_COMMON HERO_SCROLL_SPECIAL ARENA_TICKET TOURNAMENT_TICKET ELIXIR GRAND_SCROLL
RESET_SCROLL EVENT_COLLECT_KEY CASTLE_TICKET PRESTIGE
FORTUNE_WHEEL_TICKET ITEM_CROWN REVIVE_POTION EMBLEM_REGULAR EMBLEM_SUPER
GO_SUBS HX_SUBS GP_SUBS CC_SUBS
ENHANCE_STONE_T1_K_W ENHANCE_STONE_T1_M_W ENHANCE_STONE_T1_A_R
ENHANCE_STONE_T2_K_W ENHANCE_STONE_T2_M_W ENHANCE_STONE_T2_A_R
CHEST_10_GEM CHEST_30_GEM CHEST_100_GEM SMALL_PILE_REWARDS LARGE_CRATE_REWARDS
RARE_SOULSTONE EPIC_SOULSTONE LEGENDARY_SOULSTONE HERO_RARE_CARD HERO_EPIC_CARD HERO_LEGENDARY_CARD
HERO_CHOICE_EPIC_CARD HERO_CHOICE_LEGENDARY_CARD CHEST_FORTUNE ITEM_SIGIL ITEM_EMBLEM
"""
HOURS = [f"{kind}_{hours}_HOURS" for kind in ("GOLD", "HERO_EXP", "HERO_ESSENCE")
         for hours in (2, 6, 8, 24)]

# Gear: rarity word in its ids and in its names, and how much health one piece is about.
RARITY = [("Common", "Worn", 60), ("Rare", "Sturdy", 200), ("Epic", "Fine", 1200), ("Legend", "Storied", 3000),
          ("Immortal", "Undying", 6000), ("Ulti", "Crowned", 12000)]
PIECES = {"K_W": "Blade Helmet Plate Greaves", "M_W": "Staff Hat Robe Slippers", "A_R": "Bow Hood Leathers Boots"}
# Machines can wear all gear.
WEARERS = {"K_W": "Knight;Warrior;Mech", "M_W": "Mage;Warlock;Mech", "A_R": "Assassin;Ranger;Mech"}
SLOTS = {
    "Weapon": dict(atkDamage=0.07, atkSpeed=0.03),
    "Head": dict(maxHP=0.8, atkDamage=0.02, criticalRate=1),
    "Armor": dict(maxHP=1.2, defense=0.015),
    "Leg": dict(maxHP=0.8, defense=0.008, evasion=1),
}
# The stats in which a class's gear differs, each with the factor for every slot.
LEANING = {"K_W": dict(maxHP=1.15, defense=1.3), "M_W": dict(atkDamage=1.1),
           "A_R": dict(atkDamage=1.15, maxHP=0.85)}
MECH_GEAR = {"Dinger": "Ranger", "Bomber": "Ranger"}

# Artifact: what star 5 gives a holder.
ARTIFACTS = {
    "ZEUS_AEGIS": dict(UI_HP=8000, UI_DEFENSE=120, UI_BONUS_DEFENSE_PERCENT=15),
    "ZEUS_GAUNTLET": dict(UI_ATTACK_DAMAGE=600, UI_CRITICAL_RATE_PERCENT=10, UI_BONUS_ATK_DAMAGE_PERCENT=12),
    "ZEUS_TALARIA": dict(UI_ATTACK_SPEED=0.2, UI_EVASION_PERCENT=10, UI_BONUS_MAX_HP_PERCENT=8),
    "ZEUS_DRAPE": dict(UI_HP=6000, UI_MAGICAL_DAMAGE_R_PERCENT=12, UI_BONUS_MAX_HP_PERCENT=10),
    "ZEUS_MASTER_BOLT": dict(UI_ATTACK_DAMAGE=700, UI_ATTACK_SPEED=0.1, UI_BONUS_ATK_DAMAGE_PERCENT=15),
    "ZEUS_CROWN": dict(UI_HP=7000, UI_ATTACK_DAMAGE=400, UI_PHYSICAL_DAMAGE_R_PERCENT=10),
    "ZEUS_CHALICE": dict(UI_HP=9000, UI_RECOVERY=60, UI_LIFE_LEECH=8),
}


def write(book):
    book.items |= {*CURRENCIES, *STACKS.split(), *HOURS, "Gem", "exp", "vipExp"}
    events = read_text(HERE.parents[1] / "src" / "model" / "events" / "GameEventType.h")
    book.items |= {*re.findall(r"\bE\(\w+, (\w+),", events)}  # what each exchange event trades
    book.items |= {f"EMBLEM_{race.upper()}" for race in RACES} | {f"sigil_{race}" for race in RACES}
    book.items |= {f"{rarity}_{race.upper()}_CARD" for race in RACES
                   for rarity in ("RARE", "EPIC", "LEGENDARY")}
    write_gear(book)
    write_artifacts(book)
    write_materials(book)
    write_profile(book)


def write_gear(book):
    number = 0
    for rarity, (word, quality, size) in enumerate(RARITY):
        for slot, (kind, shares) in enumerate(SLOTS.items(), 1):
            for group, (code, wearers) in enumerate(WEARERS.items(), 1):
                item = f"Gear_{word}_{kind}_{code}"
                values = {}
                for stat, share in shares.items():
                    share *= LEANING[code].get(stat, 1)
                    if stat in ("maxHP", "atkDamage", "defense"):
                        values[stat] = max(1, round(share * size))
                    else:
                        values[stat] = round(share * (rarity + 1), 3)
                row = dict(id=book.id("gear", item, slot * 10000 + rarity * 1000 + group), unstackCatalogId=item,
                           stackCatalogId=item + "_Stack", gearType=kind, heroClazzes=wearers,
                           displayName=f"{quality} {PIECES[code].split()[slot - 1]}",
                           description=f"For {wearers.lower().replace(';', 's, ')}s.", icon=item.lower(),
                           rarity=rarity, tier=rarity)
                book.items |= {item, item + "_Stack"}
                book.add("ConfigGear", **row, **values)
                for tier in range(1, 5) if word == "Ulti" else ():
                    better = {stat: type(value)(round(value * (1 + 0.15 * tier), 3))
                              for stat, value in values.items()}
                    book.add(f"ConfigGearUltimateTier{tier}", **row, **better)
        # Stars, up to the last one that a rarity has.
        for star in range(MOST_STARS[rarity] + 1):
            number += 1
            book.add("ConfigGearEnhance", number, rarity, star, 50 * star * (rarity + 1),
                     20 * 3 ** rarity + 25 * star * (rarity + 1))
    for hero in book.heroes.values():
        if hero["clazz"] == "Mech":
            wears = MECH_GEAR.get(hero["name"], "Knight")
            book.add("ConfigGearMech", hero["id"], hero["name"], wears)


def write_artifacts(book):
    for item, best in ARTIFACTS.items():
        stars = {}
        for star in range(6):
            part = {stat: value * (star + 1) / 6 for stat, value in best.items()}
            whole = ("UI_HP", "UI_ATTACK_DAMAGE", "UI_DEFENSE", "UI_RECOVERY")
            stars[star] = {stat: round(value) if stat in whole else round(value, 2)
                           for stat, value in part.items()}
            stars[star]["canEquiped"] = (2, 2, 3, 4, 6, 8)[star]
        about = dict(icon=f"img_{item.lower()}_frame", fragmentId=item + "_FRAGMENT",
                     fragmentIcon=f"img_fragment_{item.lower()}_frame",
                     fragmentDesc=f"UI_{item}_FRAGMENT_DESC", effect1=f"UI_{item}_EFFECT_1",
                     effect2=f"UI_{item}_EFFECT_2", effect3=f"UI_{item}_EFFECT_3", unlockLevel=[0, 2, 5])
        book.add("ConfigArtifact", book.id("artifact", item), item, item, item, "Artifact", js(about), js(stars))
        book.items |= {item, item + "_FRAGMENT"}
    for star, (gold, fragments) in enumerate([(50000, 10), (150000, 20), (400000, 40), (900000, 80),
                                              (2000000, 150)], 1):
        book.add("ConfigArtifactEnhance", star, gold, fragments)


def write_materials(book):
    number = 0

    def add(item, name, icon, clazz, *numbers):
        nonlocal number
        number += 1
        book.add("ConfigMiscItem", number, item, name, f"UI_{item.upper()}_DESC", icon, number, clazz,
                 ";".join(map(str, numbers)))
        book.items.add(item)

    add("EnhanceTokenCommon", "Whetstone", "img_common_enhance_frame", "EnhancementToken", 10)
    add("EnhanceTokenEpic", "Star Whetstone", "img_epic_enhance_frame", "EnhancementToken", 100)
    # Chests of which the player takes one thing come with the catalog of the account service.
    book.items |= {"UltimateGear" + code.replace("_", "") + "ChoiceChest" for code in WEARERS}
    book.items |= {f"GearChoiceChest_{race}" for race in RACES}
    for number, (item, stage) in enumerate([("UltimateGearKWChoiceChest", 1501),
                                            ("UltimateGearMWChoiceChest", 1501),
                                            ("UltimateGearARChoiceChest", 1501),
                                            ("ITEM_EMBLEM", 601)], 1):
        book.add("ConfigItemUnlock", number, item, stage)


def write_profile(book):
    lords = "Raven Stag Wolf Lion Serpent Owl Boar Griffin Kraken Phoenix".split()
    for name in lords:
        avatar = "avatar_" + name.lower()
        book.add("ConfigAvatarNew", book.id("picture", name), avatar, avatar)
    for hero in book.heroes.values():
        if hero["name"] != "SuperMech":
            book.add("ConfigAvatar", hero["id"], "avatar_" + hero["name"], hero["name"],
                     hero["name"], 0)

    # Frames 4 to 23 show a league of the tournament, and how far the player has come in it. The latter is the number at
    # the end of their item id.
    frames = [("PLAIN", "UI_FRAME_START", 0), ("LEVEL_20", "UI_FRAME_LEVEL", 20),
              ("LEVEL_50", "UI_FRAME_LEVEL", 50), ("LEVEL_100", "UI_FRAME_LEVEL", 100)]
    for name, league in (("BRONZE", "Bronze"), ("SILVER", "Silver"), ("GOLD", "Gold"), ("CRYSTAL", "Diamond")):
        frames += [(f"{name}_{i}", f"UI_FRAME_{league.upper()}", 1 + i * (LEAGUES[league] // 5)) for i in range(5)]
    frames += [("CHAMPION", "UI_FRAME_TOURNAMENT", 1), ("FINALIST", "UI_FRAME_TOURNAMENT", 2),
               ("CASTLE_LORD", "UI_FRAME_CASTLE", 1)]
    for name, term, value in frames:
        glow = "FxFrameGold" if name in ("CHAMPION", "CASTLE_LORD") else ""
        book.add("ConfigAvatarFrame", book.id("frame", name), "img_frame_" + name.lower(), glow, "FRAME_" + name,
                 term, value)

    # The chat offers all emotes that have a picture. It doesn't read this table yet.
    emotes = "Hello Thanks Cheer Laugh Wink Sorry Angry Cry Sleepy Shocked Victory Love".split()
    for name in emotes:
        number = book.id("emote", name)
        free = number <= 6
        book.add("ConfigEmote", number, f"emote_{name.lower()}", name, f"chat_emote_{number}", int(free),
                 0 if free else 100)
        book.items.add(f"emote_{name.lower()}")

    lists = {}
    for line in read_lines(HERE / "lists.txt"):
        if line.endswith(":"):
            lists[line[:-1]] = current = []
        else:
            current.append(line.strip())
    for entry in " ".join(lists["countries"]).split("; "):
        code, name = entry.split(" ", 1)
        book.add("ConfigCountry", code, name, "flag_" + code.lower())
    for word in " ".join(lists["refused in names"]).split():
        book.add("ConfigBadNickname", word)
    for word in " ".join(lists["masked in chat"]).split():
        book.add("ConfigBadWords", word)
    for number, tip in enumerate(lists["tips"], 1):
        book.add("ConfigTip", number, tip)
    for line in lists["heroes talk"]:
        name, lines = line.split(": ", 1)
        terms = [f"Conversation/{name.upper()}_{place}" for place in range(1, lines.count(";") + 2)]
        book.add("ConfigConversation", book.heroes[name]["id"], name, ";".join(terms))
        for term, text in zip(terms, lines.split(";")):
            book.text(term, text)
