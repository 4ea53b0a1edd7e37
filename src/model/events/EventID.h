#pragma once

#include "engine/describe/Enum.h"

namespace talvenor {

/// What the hub of events leads to. The calendars of the feasts, from 13 on, are in the order of their types.
ENUM(EventID, int, NewComerLogin, ComebackLogin, EventLogin, DailyLogin, BootCamp, X2AFK, X2Bounty,
     DailyDungeon, LostSigils, TreasureHunter, RiseOfEmpire, Halloween, CollectKey, NewYearLogin,
     LunarNewYearLogin, ValentineLogin, WomenDayLogin, AprilFoolLogin, InternaltionalWorkersLogin,
     MotherDayLogin, ChildrenDayLogin, FatherDayLogin, GameLaunchAnniversaryLogin, InternationalYouthLogin,
     Back2SchoolLogin, HalloweenLogin, ChristmasLogin, BlackFriday, EventComeback, TrailAscension, ClanGift,
     Lunar, LunarBoss, CustomBundle, LostTreasure, Matrix, TrialHero, FortuneWheel, NagaBoss, WorldBoss)

/// The kind of matrix that an entry opens.
ENUM(EventMatrixMode, int, None = 0, Matrix_Collect_Key = 1000, Matrix_Common = 1001)

}  // namespace talvenor
