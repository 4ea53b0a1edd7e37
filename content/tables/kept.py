"""Compares the tables with those of the last commit, and tells what players would lose, or get twice."""
import contextlib
import csv
import json
import re

from changes import git
from sources import HANDMADE, parse_json, read_json

# What players have, have reached, can claim or have just paid for: a table, the columns that tell its rows apart, and
# what a row is to a designer. "<" marks a column that says how far players have to come for it, "@" one that says when
# they get it once and for all, and "=" any other that should stay.
KEPT = """
ConfigHero name =rarity =races | hero
ConfigHeroSkin name =heroId | skin
ConfigGear unstackCatalogId | gear
ConfigArtifact unstackCatalogId | artifact
ConfigMiscItem catalogId | item
ConfigGearEnhance rarity star | star of gear
ConfigArtifactEnhance level | star of artifacts
ConfigSignatureEnhance lv | level of signature items
ConfigGiftBox catalogId | gift box
ConfigRune itemName | rune
ConfigAvatarNew itemId | picture
ConfigAvatarFrame itemId | frame
ConfigEmote title | emote
ConfigCountry code | country
ConfigClanBadge id | clan badge
ConfigClanGift pack | gift for clans

ConfigCampaignChapter id | stage
ConfigCampaignChapter heroReward @id | hero
ConfigNewComerLogin idOfItems @id | gift of the newcomers' calendar
ConfigTower level | floor of the tower
ConfigTowerBeast level | floor of the beasts' tower
ConfigTowerElf level | floor of the elves' tower
ConfigTowerGoblin level | floor of the goblins' tower
ConfigTowerHuman level | floor of the humans' tower
ConfigTowerUndead level | floor of the undead's tower
ConfigMatrixGameMode title <unlockAt | board
ConfigFeatureUnlock feature <stage <vip | feature
ConfigEvent eventType <unlockAt | event: to end it, take it out of the WEEKS
ConfigFriendExploreQuest questName <stageRequired | journey
ConfigFriendExploreChestReward chestId | chest of journeys
ConfigAccountLevel level | player level
ConfigExp level | hero level
ConfigVip level | VIP level
ConfigClan level | clan level
ConfigBounty level | level of the bounty board
ConfigBountyQuestName name | bounty
ConfigElderTreeLevel level | level of the elder tree
ConfigElderTreeSkill name =rank =price | skill of the elder tree
ConfigResonate slot | place for resonance

Bundles name | bundle
ConfigReward name | reward
ConfigSingleValue name | price or limit
ConfigQuest achievementId id <need | goal
ConfigQuestChest id <needQuestPoint | chest for quest points
ConfigBattlePass type level <cumQP | level of the pass
ConfigEventLogin eventLoginType loginStyle | calendar
ConfigDailyAndComebackLogin rewardId day | day of the daily login
ConfigNewComerLogin id | day of the newcomers' calendar
ConfigHallOfFameReward id <elf <campaign <tower | step in the hall of fame
ConfigReferralReward id <numInviteRequire | step for invited friends
ConfigInvestmentPack requireChapter | chapter of the investments
ConfigTrailAscensionUltimateReward id <unlockedAt | great reward of the trail
ConfigLostTreasure idx <valueRequired =keyQuest | lost treasure
ConfigCollectKeyReward id <stageRequired <floorRequired | reward for keys
ConfigTheCollector id <itemRequired | chest of the collector
ConfigRiseOfEmpire id <epicHeroesNeeded | step of the rising empire
ConfigWheelOfFortuneMilestoneReward itemId id <milestone | prize in a chest of the wheel
ConfigWorldBossIndividualReward id <requiredPoint | reward for crowns
ConfigWorldBossServerReward id <totalRequired | reward for the crowns of all

ConfigBeginnerAndAdvancePack icon | pack: to take it off sale, end its line with REPEAT
ConfigLimitOfferProduct productId | offer
ConfigGemShop productId | pack of gems
ConfigBattlePassIAP product | pass
ConfigMonthlyCard alias firstReward | card
ConfigSubscription productId | subscription
ConfigLoginPackOffer productId | offer for players who come back
ConfigHeroGrowthPack catalogId | growth pack of a hero
"""
MOST_SHOWN = 5  # of each kind


def former_rows(book, table):
    """Returns the rows that a table had at the last commit. All cells are texts."""
    lines = git("show", f"HEAD:./generated/Configs/{book.tables[table][0]}{table}.tsv").splitlines()
    return [*csv.DictReader(lines, delimiter="\t")]


def versions(book, table):
    """Returns the rows of the last commit, and those of now."""
    if table == "Bundles":
        path, before = HANDMADE / "Bundles.json", ()
        with contextlib.suppress(AssertionError):  # a slip that was committed
            before = parse_json(git("show", f"HEAD:./handmade/{path.name}"), path)
        return [[dict(name=name) for name in names] for names in (before, read_json(path))]
    found = former_rows(book, table), book.rows[table]
    if table == "ConfigElderTreeSkill":  # a single cell holds the whole tree
        return [[dict(name=skill["id"].removeprefix("UI_"), rank=rank, price=skill["spRequired"]) for row in rows
                 for rank, skills in json.loads(row["skillInfo"]).items() for skill in skills] for rows in found]
    return found


def told(book, column, value):
    """Returns a cell as designers know it, such as the name of a hero."""
    if ".hero" in column:
        return next((row["name"] for row in book.rows["ConfigHero"] if str(row["id"]) == value), value)
    if re.search("stage|unlock|CampaignChapter.id", column) and value != "0":
        return f"stage {value[:-2]}-{int(value[-2:])}"
    return f"day {value}" if column == "ConfigNewComerLogin.id" else value


def harms(book, table, marked, before, now):
    """Says what players would miss because a row has changed in a marked column."""
    for sign, column in ((mark[0], mark[1:]) for mark in marked):
        former, cell = str(before.get(column, now[column])), str(now[column])  # the column may be new
        was, has = told(book, f"{table}.{column}", former), told(book, f"{table}.{column}", cell)
        if sign == "=" and former != cell:
            yield f"would change from {was} to {has}"
        elif sign == "<" and former != "0" and not 0 < int(cell) <= int(former):
            yield f"would need {has}, not {was}: players in between would lose it"
        elif sign == "@" and former != cell:
            gets = "get it twice" if int(cell) > int(former) else "never get it"
            yield f"would come with {has}, not {was}: players in between would {gets}"


def find_losses(book):
    """Tells in plain words what players would lose, or get twice."""
    for line in filter(None, KEPT.splitlines()):
        columns, what = line.split(" | ")
        table, *columns = columns.split()
        keys = [column for column in columns if column.isidentifier()]
        before, now = ({" ".join(str(row.get(key)) for key in keys): row for row in rows}
                       for rows in versions(book, table))
        if "@" in line:
            before.pop("0", None)  # nothing comes with these
        found = []
        for name, row in before.items():
            shown = repr(told(book, f"{table}.{keys[0]}", name))
            if name in now:
                found += [f"{shown} ({what.partition(':')[0]}) {harm}"
                          for harm in harms(book, table, columns[len(keys):], row, now[name])]
            else:
                found.append(f"players would {'no longer get' if '@' in line else 'lose'} {shown} ({what})")
        if len(found) > MOST_SHOWN:
            found[MOST_SHOWN - 1:] = [f"{found[MOST_SHOWN - 1]}, and {len(found) - MOST_SHOWN} more like this"]
        yield from found


def keep_for_owners(book, table, **changes):
    """Keeps rows that are gone, for players who still have them. The changes make sure that nobody else gets them."""
    kinds = {column.name: column.kind for column in book.tables[table][1]}
    known = {str(row["id"]) for row in book.rows[table]}
    for row in former_rows(book, table):
        if row["id"] not in known:
            cells = {name: int(cell) if kinds[name] == "int" else cell for name, cell in row.items() if name in kinds}
            book.add(table, **cells | changes)
