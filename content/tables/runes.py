"""Runes: what a run through the dungeon or over the matrix board can bring, and what they do in its fights."""
import re

from .heroes import CLASSES, RACES

# By rarity: name, what it changes and by how much. After that may follow, in any order
#   Knight Mage ...  the classes that gain by it       front back     only heroes in that line
#   Undead ...       the race that gains by it         hard           only in hard fights
#   x3               picking it again makes it stronger, three times at most
#   x3 Undead        ... as does every undead in the team;   x3 epic   ... every epic or legendary rune
#   9s               what lasts so long, or begins then
RUNES = {
    1: """
        Keen_Edge       Crit_Rate_Percent 8
        Steady_Hand     Deal_Damage_Percent 8
        Thick_Hide      Defense_Percent 15 Knight Warrior
        Light_Step      Evasion_Percent 8 Assassin Ranger
        Warm_Blood      Recovery_Percent_HP_At_Start_Battle 8
        Quick_Wits      Mana_Recovery_Injured 15 Mage Warlock
        Hard_Shell      Raise_Max_HP 12 front
        Second_Wind     Recovery_Percent_HP_End_Battle 4 x3
        Brave_Heart     Decrease_Damage_Received 3 x3
        Battle_Song     Attack_Speed_Percent 10 back
        """,
    2: """
        Blood_Price     Life_Leech_Percent 12
        Wild_Charge     Mana_Recovery_At_Start_Battle 30
        Iron_Vow        Decrease_Damage_Received 15 front
        Hunting_Mark    Race_Damage_Advantage_Percent 15
        Tide_Caller     Recovery_Percent_HP_Per_Second 0.6
        Grave_Bargain   Recovery_Percent_HP_On_Slain_Enemy 20 Undead
        Spark_Plug      Attack_Speed_Percent 25 Mech Ranger
        Last_Stand      Defense_Percent 40 hard
        Shared_Bread    Raise_Max_HP 6 x4
        Trophy_Hunter   Crit_Damage_Percent 10 x4
        Opening_Rush    Time_Buff_Attack_Speed 40 15s
        Helping_Hand    Recovery_Percent_HP_Weakest_Target 25 20s
        """,
    3: """
        Storm_Crown     Deal_Damage_Percent 25
        Undying_Ember   Recovery_Percent_HP_Per_Second 1.2
        Giant_Marrow    Raise_Max_HP 30
        Thousand_Cuts   Crit_Damage_Percent 50
        Royal_Ransom    Life_Leech_Percent 25
        World_Root      Decrease_Damage_Received 20
        Legion          Deal_Damage_Percent 8 x5 Human
        Collector       Crit_Rate_Percent 4 x8 epic
        """,
}
POWER = {1: 0.02, 2: 0.04, 3: 0.08}  # the share of a team's power that a rune is worth

TEXTS = {
    "Crit_Rate_Percent": "Adds {0}% to critical rate",
    "Crit_Damage_Percent": "Critical hits deal an extra {0}% of attack",
    "Deal_Damage_Percent": "Attack is {0}% higher",
    "Decrease_Damage_Received": "Takes {0}% less damage",
    "Defense_Percent": "Defence is {0}% higher",
    "Evasion_Percent": "Adds {0}% to evasion",
    "Life_Leech_Percent": "Heals for {0}% of the damage dealt",
    "Mana_Recovery_At_Start_Battle": "Begins a battle with {0} more fury",
    "Mana_Recovery_Injured": "Gains up to {0}% more fury",  # without fractions: 11 instead of 10 from an attack
    "Race_Damage_Advantage_Percent": "Adds {0}% to the extra damage against races it counters",
    "Recovery_Percent_HP_At_Start_Battle": "Heals {0}% of health when a battle begins",
    "Recovery_Percent_HP_Per_Second": "Heals {0}% of health every second",
    "Recovery_Percent_HP_End_Battle": "Heals {0}% of health when a battle ends",
    "Recovery_Percent_HP_On_Slain_Enemy": "Heals {0}% of health with every kill",
    "Recovery_Percent_HP_Weakest_Target": "After {1} seconds, the weakest hero heals {0}% of health, once per hero",
    "Attack_Speed_Percent": "Attacks {0}% faster",
    "Time_Buff_Attack_Speed": "Attacks {0}% faster for the first {1} seconds",
    "Raise_Max_HP": "Health is {0}% higher",
}

# What the tree of life on the matrix board offers. They take effect on the board, not in fights.
ABILITIES = {
    100: ("New_Leaf", "A fallen hero comes back to life."),
    101: ("Fresh_Sap", "All heroes heal half of their health."),
    102: ("Strong_Branch", "All heroes gain 50 fury."),
}


def write(book):
    for rarity, lines in RUNES.items():
        for line in filter(str.strip, lines.splitlines()):
            write_rune(book, rarity, *line.split())
    for number, (name, text) in ABILITIES.items():
        book.add("ConfigRune", number, name, 0, 1, 0, "rune_" + name.lower())
        tell(book, name, text)
        book.asset(f"Runes/{name}", {"$type": "ItemRuneData"})


def write_rune(book, rarity, name, key, value, *rest):
    seconds = next((int(word[:-1]) for word in rest if word[:-1].isdigit()), 0)
    stack = next((int(word[1:]) for word in rest if word[0] == "x"), 0)
    choices = int(stack > 0)  # how often it can be chosen until it reaches its limit
    races = [word for word in rest if word in RACES]
    classes = [word for word in rest if word in CLASSES]
    for word in rest:
        assert word in (*races, *classes, "front", "back", "hard", "epic") or re.fullmatch(r"x\d+|\d+s", word), \
            f"the rune {name} has the word {word!r}, which means nothing there"
    effect = dict(key=key, value=float(value)) | (dict(duration=seconds) if seconds else {})
    rune = {"$type": "ItemRuneStackableData" if stack else "ItemRuneData",
            "powerIncr": POWER[rarity], "attributes": [effect]}
    text = TEXTS[key]
    if classes:
        rune["classesActiveRequired"] = classes
    for word, line in (("front", "FrontLine"), ("back", "BackLine")):
        if word in rest:
            rune["lineFormation"] = line
            text += f" in the {word} row"
    if "hard" in rest:
        rune["mode"] = "Hard"
        text += " on the dungeon's last floor, if you chose Hard, and against matrix bosses"
    percent = "%" if "{0}%" in text else ""
    if not stack:
        for race in races:
            rune["raceActiveRequired"] = race
            text += f". {race} only"
    elif races:
        rune |= dict(maxStack=stack, stackByRace=races[0])
        text += f" for each {races[0].lower()} in the team, up to {stack}"
    elif "epic" in rest:
        rune |= dict(maxStack=stack, stackByEveryEpicOrHigher=True)
        text += f" for each epic or legendary rune, up to {{1}}{percent}"
    else:
        rune["maxStack"] = choices = stack
        text += f". Choose it again for more, up to {{1}}{percent}"
    if classes:
        text += f". {' and '.join(word.lower() + 's' for word in classes).capitalize()} only"
    book.add("ConfigRune", book.id("rune", name), name, rarity, 0, choices, "rune_" + name.lower())
    tell(book, name, text + ".")
    book.asset(f"Runes/{name}", rune)


def tell(book, name, text):
    book.text(f"Rune/UI_{name.upper()}_TITLE", name.replace("_", " "))
    book.text(f"Rune/UI_{name.upper()}_DES", text)
