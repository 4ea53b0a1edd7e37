"""The campaign: its chapters, maps and stages, and the idle rewards there."""
from .book import entries, js
from .enemies import formation, gear_for
from .heroes import MOST_STARS, RACES, catalog_id
from .strength import strength

# Battle maps. The special modes know theirs by number, so numbers stay.
ARENAS = """
1 Meadow  2 Lagoon  3 Forest  4 Village  5 Canyon  6 Marsh  7 Harbour  8 Glacier  9 Desert
10 Colosseum  11 MadTower  12 Dungeon  13 Orchard  14 Volcano  15 HumanTower  16 UndeadTower
17 SunTemple  18 Ruins  19 BeastTower  20 Skyisle  21 ElfTower  22 Crypt  23 GoblinTower
24 Foundry  25 Citadel  26 MoonCourt
"""

# Chapter: its map and the races that hold it.
CHAPTERS = """
Meadow Beast Goblin    | Forest Elf Beast       | Village Human Goblin  | Marsh Undead Goblin
Canyon Beast Human     | Harbour Naga Human     | Orchard Elf Human     | Desert Goblin Beast
Crypt Undead Demon     | Glacier Human Beast    | Lagoon Naga Elf       | Foundry Goblin Human
Ruins Undead Elf       | Volcano Demon Beast    | Skyisle God Elf       | Forest Beast Undead
Village Human Undead   | Harbour Naga Goblin    | Canyon Goblin Demon   | Citadel Human God
Marsh Undead Naga      | Desert Beast Demon     | Orchard Elf Goblin    | Glacier Beast Naga
Crypt Undead God       | Foundry Goblin Undead  | Lagoon Naga God       | Ruins Demon Elf
Volcano Demon Goblin   | Skyisle God Human      | Citadel Demon God
"""
LAST_TEAM_CHAPTER = 31  # Every fourth stage of this chapter is fought by three teams.

# What the first stages hand out, so that a new player soon has a full team.
HEROES = {101: "Diggy", 103: "Tomee", 106: "Liona", 112: "Haze", 206: "Zak", 220: "Finn", 320: "Midu"}
GEAR = {102: "10001", 104: "30001", 105: "20001", 107: "40001", 110: "11001;11002",
        204: "21001;41001", 210: "11003;31003", 305: "12001", 312: "32002"}
# The first that can be enhanced: the second figure is the rarity, and common gear has no stars.
FIRST_RARE_GEAR = min(stage for stage, gear in GEAR.items() if gear[1] != "0")


def stages():
    """(chapter, stage) of every battle, in order of play."""
    for chapter in range(1, len(entries(CHAPTERS)) + 1):
        for stage in range(1, (12 if chapter in (1, LAST_TEAM_CHAPTER) else 20) + 1):
            yield chapter, stage


def wall(position, stage):
    """How strong a stage is beside usual heroes. It begins gently; from 3-15 on every fifth stage stops players for a
    while. Players who have passed it, by luck in one of many tries, win most of the next at once: these get easier in
    later chapters, because players grow by less each day there."""
    if stage % 5 == 0 and position > 45:
        return 1 + 5 / (position + 30)
    return min(0.5 + position / 115, 0.98 - position / 2600)


def write(book):
    words = ARENAS.split()
    book.arenas = {name: int(number) for number, name in zip(words[::2], words[1::2])}
    for name, number in book.arenas.items():
        book.add("ConfigArena", id=book.id("map", name, number), catalogItemId=f"arena_{number}", name=name,
                 avatar="arena_" + name.lower(), pathModel=name, rarity=0, cost=0)
    book.chapters = entries(CHAPTERS)

    order = list(stages())
    for number in HEROES.keys() | GEAR.keys():
        book.check(divmod(number, 100) in order, f"no stage {number} to hand out heroes or gear")
    book.named += [(f"stage {number}", catalog_id(hero)) for number, hero in HEROES.items()]
    for chapter, (arena, *races) in enumerate(book.chapters, 1):
        here = [(position, stage) for position, (c, stage) in enumerate(order) if c == chapter]
        for position, stage in here:
            write_stage(book, chapter, stage, position, book.arenas[arena], races, last=stage == here[-1][1])
        if chapter < len(book.chapters):
            gate = here[-1][1] + 1
            book.add("ConfigCampaignChapter", id=chapter * 100 + gate, stage=f"{chapter}_{gate}",
                     interstitialStage=1, arenaId=book.arenas[arena], bossScale=1)
    write_idle(book, order)
    for row in book.rows["ConfigFeatureUnlock"]:
        book.check(not row["stage"] or divmod(row["stage"], 100) in order, f"no stage {row['stage']} to open {row['feature']} after")


def write_stage(book, chapter, stage, position, arena, races, last):
    number = chapter * 100 + stage
    factor = wall(position, stage)
    size = min(7, 2 + position / 3 if chapter == 1 else 5 + chapter / 2)
    # Some races support each other more than others, so every fifth stage, which stops players, mixes them all.
    team = book.enemies.of(f"{chapter}-{stage}", races if stage % 5 else RACES, position, size, factor)
    hero = HEROES.get(number)
    row = dict(
        id=number, stage=f"{chapter}_{stage}", arenaId=arena, enemyId=formation(team),
        enemyGear=js(gear_for(team)) if chapter > 1 else "",
        goldReward=200 + 60 * position, heroExpReward=150 + 45 * position, playerExpReward=20 + 2 * position,
        heroEssence=(5 + position // 10) * (stage % 5 == 0), heroReward=book.heroes[hero]["id"] if hero else 0,
        gearReward=GEAR.get(number, ""), commonScrollReward=int(stage % 4 == 0),
        specialScrollReward=int(last), bossScale=1.4 if last else 1.2 if factor > 1 else 1)
    if chapter == LAST_TEAM_CHAPTER and stage % 4 == 0:
        teams = [book.enemies.of(f"{chapter}-{stage} team {k}", races, position, 7) for k in (1, 2, 3)]
        row |= dict(listEnemyId=js([formation(team) for team in teams]),
                    listEnemyGear=js({0: gear_for(teams[0])}))
    book.add("ConfigCampaignChapter", **row)


def write_idle(book, order):
    """One row for every fifth stage, and for the first of each chapter."""
    for position, (chapter, stage) in enumerate(order):
        if stage != 1 and stage % 5:
            continue
        drops = [7200, 14400, 28800, 57600, 115200, 230400]
        # Better gear starts to drop as worse gear stops.
        best = min(5, chapter // 5 + (chapter > 1))
        gear = [drop if best - 2 <= rarity <= best else 0 for rarity, drop in enumerate(drops)]
        book.add("ConfigIdleReward", len(book.rows["ConfigIdleReward"]) + 1, chapter, stage,
                 12 + position, 9 + position * 3 // 4, 1 + position // 50, 72000 // (position + 20),
                 *gear, max(600, 7200 - 10 * position), 0, 0, 1200, 0, 0, 0)
    for number, (look, hours) in enumerate((("empty", 0), ("few", 0.25), ("half", 2), ("full", 8),
                                            ("brimming", 12))):
        book.add("ConfigIdleChestStage", number, look, int(hours * 3600))
    for number, price in enumerate((0, 50, 80, 120, 160, 200, 250, 300)):
        book.add("ConfigFastReward", number, 120, price)
    for number in range(1, 13):
        level = 20 * number
        rarity = min(5, number // 2)
        book.add("ConfigEnemyGearSignature", number, level, rarity, MOST_STARS[rarity],
                 max(0, number - 10), -1 if number < 5 else min(30, (number - 4) * 4))
