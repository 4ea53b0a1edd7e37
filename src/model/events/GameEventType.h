#pragma once

#include "engine/describe/Enum.h"

namespace talvenor {

ENUM(GameEventType, int, X2_AFK, X2_Bounty, Daily_Dungeon, Lost_Sigil, Treasure_Hunter, Halloween,
     Collect_Key, Black_Friday, Clan_Gift, Lunar, Custom_Bundle, The_Lost_Treasure, Matrix, FortuneWheel,
     WorldBoss)

/// Ids for the entries of the event hub. The login calendars of the seasons, from 13 on, are in the order of
/// EventLoginType.
ENUM(EventID, int, NewComerLogin, ComebackLogin, EventLogin, DailyLogin, BootCamp, X2AFK, X2Bounty,
     DailyDungeon, LostSigils, TreasureHunter, RiseOfEmpire, Halloween, CollectKey, NewYearLogin,
     LunarNewYearLogin, ValentineLogin, WomenDayLogin, AprilFoolLogin, InternaltionalWorkersLogin,
     MotherDayLogin, ChildrenDayLogin, FatherDayLogin, GameLaunchAnniversaryLogin, InternationalYouthLogin,
     Back2SchoolLogin, HalloweenLogin, ChristmasLogin, BlackFriday, EventComeback, TrailAscension, ClanGift,
     Lunar, LunarBoss, CustomBundle, LostTreasure, Matrix, TrialHero, FortuneWheel, NagaBoss, WorldBoss)

/// The kind of matrix that an entry of the hub opens.
ENUM(EventMatrixMode, int, None = 0, Matrix_Collect_Key = 1000, Matrix_Common = 1001)

/// The events in which players exchange an item that the event drops. src/events/README.md explains how to
/// add one.
///   E(event, its item, its ItemCollectableFrom, the table of its offers,
///     its record, the class that this extends, its member in KeyEvent, its name in JSON, its SyncEntityName)
// clang-format off
#define TALVENOR_EXCHANGE_EVENTS(E, ...) \
    E(Treasure_Hunter, DUNGEON_TREASURE, AFK | DAILY_QUEST, ConfigExchangeItemTreasureHunter, \
      EventTreasureHunter, CollectorsEvent, treasureHunter, "th", EVENT_TREASURE_HUNTER, __VA_ARGS__) \
    E(Halloween, PUMPKIN, AFK | DAILY_QUEST | CLAN_BOSS, ConfigExchangeItemHalloween, \
      EventHalloween, ExchangeEvent, halloween, "ha", EVENT_HALLOWEEN, __VA_ARGS__) \
    E(Lunar, GOLD_INGOT, AFK | DAILY_QUEST | EVENT_DEALS | LUNAR_BOSS_HUNT, ConfigExchangeItemLunar, \
      EventLunar, BossHuntEvent, lunar, "ln", EVENT_LUNAR, __VA_ARGS__)
// clang-format on

}  // namespace talvenor
