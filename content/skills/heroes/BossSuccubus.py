from skills.parts import *

skill("SuccubusBossUltimate", ultimate(look=None),
      asset("KissofDeathAbility", Finder=around(7), TimeMesmerize=2, _Damaged=hurt(70, vfx="DarkHit")))
skill("SuccubusBossAbility1", active(every_seconds(14), look=None),
      last(around(7), asset("DarknessArise", PercentBasedOnCasterAttribute=25, damageType="Magical", Duration=4, Interval=1,
                            TimeIncrease=2, IsRefreshWhenNormalAttackOrUseSkill=True,
                            EffectAtTarget=effect("DarkHit")), follow=True))
skill("SuccubusBossAbility2", passive(BEGINNING), act(SELF, enrage(), seconds=9999))
