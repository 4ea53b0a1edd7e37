from skills.parts import *

skill("RecruitUltimate", ultimate(perform=0.7), act(TARGET, hurt(per(170, 210), "Physical", vfx="SlashHit")))
skill("RecruitAbility1", passive(BEGINNING), act(SELF, change("Defense", 15, 9999)))
