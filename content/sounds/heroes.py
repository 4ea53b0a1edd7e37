"""Which sounds each hero has."""
from pictures import figures
from sources import GENERATED, read_text

WEAPONS = {"Heavy": "axe greataxe hammer mace spade bone fork wrench", "Bow": "longbow greatbow boomerang star", "Gun": "gun",
           "Magic": "wand rod cane crook longstaff greatstaff skullstaff lyre flask candle lantern flame", "Fist": "gauntlet",
           "Rocket": "rocket bomb"}
MAGICIANS = ("Mage", "Warlock")


def kinds_of(hero, figure):
    """How a hero strikes, how great its skills are, and who speaks."""
    held = figure.weapon()
    weapon = next((kind for kind, things in WEAPONS.items() if held and held.name in things.split()), "Blade")
    skill = "Machine" if hero["classes"] == "Mech" else "Magic" if hero["classes"] in MAGICIANS else "Might"
    voice = ("Machine" if hero["classes"] == "Mech" and "machineface" in str(figure.parts) else
             "Small" if figure.build == "small" or figure.size < 0.9 else "Ghost" if hero["races"] == "Undead" else
             "Large" if figure.size >= 1.15 else "Woman" if hero["gender"] == "Female" else "Man")
    return weapon, skill, voice


def shared_sounds():
    """(name, file) of each sound that several heroes share."""
    looks = figures.read()
    for owner, table in (("Hero", "ConfigHero"), ("Boss", "ConfigBoss")):
        head, *rows = [line.split("\t") for line in read_text(GENERATED / "Configs" / "Share" / f"{table}.tsv").splitlines()]
        for row in rows:
            hero = dict(zip(head, row))
            weapon, skill, voice = kinds_of(hero, looks[hero["name"]])
            start = f"SFX_{owner}_{hero['id']}_"
            yield from {
                start + "Attack": f"Attack_{weapon}", start + "Attack_Hit": f"Hit_{weapon}",
                start + "Ultimate_Casting": f"Casting_{skill}", start + "Ultimate_Perform": f"Perform_{skill}",
                start + "Ultimate_Hit": f"Smash_{skill}", start + "Dialog_Select": f"Voice_{voice}_Select",
                start + "Dialog_Upgrade": f"Voice_{voice}_Upgrade"}.items()
    yield "sfx_button_click", "SFX_Menu_Btn_Tap"
