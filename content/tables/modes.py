"""The other ways to play: towers, trail, bounties, quests, castles, matrix boards and contests."""
import re

from pictures import places

from . import kept
from .book import entries, js
from .campaign import FIRST_RARE_GEAR, stages
from .enemies import formation, gear_for
from .heroes import CLASSES, RACES, catalog_id
from .progress import CAPS
from .strength import power, stage_level, step_for

TOWERS = {"": 11, "Beast": 19, "Elf": 21, "Goblin": 23, "Human": 15, "Undead": 16}

# What the third chest of a trail floor asks for, floor by floor.
TRAIL_FEATS = [
    dict(winTimer=60), dict(allHeroesAlive=1), dict(useDiffRaces=3), dict(kill3FrontLineFirst=1),
    dict(nonClasses=dict(c=["Mage"])), dict(winTimer=45), dict(allHeroFrontLineClass=dict(c=["Knight"])),
    dict(kill4BackLineFirst=1), dict(haveHeroes=dict(h=["Durin"])), dict(useDiffRaces=4),
    dict(nonClasses=dict(c=["Knight", "Warrior"])), dict(allHeroesAlive=1),
    dict(allHeroBackLineClass=dict(c=["Ranger"])), dict(winTimer=30), dict(kill3FrontLineFirst=1),
    dict(allHeroSameClass=dict(c=["Warrior"])), dict(haveHeroes=dict(h=["Kha", "Lynn"])),
    dict(useDiffRaces=5), dict(kill4BackLineFirst=1), dict(allHeroesAlive=1),
]

# Quests: action, count, points. The points open chests. The same quests come each day or week; they can't have dates.
DAILY = """
LevelUpHero 3 10      | CollectAfkReward 2 10 | StartCampaign 3 10 | UseFastReward 1 10
RecruitHero 1 10      | StartArena 2 20       | SendFriendPoint 5 10 | CompleteBountyHunter 3 20
StartTownMadness 1 10 | EnhanceGear 1 10      | BuyItemInDailyDeal 1 10
"""
WEEKLY = """
CollectAfkReward 10 10     | StartCampaign 15 10   | RecruitHero 10 20   | VictoryArena 8 20
CompleteBountyHunter 15 20 | StartTownMadness 7 10 | StartGuildBoss 3 10 | EnhanceGear 5 10
"""


def by_name(places):
    return {name: place for place, names in places.items() for name in names.split()}


# Where the go button leads. Daily, weekly and boot camp quests ask for actions, the chains below for goals.
ACTIONS = by_name({
    "TAB_HEROES": "LevelUpHero EnhanceGear", "TAB_CAMPAIGN": "StartCampaign",
    "POPUP_COLLECT_IDLE_REWARD": "CollectAfkReward", "TAB_CAMPAIGN;FAST_REWARD": "UseFastReward",
    "TAB_STORE;PORTAL_STORE": "RecruitHero", "ARENA": "StartArena VictoryArena",
    "TAB_SOCIAL;TAB_FRIEND": "SendFriendPoint", "BOUNTY_HUNTER": "CompleteBountyHunter",
    "TAB_FORTRESS;TOWER_OF_MADNESS": "StartTownMadness", "TAB_STORE;DAILY_DEAL": "BuyItemInDailyDeal",
    "TAB_SOCIAL;CLAN": "StartGuildBoss"})
GOALS = by_name({
    "TAB_HEROES": "EnhanceGear MaxHeroLevel AscendHero", "TAB_CAMPAIGN": "CompleteStage CompleteChapter AccountLevel",
    "TAB_CAMPAIGN;FAST_REWARD": "UseFastReward", "TAB_STORE;PORTAL_STORE": "RecruitHero RecruitEpicAboveHero",
    "ARENA": "WinArena", "TAB_SOCIAL;TAB_FRIEND": "SendFriendPoint", "BOUNTY_HUNTER": "CompleteBountyHunter",
    "TAB_FORTRESS;TOWER_OF_MADNESS": "MaxMadnessTowerFloor",
    "TAB_FORTRESS;POPUP_DUNGEON": "FirstFloorOfChallenger SecondFloorOfChallenger ThirdFloorOfChallenger"})
# Each line is a chain: a target follows when the one before is reached.
PROGRESS = """
CompleteStage GE 50: 112 220 320 420 620 820 1020 1220 1520 1820 2020 2520 3020
AccountLevel GE 30: 5 10 20 30 40 60 80 100
MaxHeroLevel HE 50: 20 40 60 80 100 140 180 240
RecruitEpicAboveHero GE 40: 1 5 10 20 40 80
MaxMadnessTowerFloor GE 40: 10 25 50 75 100 150
WinArena GE 30: 1 10 50 100 300 1000
CompleteBountyHunter GO 50000: 5 25 100 300 1000
EnhanceGear GO 50000: 1 10 50 200
AscendHero GE 60: 1 5 15 40
SendFriendPoint HE 20: 5 50 200 1000
FirstFloorOfChallenger CC 100: 1 5 20 50
SecondFloorOfChallenger CC 150: 1 5 20 50
ThirdFloorOfChallenger GE 50: 1 5 20 50
"""
BOOT_CAMP = [
    "StartCampaign 5 GE:50 | LevelUpHero 5 GO:50000 | CollectAfkReward 1 HX:20000",
    "RecruitHero 3 GE:50 | EnhanceGear 1 GO:50000 | StartCampaign 8 HE:50",
    "CompleteBountyHunter 2 GE:50 | UseFastReward 1 HX:50000 | LevelUpHero 10 GO:80000",
    "StartArena 2 GE:50 | SendFriendPoint 3 HE:50 | RecruitHero 10 GE:80",
    "StartTownMadness 2 GE:50 | VictoryArena 1 GE:80 | StartCampaign 15 HE:100",
]
# What the end of a chapter brings beside gems: items, and how many of each. They take turns.
CHAPTER_REWARDS = ["HERO_EPIC_CARD HERO_SCROLL_COMMON 1;3", "EPIC_SOULSTONE 20", "HERO_SCROLL_COMMON 5",
                   "HERO_LEGENDARY_CARD 1", "LEGENDARY_SOULSTONE 20"]
GAINS = {"GE": "gainGem", "GO": "gainGold", "HX": "gainHeroEXP", "HE": "gainHeroEssence",
         "CC": "dungeonCoin"}

BOUNTIES = """Lost_Caravan Wolves_at_the_Mill Stolen_Bell The_Quiet_Village Bridge_Toll Cellar_Noises
Missing_Postman Dragon_Sized_Eggs Haunted_Orchard Goblin_Market Sunken_Lantern Frozen_Pass
The_Duke_s_Cat Broken_Ward Pirate_Map"""

LEAGUES = {"Novice": 30, "Bronze": 30, "Silver": 30, "Gold": 25, "Plattinum": 20, "Diamond": 12, "Champion": 7}

# Boards of the matrix mode. A capital letter or "." is seen from the start, the rest is hidden. Ways begin at
# the gate. Golden chests lie on the last floor alone.
TILES = {
    " ": 0, ".": 0, "#": 1, "G": 2, "w": 7, "C": 8, "e": 20, "E": 20, "v": 21, "B": 22,
    "g": 23, "p": 24, "s": 25, "x": 26, "b": 27, "a": 28, "f": 60, "m": 61, "u": 62, "l": 63, "o": 64,
    "N": 90, "t": 91, "r": 92, "h": 94, "q": 1000}
CHEST_FLOOR = "....../....../..C.../....../..G.../......"
BOARDS = {
    "Sunken Garden": ["  e  w/   #  /e  l e/ #  # /w e. v/  .G.e",
                      "  qe w/  #  e/f  #  / e p  /#  e.w/w v.G.",
                      " o   #/  B  #/ e  a /#  r  /# e. #/w .G.w"],
    "Clockwork Halls": ["  N  e/ u e  /w #  #/ e  f /#  e w/e .G. ",
                        "q  e  /   # m/ #e  w/e  t  /  #e. /w e.G.",
                        "   b #/ e  e /  B  w/ # e u/e Nh #/w .G. "],
    "Howling Keep": ["    x /oe #  /  l e / #  w#/x  e  /w..Ge ",
                     "   g  /q e#e /w   f /#x  #w/  e g /w e.G.",
                     " m s e/  x   /#e B e/#  r  /w e. #/ w.G. "],
}
# The stages, each with the map around it. Some are on the mirror image of another one's board. Then those of the event,
# on boards of stages.
STAGES = {"Sunken Garden": ("Marsh", ""), "Clockwork Halls": ("GoblinTower", ""), "Howling Keep": ("Citadel", ""),
          "Moonlit Orchard": ("MoonCourt", "Sunken Garden"), "Silent Foundry": ("Foundry", "Clockwork Halls"),
          "Raven Rock": ("Crypt", "Howling Keep")}
EVENT_STAGES = {"Lantern Garden": ("Orchard", "Sunken Garden"), "Toymaker's Halls": ("Village", "Clockwork Halls")}


def write(book):
    write_towers(book)
    write_trail(book)
    write_bounties(book)
    write_quests(book)
    write_castles(book)
    write_matrix(book)
    write_contests(book)


def write_towers(book):
    for race, arena in TOWERS.items():
        for floor in range(1, 61 if race else 151):
            position = 40 + 8.4 * floor if race else 20 + 3.9 * floor  # in the campaign
            size = min(7, 2.5 + floor / 2)
            team = book.enemies.of(f"{race} tower {floor}".strip(), [race] if race else RACES, position, size)
            milestone = floor % 10 == 0
            book.add(f"ConfigTower{race}", level=floor, arenaId=arena, enemyId=formation(team),
                     enemyGear=js(gear_for(team)) if floor > 20 else "",
                     goldReward=400 * floor, gemReward=100 if milestone else 20 * (floor % 5 == 0),
                     heroExpReward=300 * floor, playerExpReward=50, heroEssence=10 + floor,
                     rareSoulStone=5 * (floor % 3 == 0), epicSoulStone=10 * milestone,
                     rareCard=int(bool(race) and floor % 5 == 0), epicCard=int(bool(race) and milestone),
                     legendaryCard=int(bool(race) and floor % 30 == 0), enhanceToken=floor // 10,
                     customItemReward=book.rewards(("HERO_SCROLL_COMMON", 1)) if milestone else "")


def write_trail(book):
    """Twenty floors a month: three chests each, for clearing, for a race and for a feat."""
    for feat in TRAIL_FEATS:
        for asked in feat.values():
            for name in [name for names in asked.values() for name in names] if isinstance(asked, dict) else ():
                book.check(name in book.heroes or name in CLASSES, f"a floor of the trail asks for {name!r}")
    prizes = [("GO", 40000), ("HE", 60), ("HX", 40000), ("EPIC_SOULSTONE", 5), ("GE", 50)]
    for month in range(1, 13):
        chests, enemies = [], []
        for floor in range(1, 21):
            turn = month * 7 + floor
            race = ["Elf", "Human", "Beast", "Goblin", "Undead", "Special"][turn % 6]
            asks = [None, dict(raceCondition=dict(t=race, q=2 if race == "Special" else 2 + floor // 10)),
                    TRAIL_FEATS[turn % 20]]
            chests.append(dict(f=floor, r=[]))
            for kind, ask in enumerate(asks):
                item, amount = prizes[(turn + kind) % 5]
                book.named.append(("a trail floor", item))
                chest = dict(t=kind, i=item, n=amount * (1 + floor // 5) * (1 + kind))
                chests[-1]["r"].append(chest | (dict(c=ask) if ask else {}))
            squad = book.enemies.of(f"trail {month}-{floor}")
            enemies.append(dict(f=floor, e=[dict(idx=slot, id=hero["id"]) for slot, (hero, *_) in squad.items()],
                                p=round(0.55 + 0.03 * floor, 2), t=0))
        for chest in chests:
            for reward in chest["r"]:
                heroes = reward.get("c", {}).get("haveHeroes")
                if heroes:
                    reward["c"] = dict(haveHeroes=dict(h=[catalog_id(name) for name in heroes["h"]]))
        book.add("ConfigTrailAscension", month, js(chests), js(enemies))
    choices = [("LEGENDARY_SOULSTONE", 60), ("HERO_LEGENDARY_CARD", 1), ("ZEUS_MASTER_BOLT_FRAGMENT", 10)]
    any_hero = js([dict(itemId="Legendary Hero", quantity=1, customData="")])
    race_gear = book.rewards(*((f"GearChoiceChest_{race}", 4) for race in RACES))  # a whole set
    # Each opens with the end of a chapter.
    for number, stage in enumerate((801, 1201, 1601, 2001), 1):
        book.add("ConfigTrailAscensionUltimateReward", number, stage,
                 any_hero if number == 3 else race_gear if number == 2 else
                 book.rewards(*((item, amount * number) for item, amount in choices)))


def write_bounties(book):
    def prizes(gems):
        return js([dict(gem=gems * (rarity + 1), gold=0, heroEssence=10 * rarity, rareSoulStone=4 * rarity)
                   for rarity in range(6)])

    for level in range(1, 9):
        rarity = 0 if level == 1 else min(5, 1 + level // 2)
        first = dict(duration="2;4;6;8;10;12", normalReward=prizes(10), eliteReward=prizes(20)) \
            if level == 1 else {}
        book.add("ConfigBounty", level=level, normalQuest=f"{rarity};{5 + 5 * level}",
                 eliteQuest=f"{rarity};{level // 2}", rarityRequired=0 if level == 1 else min(5, (level + 3) // 2), **first)
    for name in BOUNTIES.split():
        term = f"UI_BOUNTY_{name.upper()}"
        book.add("ConfigBountyQuestName", book.id("bounty", name), term, term + "_DESC")


def write_quests(book):
    opens = {row["unlockQuestDirection"]: row["stage"] for row in book.rows["ConfigFeatureUnlock"]}

    def behind(stage):
        return f"{stage // 100};{stage % 100 + 1}"

    asked_before = {row["id"]: int(row["need"]) for row in kept.former_rows(book, "ConfigQuest")}

    def name_of(line, action, need):
        """Returns the name of a quest in ids.txt. If a quest asks for more than before, it gets another name. So players
        who have it today can still claim it."""
        name = f"{line} {action}"
        former = asked_before.get(str(book.ids.numbers["quest"].get(name)), int(need))
        return name if int(need) <= former else f"{name} {need}"

    def add(line, action, need, gain="", achievement="", place=0, points=0, **more):
        if gain:
            currency, amount = gain.split(":")
            more[GAINS[currency]] = int(amount)
        asked, known = (achievement, GOALS) if achievement else (action, ACTIONS)
        assert asked in known, f"{line} quests can't ask for {asked!r}, but for {', '.join(known)}"
        more["chapter"] = behind(FIRST_RARE_GEAR if asked == "EnhanceGear" else
                                 max(opens.get(door, 100) for door in known[asked].split(";")))
        # The game finds these text keys by the name of a battle's mode.
        name = asked.replace("TownMadness", "Tower")
        term = "UI_QUEST_" + re.sub("(?<!^)(?=[A-Z])", "_", name).upper()
        number = book.id("quest", f"{achievement} {place}" if achievement else name_of(line, action, need))
        return book.add("ConfigQuest", id=number, name=term, line=line, action=action, achievementId=achievement,
                        need=int(need), direction=known[asked], gainActivityPoint=int(points), **more)

    def add_chain(goal, steps):
        """Each goal follows when the one before is reached. Players' records know how many they have reached."""
        quests = [add("progress", "Achievement", need, gain, goal, place, startQuest=int(place == 1), **more)
                  for place, (need, gain, more) in enumerate(steps, 1)]
        for quest, following in zip(quests, quests[1:]):
            quest["next"] = following["id"]

    # A chest at 100 points is the last of a day and of a week.
    for line, quests in (("daily", DAILY), ("weekly", WEEKLY)):
        most = sum(int(points) for *_, points in entries(quests))
        book.check(most >= 100, f"the {line} quests bring {most} points, but the last chest needs 100")
        for action, need, points in entries(quests):
            add(line, action, need, points=points, startQuest=1)
    book.check(len(BOOT_CAMP) == 5, "the boot camp has five days, each with a line of quests")
    for day, quests in enumerate(BOOT_CAMP, 1):
        for quest in entries(quests):
            add(f"bootcamp_{day}", *quest, startQuest=1)
    reachable = {goal: {row[column] for row in book.rows[table]} for goal, table, column in (
        ("CompleteStage", "ConfigCampaignChapter", "id"), ("AccountLevel", "ConfigAccountLevel", "level"),
        ("MaxHeroLevel", "ConfigExp", "level"), ("MaxMadnessTowerFloor", "ConfigTower", "level"))}
    for chain in PROGRESS.strip().splitlines():
        goal, currency, amount, *targets = chain.replace(":", "").split()
        book.check(targets == sorted(targets, key=int), f"the targets of {goal} don't rise: {' '.join(targets)}")
        for target in targets if goal in reachable else ():
            book.check(int(target) in reachable[goal], f"nobody can reach '{target}', which a {goal} quest asks for")
        add_chain(goal, [(target, f"{currency}:{int(amount) * place}", {}) for place, target in enumerate(targets, 1)])
    chapters = []
    for chapter in range(1, len(book.chapters) + 1):
        *items, amounts = CHAPTER_REWARDS[(chapter - 1) % len(CHAPTER_REWARDS)].split()
        gifts = dict(gainIdOfGears=";".join(items), gainQuantityOfGears=amounts)
        chapters.append((chapter, f"GE:{50 + 10 * chapter}", gifts))
    add_chain("CompleteChapter", chapters)
    kept.keep_for_owners(book, "ConfigQuest", startQuest=0)

    for line, points in (("daily", (20, 40, 60, 80, 100)), ("weekly", (20, 40, 60, 80, 100))):
        for step, (low, high) in enumerate((("1;1", "10;99"), ("11;1", "20;99"), ("21;1", "99;99")), 1):
            for place, need in enumerate(points, 1):
                number = book.id("quest-chest", f"{line} {step}.{place}")
                much = step * place * (1 if line == "daily" else 5)
                items = {5: ("HERO_SCROLL_COMMON", 1)}
                if line == "weekly":
                    items = {4: ("ELIXIR", 2), 5: ("HERO_SCROLL_COMMON", 3)}
                item, amount = items.get(place, ("", ""))
                book.add("ConfigQuestChest", id=number, line=line, needQuestPoint=need, minChapter=low,
                         maxChapter=high, gem=10 * much, gold=3000 * much, heroEssence=4 * much,
                         arenaTicket=int(place == 3), eventPoint=(line == "daily") * (place + 1) // 2, battlePassPoint=10 * place, heroicPoint=10 * place,
                         idOfItems=item, quantityOfItems=str(amount))


def write_castles(book):
    for perk in range(1, 9):
        book.add("ConfigCastleLordPerk", perk, 0 if perk <= 4 else 10, 50 * perk)
    order = list(stages())
    for castle, (_, *races) in enumerate(book.chapters, 1):
        last = max(position for position, (chapter, _) in enumerate(order) if chapter == castle)
        gate = order[last][1] + 1 if castle < len(book.chapters) else order[last][1]
        teams = [book.enemies.of(f"castle {castle} team {team}", races, last, 7) for team in (1, 2, 3)]
        book.add("ConfigCastleLord", id=castle,
                 worldmapPos=f"{150 if castle % 2 else -150};110",
                 unlockStage=castle * 100 + gate, famePointPerMin=castle,
                 resource=js({"GO": f"{60 * castle}/m", "HX": f"{45 * castle}/m"}),
                 _perkList=f"{castle % 4 + 1};{(castle + 1) % 4 + 1}", maxTimePerkSlot=1 + castle // 12,
                 botReward=book.bundle({"GE": 20, "GO": 20000 * castle}),
                 **{f"enemyFormation{k}": formation(team) for k, team in enumerate(teams, 1)},
                 **{f"gearId{k}": js(gear_for(team)) for k, team in enumerate(teams, 1)})
    # The game doesn't read this table yet.
    book.add("ConfigCastleLordSettings", 1, "Monday", 14, 1)
    for number, (item, amount, fame, gems) in enumerate([
            ("EPIC_SOULSTONE", 20, 800, 400), ("LEGENDARY_SOULSTONE", 10, 2000, 1000), ("REVIVE_POTION", 1, 300, 50),
            ("CASTLE_TICKET", 1, 0, 50), ("HERO_ESSENCE_8_HOURS", 2, 400, 200), ("GRAND_SCROLL", 1, 1500, 750),
            ("HE", 200, 500, 250), ("shard_Leoric", 10, 1800, 900),
            ("shard_Ares", 10, 1800, 900), ("shard_Vy", 10, 1800, 900), ("GOLD_8_HOURS", 2, 300, 150),
            ("HERO_EXP_8_HOURS", 2, 300, 150), ("RARE_SOULSTONE", 60, 600, 300), ("EMBLEM_SUPER", 10, 900, 450),
            ("HERO_SCROLL_COMMON", 5, 1000, 500), ("ARENA_TICKET", 3, 300, 150)], 1):
        book.add("ConfigCastleStore", number, item, amount, fame, gems)
    for rank in range(1, 11):
        book.add("ConfigCastleLordLeaderboardReward", rank, rank, book.bundle({"GE": 220 - 20 * rank}),
                 book.bundle({"GE": 2200 - 200 * rank, "GRAND_SCROLL": 11 - rank}))


def write_matrix(book):
    foes = {20: 5, 21: 5, 22: 7, 23: 4, 24: 4, 25: 4, 26: 4, 27: 3, 28: 5}
    for number, (name, (arena, other)) in enumerate(STAGES.items(), 1):
        floors = ["/".join(row[::-1] for row in floor.split("/")) for floor in BOARDS[other]] if other else BOARDS[name]
        write_board(book, number, name, floors, arena, 304 + 100 * number, foes)
    for number, (name, (arena, board)) in enumerate(EVENT_STAGES.items(), 1000):
        write_board(book, number, name, BOARDS[board], arena, 404, foes)


def cells_behind_walls(rows):
    """Returns what players can't reach from the gate."""
    cells = {(x, y): sign for y, row in enumerate(rows) for x, sign in enumerate(row) if sign != "#"}
    ways = [next(place for place, sign in cells.items() if sign == "G")]
    for x, y in ways:
        ways += [place for place in ((x + 1, y), (x - 1, y), (x, y + 1), (x, y - 1)) if cells.pop(place, None)]
    return "".join(cells.values())


def write_board(book, stage, name, floors, arena, opens, foes):
    position = list(stages()).index(divmod(opens, 100))
    level = stage_level(position)
    grids, infos = [], {}
    floors = floors + [CHEST_FLOOR]
    for floor, text in enumerate(floors):
        rows = text.split("/")
        assert all(len(row) == 6 for row in rows) and len(rows) == 6, f"{name}, floor {floor} is not 6 by 6"
        assert text.count("G") == 1, f"{name}, floor {floor} doesn't have one gate"
        cut_off = cells_behind_walls(rows)
        assert not cut_off, f"{name}, floor {floor}: no way leads from the gate to {cut_off}"
        kinds = [[TILES[sign] for sign in row] for row in rows]
        seen = [[sign in ".#" or sign.isupper() for sign in row] for row in rows]
        kind = 2 if floor == len(floors) - 1 else 1 if "B" in text else 0
        grids.append(dict(f=floor, t=kind, m=kinds, r=seen))
        infos[floor] = []
        for index, tile in enumerate(sum(kinds, [])):
            info = dict(i=index, t=tile)
            if tile in foes:
                harder = 0.1 * floor + 0.1 * (tile == 22)
                squad = book.enemies.of(f"{name} {floor + 1}-{index // 6 + 1}-{index % 6 + 1}", RACES, position,
                                        foes[tile], 1 + harder)
                info["e"] = {slot: dict(i=hero["id"], l=level, t=tier, d=division, sig=-1)
                             for slot, (hero, level, tier, division) in squad.items()}
                if stage >= 1000:  # as strong as the player's own heroes, more or less
                    info["lr"] = round(0.7 + harder, 1)
            elif tile in (7, 8):
                prize = {"GO": 20000 + 500 * level, "HE": 20 + level} if tile == 7 else \
                    {"GE": 100, "EPIC_SOULSTONE": 10, "HERO_SCROLL_COMMON": 1}
                book.bundle(prize, f"matrix stage {stage}")
                info["r"] = prize
            elif tile == 94:
                info["h"] = [dict(i=book.heroes[hero]["id"], l=level, t=3, d=0, sig=-1)
                             for hero in ("Sonata", "Dinger", "Balerion")]
            infos[floor].append(info)
    term, plane = name.upper().replace(" ", "_").replace("'", ""), name.replace(" ", "").replace("'", "")
    doors = {door: colour for door, colour, _ in places.read_list(places.HERE / "stages.txt")}
    assert plane.lower() in doors, f"content/pictures/stages.txt has no line for {plane.lower()}"
    book.add("ConfigMatrixGameMode", book.id("board", name, stage), book.arenas[arena], opens,
             "brick_1;brick_2;brick_3", plane, "matrix_hole", f"UI_MATRIX_{term}", f"UI_MATRIX_{term}_DESC",
             "matrix_" + term.lower(), js(grids), js(infos), doors[plane.lower()])


def write_contests(book):
    average = dict(maxHP=1000, atkDamage=70, defense=9, atkSpeed=0.9, recovery=5, critRate=10, lifeLeech=0,
                   evasion=2, physicResist=4, magicResist=4)
    for tier, caps in enumerate(CAPS.values()):
        for division in range(len(caps)):
            for level in (1, *range(5, 241, 5)):
                book.add("ConfigHeroPowerMatrixEvent", level, tier, division, power(average, level, tier, division))

    point = 247
    for league, steps in LEAGUES.items():
        for step in range(1, steps + 1):
            level = 60 + round((point - 247) * 180 / 153)
            tier, division = step_for(level)
            book.add("ConfigTournament", point - 246, f"{league}_{step}", point, point,
                     50 + 2 * (point - 247), level, tier, division, 21 * power(average, level, tier, division))
            point += 1
    book.check(point == 401, f"the tournament ends at {point - 1} points instead of 400")

    bands = [(1, 300), (2, 250), (3, 220), (10, 180), (50, 140), (100, 110), (500, 80), (1000, 60), (9999, 40)]
    for number, (rank, gems) in enumerate(bands):  # the number chooses the medal
        first = bands[number - 1][0] + 1 if number else 1
        book.add("ConfigArenaReward", number, str(rank) if first == rank else f"{first}_{rank}", rank, gems,
                 gems * 10, gems // 10)
    # Points that the heroes of one race have together: each brings up to 4,500, and eight of the undead can ascend.
    race_points = (100, 250, 500, 1000, 2000, 4000, 7000, 11000, 16000, 22000, 30000, 36000)
    for step, points in enumerate(race_points, 1):
        book.add("ConfigHallOfFameReward", step, *(points,) * 5, 200 * step + 20, 10 * step, 50 * step)

    for node, (name, *_) in enumerate(book.chapters):
        book.add("ConfigWorldMap", node + 1, book.arenas[name], "map_" + name.lower(), str(node + 1),
                 f"{212 if node % 2 else -212};0", name + "Keep", f"{-150 if node % 2 else 150};110")
