from skills.parts import *

skill("RecruitUltimate", ultimate(perform=0.7), act(TARGET, hurt(340, "Physical", vfx="SlashHit"), from_level(2, stun(1))))
skill("RecruitAbility1", passive(BEGINNING), act(SELF, change("Defense", 25, 9999)))
