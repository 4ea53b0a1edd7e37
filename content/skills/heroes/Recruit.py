from skills.parts import *

skill("RecruitUltimate", ultimate(perform=0.7),
      act(TARGET, hurt(say("% attack", 340), "Physical", vfx="SlashHit"), from_level(2, stun(say("s", 1)))))
skill("RecruitAbility1", passive(BEGINNING), act(SELF, change("Defense", say("+% defence", 25), 9999)))
