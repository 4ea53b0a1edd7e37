"""Compares the tables with those of the last commit, so that no edit takes something from players."""
import csv
import json

from changes import git
from sources import HANDMADE, parse_json, read_json

from .heroes import RARITIES

# What players have, have reached, can claim or have just paid for: a table, the columns that tell its rows apart, and
# what these rows are to a designer. Behind "<" are columns that say what a player needs for it: they can't rise.
KEPT = """
ConfigHero name | heroes
ConfigHeroSkin name | skins
ConfigGear unstackCatalogId | gear
ConfigArtifact unstackCatalogId | artifacts
ConfigMiscItem catalogId | items
ConfigGearEnhance rarity star | stars of gear
ConfigArtifactEnhance level | stars of artifacts
ConfigSignatureEnhance lv | levels of signature items
ConfigGiftBox catalogId | gift boxes
ConfigRune itemName | runes
ConfigAvatarNew itemId | pictures
ConfigAvatarFrame itemId | frames
ConfigEmote title | emotes
ConfigCountry code | countries
ConfigClanBadge id | clan badges
ConfigClanGift pack | gifts for clans

ConfigCampaignChapter stage | stages
ConfigTower level | floors of the tower
ConfigTowerBeast level | floors of the beasts' tower
ConfigTowerElf level | floors of the elves' tower
ConfigTowerGoblin level | floors of the goblins' tower
ConfigTowerHuman level | floors of the humans' tower
ConfigTowerUndead level | floors of the undead's tower
ConfigMatrixGameMode title < unlockAt | boards
ConfigCastleLord id < unlockStage | castles
ConfigFeatureUnlock feature < stage vip | features
ConfigEvent eventType < unlockAt | events (one that isn't in the WEEKS never runs)
ConfigFriendExploreQuest questName < stageRequired | journeys
ConfigFriendExploreChestReward chestId | chests of journeys
ConfigAccountLevel level | player levels
ConfigExp level | hero levels
ConfigVip level | VIP levels
ConfigClan level | clan levels
ConfigBounty level | levels of the bounty board
ConfigBountyQuestName name | bounties
ConfigElderTreeLevel level | levels of the elder tree
ConfigResonate slot | places for resonance

ConfigReward name | rewards
ConfigSingleValue name | prices and limits
ConfigQuestChest id < needQuestPoint | chests for quest points
ConfigBattlePass type level < cumQP | levels of the passes
ConfigEventLogin eventLoginType loginStyle | calendars
ConfigDailyAndComebackLogin rewardId day | days of the daily login
ConfigNewComerLogin id | days of the newcomers' calendar
ConfigHallOfFameReward id < elf campaign tower | steps in the hall of fame
ConfigReferralReward id < numInviteRequire | steps for invited friends
ConfigInvestmentPack requireChapter | chapters of the investments
ConfigTrailAscensionUltimateReward id < unlockedAt | great rewards of the trail
ConfigLostTreasure idx < valueRequired | lost treasures
ConfigCollectKeyReward id < stageRequired floorRequired | rewards for keys
ConfigTheCollector id < itemRequired | chests of the collector
ConfigRiseOfEmpire id < epicHeroesNeeded | steps of the rising empire
ConfigWheelOfFortuneMilestoneReward id < milestone | chests of the wheel
ConfigWorldBossIndividualReward id < requiredPoint | rewards for crowns
ConfigWorldBossServerReward id < totalRequired | rewards for the crowns of all

ConfigBeginnerAndAdvancePack icon | packs (to take one off sale, end its line with REPEAT)
ConfigLimitOfferProduct productId | offers
ConfigGemShop productId | packs of gems
ConfigBattlePassIAP product | passes
ConfigMonthlyCard alias | cards
ConfigMonthlyCard firstReward | cards in the stores
ConfigSubscription productId | subscriptions
ConfigLoginPackOffer productId | offers for players who come back
ConfigHeroGrowthPack catalogId | growth packs of heroes
"""


def former_rows(book, table):
    """Returns the rows that a table had at the last commit. All cells are texts."""
    lines = git("show", f"HEAD:./generated/Configs/{book.tables[table][0]}{table}.tsv").splitlines()
    return [*csv.DictReader(lines, delimiter="\t")]


def check(book):
    """Refuses edits that take something from players."""
    for line in filter(None, KEPT.splitlines()):
        columns, _, what = line.partition(" | ")
        columns, _, needs = columns.partition(" < ")
        check_table(book, what, needs.split(), *columns.split())
    check_heroes(book)
    check_goals(book)
    check_elder_tree(book)
    check_bundles(book)


def check_table(book, what, needs, table, *keys):
    rows = {" ".join(str(row[key]) for key in keys): row for row in book.rows[table]}
    before = {" ".join(row[key] for key in keys): row for row in former_rows(book, table)}
    gone = [repr(name) for name in before if name not in rows]
    book.check(not gone, f"players would lose {what}: {', '.join(gone[:5])}{' ...' if gone[5:] else ''}. Put them "
               "back. To change a name that players read, change its text")
    harder = [(name, rows[name][need], row[need]) for name, row in before.items() for need in needs
              if name in rows and row[need] != "0" and not 0 < rows[name][need] <= int(row[need])]
    for name, now, former in harder[:1]:  # one message is enough for a line that makes a whole list
        book.check(False, f"{what}: {name!r} can't need {now} in place of {former}, because some players have already "
                   "come so far")


def check_heroes(book):
    """Checks that heroes keep what players have given them."""
    rarities = {row["name"]: row["rarity"] for row in book.rows["ConfigHero"]}
    for row in former_rows(book, "ConfigHero"):
        name, former = row["name"], row["rarity"]
        now = rarities.get(name, former)
        book.check(RARITIES.index(now) >= RARITIES.index(former),
                   f"{name} can't be {now} in place of {former}, because this would lower the tier of players' heroes")
    wearers = {row["name"]: str(row["heroId"]) for row in book.rows["ConfigHeroSkin"]}
    for row in former_rows(book, "ConfigHeroSkin"):
        name = row["name"]
        book.check(wearers.get(name, row["heroId"]) == row["heroId"],
                   f"{name!r} can't be the skin of another hero, because players have got it for this one")


def check_goals(book):
    needs = {str(row["id"]): row["need"] for row in book.rows["ConfigQuest"]}
    for row in former_rows(book, "ConfigQuest"):
        book.check(row["line"] != "progress" or needs[row["id"]] <= int(row["need"]),
                   f"{row['achievementId']!r} can't ask for {needs[row['id']]} in place of {row['need']}, because some "
                   "players have already come so far. Put new targets behind the others")


def check_elder_tree(book):
    def prices(rows):
        return {skill["id"].removeprefix("UI_"): skill["spRequired"]
                for row in rows for rank in json.loads(row["skillInfo"]).values() for skill in rank}

    now = prices(book.rows["ConfigElderTreeSkill"])
    for skill, price in prices(former_rows(book, "ConfigElderTreeSkill")).items():
        book.check(now.get(skill, 0) >= price, f"players have learnt {skill!r} in the elder tree for {price} points, "
                   "which they get back for a reset. So it can't go, get another name here or a lower price")


def check_bundles(book):
    path = HANDMADE / "Bundles.json"
    now = read_json(path)
    for name in parse_json(git("show", f"HEAD:./handmade/{path.name}") or "{}", path):
        book.check(name in now, f"players would lose the bundle {name!r}. Put it back")


def keep_for_owners(book, table, **changes):
    """Keeps rows that are gone, for players who still have them. The changes make sure that nobody else gets them."""
    kinds = {column.name: column.kind for column in book.tables[table][1]}
    known = {str(row["id"]) for row in book.rows[table]}
    for row in former_rows(book, table):
        if row["id"] not in known:
            cells = {name: int(cell) if kinds[name] == "int" else cell for name, cell in row.items() if name in kinds}
            book.add(table, **cells | changes)
