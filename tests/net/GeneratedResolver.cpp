#include "net/GeneratedResolver.h"

#include "engine/describe/Description.h"
#include "engine/describe/Enum.h"

namespace talvenor {

// In the order of Kind.
static constexpr const char* kPlainNames[] = {
    "bool",  "sbyte", "byte",    "short",   "ushort",     "int",        "uint",
    "long",  "ulong", "float",   "double",  "",           "string",     "string",
    "bytes", "date",  "Vector2", "Vector3", "Quaternion", "Vector2Int", "Color"};

std::string WireName(const Type& type) {
    switch (type.kind) {
        case Kind::Enum:
            return type.names ? std::string(type.names().enumeration) : "";
        case Kind::Record:
        case Kind::Shared:
            return std::string(type.description().Name());
        case Kind::Optional:
            return WireName(*type.element) + "?";
        case Kind::List:
            return "list<" + WireName(*type.element) + ">";
        case Kind::Grid:
            return "grid<" + WireName(*type.element) + ">";
        case Kind::Map:
            return "map<" + WireName(*type.key) + "," + WireName(*type.element) + ">";
        default:
            return kPlainNames[static_cast<size_t>(type.kind)];
    }
}

// The lists and maps that occur in messages and records. Peers know no others.
static constexpr std::string_view kCollections =
    " list<bytes> map<string,int> map<int,string> list<string> list<int> map<string,string>"
    " list<MailBoxItemInstance> map<string,float> list<GiftPack> list<MatrixClaimedReward>"
    " list<BattleStatisticsHeroData> list<PFBattleLogInfo> map<int,PFBattleLogInfo>"
    " list<map<int,PFBattleLogInfo>> map<int,list<map<int,PFBattleLogInfo>>> list<ERace>"
    " list<HeroGearInfo> map<int,BattleHeroInfo> map<int,map<int,BattleHeroInfo>> map<string,date>"
    " list<CastleLordPerk> map<int,list<int>> list<BattleHeroInfo> list<ExchangeItem>"
    " list<PFShopDungeonNode> list<PFItemRune> map<int,bool> map<int,ListTeamCampaign>"
    " list<map<int,string>> list<GrandTournamentBetInfo> list<HeroesOnLoanSlot> list<LoanApplicant>"
    " grid<EMatrixTile> list<HeroConfigInfo> map<int,MatrixTileInfo> map<int,MatrixFloor>"
    " map<int,MatrixStage> map<int,EMatrixTile> list<MercenaryApplication> list<MonthlyCardReward>"
    " list<RentMercenarySlot> list<PFShopDailyDealData> list<PFShopChallengerData> list<PFShopClanData>"
    " list<PFShopTournamentData> list<PFShopBarrackData> list<PFShopSlotResonate> map<int,int>"
    " list<ShopPersonalOffer> map<string,map<int,int>> list<CustomItemReward> map<int,PFShopCustomOffer>"
    " map<int,ShopDungeonCustomOffer> map<int,CustomItemReward> list<TrailAscensionPlayerHelpInfo>"
    " list<CollectKeyItemRewarded> map<int,EventWorldBossPlayerInfo> list<LoginRewardModel>"
    " list<BountyQuest> map<int,Castle> list<long> list<CastleStoreItem> list<ClanGift> list<ClanMember>"
    " list<ClanCommonMessage> list<ClanApplication> list<ClanPlayer> list<ClanBattleLog>"
    " list<SharedClanInfo> list<ClanLeaderboard> map<int,list<ClanLeaderboard>>"
    " list<ClanWarMemberStatus> list<ClanWarLog> list<ClanWarResult> list<ClanTowerDefenseBasePlayer>"
    " map<int,list<ClanTowerDefenseBasePlayer>> list<FriendSuggestData> list<ClanSuggestData>"
    " list<LunarBossBattleLog> list<SyncPlayerDataReceipt> map<int,float> map<int,map<int,string>>"
    " list<map<int,BattleHeroInfo>> list<CacheLeaderboardEntry> map<string,list<CacheLeaderboardEntry>>"
    " list<NagaBossBattleLog> map<int,list<string>> map<string,ClientHeroRatingData>"
    " list<EventWorldBossLog> list<ChatMessage> list<ClanTowerDefenseBase>"
    " map<int,list<ClanTowerDefenseBase>> list<NodeAccount>"
    " ";

const Type* GeneratedResolver::Find(const Type& type) {
    switch (type.kind) {
        case Kind::Enum:
        case Kind::Shared:
            return &type;
        case Kind::List:
        case Kind::Grid:
        case Kind::Map:
            return kCollections.find(" " + WireName(type) + " ") != kCollections.npos ? &type : nullptr;
        default:
            return nullptr;
    }
}

}  // namespace talvenor
