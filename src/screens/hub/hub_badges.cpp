/*
 * Keeps the marks on the hub's doors and the idle reward gauge in step with the player's data.
 * Begin wires everything: claimed rewards and the server's news repaint the marks, the news also
 * moves the gauge, and a timer covers what finishes without a reply. Each update asks the player's
 * data and the rules anew, so the replies are used as signals and their contents are not read
 * here.
 */
#include "screens/hub/hub_badges.h"

#include "base/enums/modes/contents_type.h"
#include "data/player/alarms.h"
#include "data/player/battles/dungeons.h"
#include "data/player/battles/hero_dungeons.h"
#include "data/player/offers/missions.h"
#include "data/player/offers/npc_requests.h"
#include "data/player/player_state.h"
#include "data/player/possessions/accessories.h"
#include "data/player/social/friends.h"
#include "data/player/social/mail.h"
#include "data/rules/dungeons/content_opening.h"
#include "data/rules/hub_alarms.h"
#include "data/rules/shops/shops.h"
#include "framework/actions/doors.h"
#include "framework/debug_x.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/missions.h"
#include "net/game_server/server_info.h"
#include "net/game_server/session.h"
#include "net/game_server/social.h"
#include "net/game_server/summons.h"

COMPONENT(HubBadges)

namespace {

// Where those stand who hand out requests.
constexpr std::int32_t AtTheSummons = 1;
constexpr std::int32_t InTheWorld = 3;

constexpr double RefreshSeconds = 60;
// Only the replies about mail rewards wait for this pause; achievements and missions repaint the
// marks at once.
constexpr double MailLull = 0.3;
// In percent. Exactly 50 does not yet set the gauge hopping.
constexpr float WorthCollecting = 50;

} // namespace

void HubBadges::Begin()
{
    // UpdateAlarm touches neither of these two, so they start hidden and wait for their own
    // updates: the gauge for the first news or the timer, the summons mark for its query or the
    // timer.
    dungeonAlarm->Show(false);
    dimensionGacha->Show(false);
    const auto claimed = GameServer::OnGetAchievementRewardAck()
                             .Merge(GameServer::OnGetMissionRewardAck())
                             .AsSignal()
                             .Merge(GameServer::OnGetPostRewardAck()
                                        .AsSignal()
                                        .Merge(GameServer::OnGetPostRewardTypeAck().AsSignal())
                                        .Debounce(MailLull));
    // This reply brings the servers' time, and what others have sent meanwhile.
    const auto news = GameServer::OnCheckServerinfo();
    const auto changes = claimed.Merge(news.AsSignal());
    // StartWith paints the marks right away. The guild and summons marks below go without it and
    // wait for a first change.
    changes.StartWith().Subscribe(this, [this] { UpdateAlarm(); });
    changes.Subscribe(this, [this] { guildButtonAlarm->Show(BMUserInfo::IsVisibleGuildAlarm()); });
    // The cube belongs to an event, and a new day's events come after its first news.
    changes.Merge(GameServer::OnCheckEventinfo().AsSignal()).Subscribe(this, [this] { UpdateSummonMark(); });
    GameServer::OnUpdateFriends().Subscribe(this, [this] { friendAlarm->Show(BMUserInfo::CheckApplicationFriend()); });
    // Mail also comes by a coupon or for want of room, and some is only read.
    Watch([] { return std::pair(BMUserInfo::State().PostInfo.size(), BMUserInfo::CheckNewPost()); })
        .Skip(1)
        .Subscribe(this, [this](const auto& mail) { postAlarm->Show(mail.second); });
    news.Subscribe(this, [this] { UpdateGauge(); });
    Interval(RefreshSeconds).Subscribe(this, [this] {
        BMUserInfo::SendAutoClearMission();
        UpdateGauge();
        UpdateFinishedWork();
        // The timer looks again without sending the query that UpdateSummonMark sends.
        dimensionGacha->Show(BMUserInfo::IsAlarmDimensionGacha());
    });
}

void HubBadges::UpdateAlarm()
{
    using namespace BMUserInfo;
    postAlarm->Show(CheckNewPost());
    inventoryAlram->Show(CheckAccessoryStatChangeFix());
    friendAlarm->Show(CheckApplicationFriend());
    storeRequestAlarm->Show(BMResource::HasShopGift(ShopFormDef::ShopLotation::MENU_SHOP));
    // The dungeon itself is asked about only once its content is open.
    worldHeroAlarm->Show(BMContents::CheckContentOpen(heroDungeonOpenSpec) && IsEnablePlayHeroDungeon());
    dimensionBlackSmithNewAlarm->Show(HasFreeSceneCardSlot());
    UpdateFinishedWork();
    DebugX::Log("UpdateAlarm");
}

void HubBadges::UpdateFinishedWork()
{
    using namespace BMUserInfo;
    dimensionGachaRequestAlarm->Show(CheckClearRequest(AtTheSummons));
    // One mark for two reasons: a finished request or an ended adventure in the boss dungeon.
    worldRequestAlarm->Show(CheckClearRequest(InTheWorld) || CheckEndAdventurePlayByMode(ContentsType::BossDungeon));
    dimensionBlackSmithAlarm->Show(HasFinishedSceneCardSlot());
}

void HubBadges::UpdateSummonMark()
{
    const auto show = [this] { dimensionGacha->Show(BMUserInfo::IsAlarmDimensionGacha()); };
    // The mark is shown on the reply and not here. By then this method has returned, so the
    // handler captures nothing but the component.
    summonsQuery.Send(this, [&] { SendSummonsQuery(); }, GameServer::OnJoinDimensionGachaAck(), show);
}

void HubBadges::UpdateGauge()
{
    const auto percent = BMUserInfo::GetIdleRewardPercent();
    dungeonAlarm->Show(percent.has_value());
    // Without a percentage the gauge is hidden, and its last text stays untouched behind it.
    if (!percent)
        return;
    dungeonString->SetText(Truncate(*percent));
    // Compares the full value, not the one shown: 50.6 reads as 50 and still hops.
    if (*percent > WorthCollecting)
        gaugeHops.Begin(dungeonAlarm, /*height=*/3, /*count=*/10, /*seconds=*/1).SetLoops(10).SetDelay(5);
}
