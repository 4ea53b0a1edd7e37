from skills.parts import *

skill("SuccubusBossUltimate", ultimate(look=None),
      asset("KissofDeathAbility", Finder=around(7), TimeMesmerize=say("s", 1.5), _Damaged=hurt(45, vfx="ShadowHit")))
skill("SuccubusBossAbility1", active(every_seconds(14), look=None),
      last(around(7), asset("DarknessArise", PercentBasedOnCasterAttribute=say("% attack a second", 25),
                            damageType="Magical", Duration=4, Interval=1,
                            TimeIncrease=2, IsRefreshWhenNormalAttackOrUseSkill=True,
                            EffectAtTarget=effect("ShadowHit")), follow=True))
skill("SuccubusBossAbility2", passive(BEGINNING), act(SELF, enrage(), seconds=9999))
