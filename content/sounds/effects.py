"""The sounds of screens and fights. A recording of the same name in handmade/Sounds replaces one."""
from sounds.synth import BASS, BELL, BUZZ, HORN, SOFT, hiss, mix, tone

SOUNDS = {}  # samples by name


def sound(name, *parts):
    SOUNDS[name] = mix(*parts)


def chime(name, pitches, colour, pause=0.07, ring=0.35, loudness=0.3):
    """One note after another."""
    sound(name, *((i * pause, tone(pitch, ring, loudness, colour)) for i, pitch in enumerate(pitches)))


# Screens
sound("SFX_Menu_Btn_Tap", (0, tone(15, 0.07, 0.5, SOFT)), (0.02, tone(22, 0.08, 0.3, SOFT)))
sound("SFX_Menu_BtnMain_Tap", (0, tone(3, 0.1, 0.5, SOFT)), (0.03, tone(10, 0.1, 0.4, SOFT)), (0.06, tone(15, 0.16, 0.4, SOFT)))
sound("SFX_Menu_BtnBack_Tap", (0, tone(17, 0.07, 0.4, SOFT)), (0.04, tone(10, 0.09, 0.4, SOFT)))
sound("SFX_Menu_SubTab_Tap_1", (0, tone(19, 0.06, 0.4, SOFT)), (0, hiss(0.03, 0.2, 2000, 6000)))
sound("SFX_Menu_BtnBattle_Tap", (0, hiss(0.25, 0.5, 300, 5000, (900, 9000), rise=0.1)), (0.12, tone(3, 0.4, 0.4, HORN)),
      (0.12, tone(10, 0.4, 0.3, HORN)))
sound("SFX_Menu_BtnDeleteMail_Tap", (0, hiss(0.16, 0.5, 800, 6000, curve=1)), (0.14, hiss(0.1, 0.4, 400, 3000, seed=2)))
chime("SFX_OpenPopup", (5, 12, 17), SOFT, 0.05, 0.15)
chime("SFX_Menu_BtnCollect_Tap", (19, 24, 29), BELL, 0.05, 0.25)
chime("SFX_Menu_Reward_Collected", (15, 19, 22, 27), BELL, 0.08, 0.4)
chime("SFX_Menu_QuestChest_Tap", (10, 15, 22), BELL, 0.06, 0.3)
chime("SFX_Menu_BtnFastReward_Tap", (12, 15, 19, 24), BELL, 0.04, 0.25)
chime("SFX_Menu_IcoCurrency_Tap", (24, 29), BELL, 0.04, 0.2)
chime("SFX_Menu_IAP_Tap", (15, 20, 24), BELL, 0.06, 0.3)
chime("SFX_Menu_BtnPurchase_Tap", (24, 31, 36), BELL, 0.05, 0.3)
chime("SFX_Menu_Currency_Fly", (31, 34, 31, 36, 34), BELL, 0.045, 0.14, 0.2)
chime("SFX_Enhance_Success", (3, 10, 15, 22), BELL, 0.06, 0.35)
chime("SFX_Menu_LevelUpHero", (10, 14, 17, 22), HORN, 0.05, 0.3)
chime("SFX_PlayerLevelUp", (3, 7, 10, 15, 19), HORN, 0.11, 0.5)
chime("SFX_Matrix_Regen_Perform", (12, 17, 21, 24, 29), SOFT, 0.07, 0.4)
chime("SFX_Voice_LeadIn", (12,), SOFT, 0, 0.1, 0.1)
sound("SFX_Menu_EquipGear", (0, hiss(0.09, 0.4, 900, 5000, rise=0.03)), (0.08, tone(-2, 0.1, 0.5, BASS, to=-9)),
      (0.08, hiss(0.04, 0.5, 1500, 7000)))
sound("SFX_Menu_EnhanceGear", (0, tone(27, 0.3, 0.25, BUZZ)), (0, tone(31.5, 0.25, 0.2, BUZZ)), (0, hiss(0.05, 0.5, 1500, 8000)))
sound("SFX_Menu_AFKChest_Open", (0, tone(-14, 0.22, 0.3, BUZZ, to=-9, shake=1)), (0.2, hiss(0.08, 0.5, 200, 1500)),
      *((0.25 + i * 0.05, tone(p, 0.4, 0.2, BELL)) for i, p in enumerate((15, 19, 22, 27))))
sound("SFX_Menu_1Card_Fly", (0, hiss(0.22, 0.5, 500, 3000, (1500, 8000), rise=0.08)))
sound("SFX_Menu_Card_Reveal", (0, hiss(0.1, 0.4, 900, 6000)),
      *((0.08 + i * 0.06, tone(p, 0.5, 0.2, BELL)) for i, p in enumerate((10, 17, 22, 29))))
# The call of the tunes, bright, and backwards in minor
sound("SFX_Battle_Victory", *((t, tone(p, r, 0.25, HORN)) for t, p, r in (
    (0, 10, 0.25), (0.16, 15, 0.3), (0.32, 17, 0.2), (0.44, 20, 0.25), (0.6, 19, 1.1), (0.6, 10, 0.9), (0.6, 3, 0.9))))
chime("SFX_Battle_Defeat", (3, 5, 2, 0, -5), HORN, 0.26, 0.8)

# Fights: how things sound that strike or fly, and where they land
sound("Attack_Blade", (0, hiss(0.16, 0.6, 900, 4000, (2500, 9000), rise=0.06)))
sound("Attack_Heavy", (0, hiss(0.24, 0.7, 150, 1200, (400, 2600), rise=0.12)))
sound("Attack_Bow", (0, tone(-2, 0.12, 0.4, BUZZ, to=-9, shake=0.6)), (0.02, hiss(0.14, 0.3, 2000, 8000)))
sound("Attack_Gun", (0, hiss(0.18, 1, 200, 7000, curve=4)), (0, tone(-12, 0.12, 0.5, BASS, to=-26)))
sound("Attack_Magic", (0, tone(15, 0.22, 0.25, BELL, to=27, shake=0.5)), (0, hiss(0.2, 0.2, 3000, 9000, rise=0.08)))
sound("Attack_Fist", (0, hiss(0.1, 0.5, 300, 2500, (600, 4000), rise=0.04)))
sound("Attack_Rocket", (0, hiss(0.4, 0.6, 300, 2500, (900, 6000), curve=1.2, rise=0.05)))
sound("Hit_Blade", (0, hiss(0.09, 0.8, 700, 8000, curve=3)), (0, tone(22, 0.14, 0.16, BUZZ)))
sound("Hit_Heavy", (0, tone(-14, 0.2, 0.8, BASS, to=-26)), (0, hiss(0.12, 0.7, 100, 2500, curve=3)))
sound("Hit_Bow", (0, tone(-7, 0.09, 0.5, BASS, to=-15)), (0, hiss(0.05, 0.6, 600, 5000, curve=3)))
sound("Hit_Gun", (0, hiss(0.09, 0.9, 400, 6000, curve=4)), (0, tone(-12, 0.1, 0.4, BASS, to=-20)))
sound("Hit_Magic", (0, tone(20, 0.2, 0.25, BELL, to=8)), (0, hiss(0.14, 0.4, 1000, 6000, (300, 2000))))
sound("Hit_Fist", (0, tone(-9, 0.13, 0.8, BASS, to=-22)), (0, hiss(0.05, 0.5, 300, 3000, curve=3)))
sound("Hit_Rocket", (0, hiss(0.5, 1, 60, 2500, (40, 500), curve=2.5)), (0, tone(-18, 0.3, 0.6, BASS, to=-30)))

# Great skills: gathering strength, which takes 0.3 s, letting it go, and hitting with it
RISES = {"Might": (-9, HORN), "Magic": (3, BELL), "Machine": (-12, BUZZ)}
for kind, (pitch, colour) in RISES.items():
    sound(f"Casting_{kind}", (0, tone(pitch, 0.3, 0.25, colour, to=pitch + 12, curve=0.6, shake=0.3)),
          (0, hiss(0.3, 0.3, 400, 1500, (1500, 6000), curve=0.7, rise=0.2)))
sound("Perform_Might", (0, hiss(0.45, 0.9, 100, 3000, (60, 700))), (0, tone(-12, 0.5, 0.6, BASS, to=-24)),
      (0, tone(-2, 0.5, 0.2, HORN)))
sound("Perform_Magic", (0, tone(27, 0.6, 0.2, BELL, to=3)), (0, hiss(0.5, 0.5, 800, 7000, (200, 1500))),
      *((0.05 * i, tone(p, 0.5, 0.12, BELL)) for i, p in enumerate((15, 22, 27, 34))))
sound("Perform_Machine", (0, hiss(0.5, 0.9, 80, 5000, (50, 900))), (0, tone(-16, 0.4, 0.4, BUZZ, to=-28)))
sound("Smash_Might", (0, tone(-16, 0.28, 0.8, BASS, to=-28)), (0, hiss(0.2, 0.8, 80, 3500, curve=3)))
sound("Smash_Magic", (0, tone(24, 0.25, 0.25, BELL, to=5)), (0, hiss(0.2, 0.6, 500, 6000, (150, 1200))))
sound("Smash_Machine", (0, hiss(0.35, 0.9, 60, 3500, (40, 600), curve=3)))

# What heroes say when they are chosen, and when they get better: no words, but everybody is understood
VOICES = {"Man": (-10, HORN, 1), "Woman": (1, SOFT, 1), "Small": (9, HORN, 0.7), "Large": (-19, BUZZ, 1.4),
          "Ghost": (-3, BELL, 1.3), "Machine": (-7, BUZZ, 0.9)}
for kind, (pitch, colour, pace) in VOICES.items():
    def speak(name, syllables):
        sound(name, *((i * 0.13 * pace, tone(pitch + step, 0.17 * pace, 0.4, colour, to=pitch + step + bend, curve=0.8, shake=0.4))
                      for i, (step, bend) in enumerate(syllables)))
    speak(f"Voice_{kind}_Select", ((0, 2), (3, -2)))
    speak(f"Voice_{kind}_Upgrade", ((0, 1), (2, 1), (7, 3)))
