"""The game's tunes. CALL, its own theme, comes back in all of them.

All keys have the notes C, D, E, G and A, of which the chimes of buttons and rewards are made.
"""
# In four beats, and in three
CALL = "5,- 1-- 2 4- | 3---- 2 1- | 6,- 1-- 2 4- | 5----- 0-"
ANSWER = "5,- 1-- 2 4- | 3- 5-- 4 3- | 4-- 3 2- 7,- | 1----- 0-"
DANCE = "5,- 1- 2 4 | 3--- 1- | 6,- 1- 2 4 | 5----- | 5,- 1- 2 4 | 3- 5- 4 3 | 4- 2- 7,- | 1--- 0-"
WHIRL = "5,- 1- 2 4 | 3- 1- 2 3 | 4- 6- 5 4 | 5--- 4- | 3- 5- 4 3 | 5- 3- 2 1 | 2- 4- 2 7, | 1--- 0-"

LONGING = "3-- 2 1- 6,- | 7,----- 0- | 1-- 7, 6,- 4,- | 5,----- 0- | 4-- 3 2- 6,- | 1--- 3--- | 4- 5- 6--- | 5----- 0-"

STROLL = "3- 5- 4 3 | 2--- 6,- | 2- 4- 3 2 | 1--- 5,- | 6,- 1- 3 2 | 4- 3- 2- | 2- 5- 4- | 3--- 0-"
DREAM = "3--- 2- | 1--- 3- | 4--- 3- | 2----- | 4--- 3- | 2--- 4- | 4- 6- 5 4 | 2--- 0-"

CAVERN = "5,--- 1--- | 1- 2- 4--- | 3------- | 2--- 1--- | 6,--- 1--- | 1- 2- 4--- | 5------- | 4--- 3---"
DEPTHS = "3- 2- 1--- | 2- 3- 4--- | 5--- 3--- | 1------- | 6,- 1- 4--- | 3--- 1--- | 2------- | 7#,--- 0---"
ASCENT = "5,--- 1--- | 1- 2- 4--- | 3------- | 2--- 1--- | 6,--- 4--- | 3--- 2--- | 1------- | 0-------"

STALLS = ("5, 0 1 0 1 2 4 0 | 3 0 1 0 6,- 0- | 6, 0 1 0 1 2 4 0 | 5 0 4 3 2--- | "
          "5, 0 1 0 1 2 4 0 | 3 0 5 0 5 4 3 0 | 4 0 2 0 2 3 2 7, | 1--- 0---")
HAGGLE = ("6 0 5 4 4- 0- | 5 0 4 3 3- 0- | 4 0 3 2 2- 0- | 3- 2- 1- 0- | "
          "6 0 5 4 4- 0- | 5 0 4 3 1- 0- | 2- 3- 4- 6- | 5--- 0---")

RIDE = ("1 1 5,- 1 2 3- | 3 2 1- 5,--- | 1 1 6,- 1 2 3- | 4 3 2- 7,--- | "
        "1 1 5,- 1 2 3- | 5 4 3- 1--- | 1 1 6,- 4- 3- | 2--- 5,---")
CHARGE = "5,- 1-- 2 4- | 3- 5-- 4 3- | 4-- 3 2- 7#,- | 1----- 0-"
GIANT = "1------- | 2------- | 3--- 5--- | 1'------- | 6--- 1'--- | 7--- 4--- | 5------- | 5--- 0---"

TUNES = {
    # The first picture: warm, and in no hurry
    "Music_Login": (10, "major", 0.37, 8, [
        (CALL, "1 6 4 5", {"bells": 0, "harp": "0.1.2.1.", "strings": "x.......", "bass": "1......."}),
        (ANSWER, "1 1/3 2.7/5 1", {"flute": 0, "harp": "0.1.2.1.", "strings": "x...x...", "bass": "1...5.>."}),
        (LONGING, "6 3 4 1 2 6 4 5", {"clarinet": 0, "harp": "01212121", "strings": "x.......", "bass": "1...5.>."}),
        (CALL, "1 6 4 5", {"flute": 0, "clarinet": "-...-...", "harp": "01212121", "strings": "x.......", "bass": "1...5.>."}),
        (ANSWER, "1 1/3 2.7/5 1", {"flute": 0, "clarinet": "-...-...", "harp": "0.1.2.1.", "strings": "x...x...",
                                   "bass": "1...5.>."})]),
    # Where one is most of the time: a light dance, curious what comes next
    "Music_Campaign_Menu": (15, "major", 0.27, 6, [
        (DANCE, "1 6 4 5 1 1/3 7/5 1", {"flute": 0, "harp": "..x.x.", "bass": "1....."}),
        (STROLL, "1 2 5 1 4 2 7/5 1", {"clarinet": 0, "harp": "0.1.2.", "strings": "x.....", "bass": "1...>.", "shaker": "..x.x."}),
        (WHIRL, "1 6 4 5 1 1/3 7/5 1", {"bells": 0, "clarinet": "-.....", "harp": "..x.x.", "bass": "1...>.", "shaker": "..x.x."}),
        (DREAM, "6 4 2 5 2 5 4 5", {"horn": -12, "harp": "012121", "strings": "x.....", "bass": "1....."}),
        (DANCE, "1 6 4 5 1 1/3 7/5 1", {"flute": 0, "clarinet": "-.....", "harp": "012121", "strings": "x.....", "bass": "1...>.",
                                        "shaker": "..x.x."})]),
    # Towers, the matrix and the clan war: deep, the call at half its pace
    "Music_Tower_Menu": (5, "minor", 0.36, 8, [
        (CAVERN, "1 4 6 5.1 4 4 3 7.3", {"horn": 0, "strings": "x...x...", "harp": "..2...1.", "bass": "1......."}),
        (DEPTHS, "6 7 1 1 4 1 5# 5#", {"bells": 12, "clarinet": "-...-...", "strings": "x.......", "harp": "01210121",
                                       "bass": "1...5...", "drum": "x......."}),
        (ASCENT, "1 4 6 5.1 4 6.5# 1 5#", {"horn": 0, "clarinet": "-...-...", "strings": "x...x...", "harp": "0.1.2.1.",
                                           "bass": "1...5.>.", "drum": "x......."})]),
    # Shops: plucked, with a smile
    "Music_Shop_Menu": (8, "major", 0.26, 8, [
        (STALLS, "1 6 4 5 1 1/3 2.7/5 1", {"pizzicato": 12, "harp": "..x...x.", "bass": "1...5.>.", "shaker": "..x...x."}),
        (HAGGLE, "4 1 2 6 4 1 2 5", {"flute": 0, "pizzicato": ".0.1.2.1", "strings": "x.......", "bass": "1...5...",
                                     "shaker": "x.x.x.x."}),
        (STALLS, "1 6 4 5 1 1/3 2.7/5 1", {"pizzicato": 12, "clarinet": 0, "harp": "..x...x.", "bass": "1...5.>.",
                                           "shaker": "x.x.x.x."})]),
    # Fights: forward; in the middle something large rises
    "music_battle": (12, "minor", 0.215, 8, [
        (RIDE, "1 1 6 7 1 1 4 5#", {"horn": 0, "strings": "x...x...", "harp": "0.1.2.1.", "bass": "1.1.1.5.", "drum": "x...x..."}),
        (CALL + " | " + CHARGE, "1 6 4 5# 1 3 4.5# 1", {"horn": 0, "strings": "x...x...", "harp": "01210121", "bass": "1.1.1.5.",
                                                       "drum": "x...x.x.", "shaker": "..x...x."}),
        (GIANT, "6 7 1 1 6 7 5# 5#", {"horn": -12, "clarinet": 0, "strings": "x.......", "harp": "0.1.2.1.", "bass": "1.......",
                                      "drum": "x.....x."}),
        (RIDE, "1 1 6 7 1 1 4 5#", {"flute": 0, "clarinet": "-...-...", "harp": "0.1.2.1.", "bass": "1.1.1.5.", "drum": "x...x..."}),
        (CALL + " | " + CHARGE, "1 6 4 5# 1 3 4.5# 1", {"horn": 0, "clarinet": "-...-...", "strings": "x...x...", "harp": "01210121",
                                                       "bass": "1.1.1.5.", "drum": "x...x.x.", "shaker": "..x...x."})]),
}
