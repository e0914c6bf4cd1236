/*
 * Runs the fiesta: daily missions open with attendance and pay toward a prize, and a second page
 * leads into the event's dungeons. Start sets up the days, the pages, the prize and the dungeons
 * in turn, each in its own method that also gives its part a first state. currentOpenType and
 * chosenDungeon hold what is selected, and the toggles are set to match them rather than read
 * back. Purchases and server updates redraw the prize and the entry cost.
 */
#include "base/enums/bm_error.h"
#include "base/records/account/br_resource_info.h"
#include "base/records/events/br_attendance_mission_event.h"
#include "content/texts/bm_string.h"
#include "data/player/alarms.h"
#include "data/player/battles/dungeons.h"
#include "data/player/offers/events.h"
#include "data/player/offers/shop.h"
#include "data/player/player_state.h"
#include "data/player/possessions/resources.h"
#include "data/player/records/br_script_shop_info_ex.h"
#include "data/rules/dungeons/dungeon_rewards.h"
#include "data/rules/events/event_lookups.h"
#include "data/rules/missions/mission_info.h"
#include "data/rules/missions/missions.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/scroll_area.h"
#include "engine/ui/graphics/label.h"
#include "engine/ui/tweens.h"
#include "framework/actions/day_refresh.h"
#include "framework/actions/goods_purchase.h"
#include "framework/popup_args/events.h"
#include "framework/popups/error_popups.h"
#include "framework/popups/popup_box_base.h"
#include "framework/popups/purchase_popups.h"
#include "framework/scene_args/stage.h"
#include "framework/scenes/bm_scene.h"
#include "framework/scenes/kept_drawn.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/missions.h"
#include "net/game_server/purchases.h"
#include "net/game_server/server_info.h"
#include "screens/event_popups/day_missions.h"
#include "widgets/cells/resource_reward.h"
#include "widgets/timers/timer_ui.h"

namespace {

constexpr std::int32_t LastDay = 7;
constexpr std::int32_t RewardText = 163;

std::int32_t DaysAttended()
{
    return BMUserInfo::State().AttendanceMissionEvent->AttendanceCount;
}

// The price of one entry: dungeonCost shows it, and EnterDungeon checks the player against it.
Ref<BRResourceInfo> OneTicket()
{
    return Ref<BRResourceInfo>::Make(ResourceType::EventDungeonTicket, -1, -1, 1);
}

} // namespace

class PopupboxFiestaEventScrollViewPiece : public DayMissionRow {
public:
    FIELDS_OF(DayMissionRow)
};
COMPONENT(PopupboxFiestaEventScrollViewPiece)

class PopupboxFiestaEventScrollView : public StripedMissionList<PopupboxFiestaEventScrollViewPiece> {
public:
    void UpdateUI(std::int32_t day)
    {
        // The day is matched exactly, so day 3 lists the missions that open on day 3, not those of
        // days 1 and 2.
        ShowMissions(DayMissions::OpeningWith(MissionType::Event1011, MissionOpenType::Event1011_AttendanceCount, day));
    }
};
COMPONENT(PopupboxFiestaEventScrollView)

class PopupboxFiestaEventTabButton : public DayMissionTab {
public:
    FIELDS_OF(DayMissionTab)

    bool IsOpen() const override { return openType <= DaysAttended(); }

protected:
    // A day not yet reached raises no alarm, whatever the alarm data says.
    bool HasClaimable() const override { return IsOpen() && BMUserInfo::IsAlarmFiestaEvent(openType); }
};
COMPONENT(PopupboxFiestaEventTabButton)

ENUM(FiestaEventDungeonLevel, NONE = 0, EASY = 1, NORMAL = 2, HARD = 3, HELL = 4)

// A dungeon of the fiesta, and how much of its monsters is left.
class PopupboxFiestaEventDungeonButton : public Component {
public:
    std::int32_t dungeonID = 0;
    Link<Toggle> btn;
    Link<Image> hp;
    Link<BCTMPro> title;
    Link<ResourceReward> dungeonReward;
    Color hoverColor = Color::White(), defaultColor = Color::White();
    FiestaEventDungeonLevel level = FiestaEventDungeonLevel::NONE;
    FIELDS_OF(Component, dungeonID, btn, hp, title, dungeonReward, hoverColor, defaultColor, level)

    void Init(std::int32_t id)
    {
        dungeonID = id;
        const std::int64_t total = BMUserInfo::GetEventDungeonMonsterTotalHPAll(id);
        const std::int64_t current = BMUserInfo::GetEventDungeonMonsterCurrentHPAll(id);
        // 300 left of 1200 gives 0.25. A total or a current value of 0 or less gives a full bar,
        // which also avoids dividing by 0.
        hp->SetFillAmount(total > 0 && current > 0 ? float(current) / float(total) : 1);

        dungeonReward->Init(BMContents::GetFiestaEventDungeonReward(id));
        // Wraps the amount that Init has just written, so it must follow Init; run twice on its
        // own, it would wrap the wrapped text.
        if (const auto amount = dungeonReward->textCount)
            amount->SetText(BMString::GetString(RewardText, amount->Text()));
    }

protected:
    void Start() override
    {
        // The title follows the toggle, so UpdateDungeonButton need only set the toggles.
        btn->OnValue().Subscribe(this, [this](bool on) { title->SetColor(on ? hoverColor : defaultColor); });
    }
};
COMPONENT(PopupboxFiestaEventDungeonButton)

// The fiesta has two pages: the missions of each day, which pay for a prize, and its dungeons.
class PopupboxFiestaEvent : public PopupBoxBase {
public:
    Link<Button> closeBtn;
    std::int32_t goodsUID = -1; // the prize
    Link<DayTimerUI> remainDateText;
    std::vector<Link<PopupboxFiestaEventTabButton>> tabButtons;
    Link<PopupboxFiestaEventScrollView> scrollView;
    Link<Button> receiveRewardBtn, moveToDungeonBtn, moveToMissionBtn;
    Link<SceneObject> summonSummary; // holds the next four
    Link<ResourceReward> summonRewardGoods, summonRewardCost;
    Link<BCTMPro> summonProgressText;
    Link<Image> summonProgressImage;
    Link<Button> startDungeonBtn;
    Link<ResourceReward> dungeonCost;
    std::vector<Link<PopupboxFiestaEventDungeonButton>> dungeonButtons;
    Link<ScrollArea> scrollRect;
    // Its width is how far the content slides to show the dungeons.
    Link<SceneObject> missionPage;
    float scrollDuration = 0.75f;
    FIELDS_OF(PopupBoxBase, closeBtn, goodsUID, remainDateText, tabButtons, scrollView, receiveRewardBtn, moveToDungeonBtn,
              moveToMissionBtn, summonSummary, summonRewardGoods, summonRewardCost, summonProgressText, summonProgressImage,
              startDungeonBtn, dungeonCost, dungeonButtons, scrollRect, missionPage, scrollDuration)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = boxArg.As<PBFiestaEvent>(); }

protected:
    void Start() override
    {
        CloseOnPress(closeBtn);
        remainDateText->SetTime(BMUserInfo::State().AttendanceMissionEvent->tmEndEvent);
        WireDays();
        WirePages();
        WirePrize();
        OfferDungeons();
        FollowEvents(this, Ref<PBFiestaEvent>::Make(), [] {
            const DateTime end = BMUserInfo::State().AttendanceMissionEvent->tmEndEvent;
            // Once the attendance event is out of its time, no end is given.
            return BMUserInfo::CheckAttendanceEventTime() ? std::optional(end) : std::nullopt;
        });
        // arg may be empty; the popup then stays on the missions.
        if (arg && arg->bShowDungeonView)
            Run([this]() -> Sequence {
                // ShowPage measures missionPage to know how far to slide, so it runs a frame later
                // than the rest of Start.
                co_await NextFrame();
                ShowPage(/*ofDungeons=*/true);
            });
    }

private:
    void WireDays()
    {
        for (const auto& tab : tabButtons)
            tab->btn->OnPress().Subscribe(this, [this, tab] {
                if (tab->IsOpen())
                    return UpdateTabButton(tab->openType);
                // The press may have moved the toggles, so they are set back to the day still
                // shown before the error appears.
                DayMissions::MarkTab(tabButtons, currentOpenType);
                BMPopupBox::ShowClientError(BMError::Error_FiestaEventNotOpenNDayMissions);
            });
        // Attendance can run past the last tab: 9 days attended start at day 7, 3 days at day 3.
        UpdateTabButton(std::min(DaysAttended(), LastDay));
    }

    void UpdateTabButton(std::int32_t day)
    {
        // Kept so that a press on a closed day can be undone.
        currentOpenType = day;
        DayMissions::MarkTab(tabButtons, day);
        scrollView->UpdateUI(day);
    }

    void WirePages()
    {
        moveToMissionBtn->Object()->Show(false);
        moveToDungeonBtn->OnPress().Subscribe(this, [this] { ShowPage(/*ofDungeons=*/true); });
        moveToMissionBtn->OnPress().Subscribe(this, [this] { ShowPage(/*ofDungeons=*/false); });
    }

    void ShowPage(bool ofDungeons)
    {
        const auto pages = scrollRect->content;
        // Ends a slide still under way, or two tweens would pull the content to different places.
        Tween::KillAllOn(pages.Get());
        // With missionPage 800 wide, the content goes to x -800 for the dungeons and back to 0 for
        // the missions.
        Tweens::MoveX(pages, ofDungeons ? -missionPage->transform.Width() : 0, scrollDuration).SetEase(Ease::OutSine);
        moveToDungeonBtn->Object()->Show(!ofDungeons);
        moveToMissionBtn->Object()->Show(ofDungeons);
    }

    void WirePrize()
    {
        // No price check is made here; UpdateSummonMaterialUI shows the button only while the
        // price is covered.
        receiveRewardBtn->OnPress().Subscribe(this, [this] { GoodsPurchase::Send(goodsUID, /*count=*/1); });
        KeepDrawn(this, [this] { UpdateSummonMaterialUI(); }, GameServer::OnBuyShopGoodsAck(), GameServer::OnCheckServerinfo());
        GameServer::OnGetMissionRewardAck().Subscribe(this, [this](std::int32_t missionID) {
            // Claims of missions outside this event are passed over.
            if (BMMission::GetMissionInfo(missionID)->missionType == MissionType::Event1011)
                UpdateSummonMaterialUI();
        });
    }

    // How much of the prize's price the player has.
    void UpdateSummonMaterialUI()
    {
        const auto goods = BMUserInfo::GetShopInfo(goodsUID);
        summonSummary->Show(bool(goods));
        // Hidden first, so that the early return leaves it hidden; the last line shows it again if
        // the price is covered.
        receiveRewardBtn->Object()->Show(false);
        if (!goods)
            return;
        const auto cost = goods->GetCost();
        const std::int64_t need = cost->Value1;
        // Capped at the price: 50 held of 40 needed counts as 40, so the share stops at 1, while
        // 30 of 40 gives 0.75, shown as 75. A price of 0 gives a full share.
        const std::int64_t have = std::min(BMUserInfo::GetResourceValue(*cost), need);
        const double share = need > 0 ? double(have) / double(need) : 1;
        // The cells get copies, so they do not hold the shop's own record.
        summonRewardCost->Init(cost.Clone());
        if (const auto rewards = goods->GetReward(); !rewards.empty())
            summonRewardGoods->Init(rewards.front().Clone());
        summonProgressText->SetText(share * 100);
        summonProgressImage->SetFillAmount(float(share));
        receiveRewardBtn->Object()->Show(have >= need);
    }

    void OfferDungeons()
    {
        const auto dungeons = BMEvent::GetFiestaEventDungeonIDList();
        // Buttons and dungeon ids are paired by position, so the buttons must be in order of level
        // first. With one button for each of the four levels and two ids, EASY takes the first,
        // NORMAL the second, and HARD and HELL are hidden.
        SortBy(dungeonButtons, [](const auto& button) { return button->level; });
        std::optional<std::int32_t> first;
        for (std::size_t i = 0; i < dungeonButtons.size(); ++i) {
            const auto& button = dungeonButtons[i];
            button->Object()->Show(i < dungeons.size());
            if (i >= dungeons.size())
                continue;
            button->Init(dungeons[i]);
            button->btn->OnPress().Subscribe(this, [this, id = dungeons[i]] { UpdateDungeonButton(id); });
            // The lowest id is chosen at the start, wherever its button stands: 12 and 11 give 11.
            first = std::min(first.value_or(dungeons[i]), dungeons[i]);
        }
        // 0 means that no dungeon is chosen, and EnterDungeon then loads nothing.
        UpdateDungeonButton(first.value_or(0));

        startDungeonBtn->OnPress().Subscribe(this, [this] { EnterDungeon(); });
        KeepDrawn(
            this, [this] { dungeonCost->Init(OneTicket()); }, GameServer::OnBuyShopGoodsAck(), GameServer::OnCheckServerinfo());
    }

    void UpdateDungeonButton(std::int32_t dungeonID)
    {
        chosenDungeon = dungeonID;
        // A hidden button keeps its own dungeonID, which may equal the 0 of no choice, so it must
        // also be visible to be switched on.
        for (const auto& button : dungeonButtons)
            button->btn->SetOn(button->Object()->IsOn() && button->dungeonID == dungeonID);
    }

    void EnterDungeon()
    {
        // The ticket is asked about first, so this check runs even when no dungeon is chosen.
        const bool hasTicket = BMPopupBox::HasOrOffer(*dungeonCost->brResourceInfo, BMError::Error_NotEnoughEventDungeonJoinCost);
        if (hasTicket && chosenDungeon != 0)
            BMScene::LoadScene(
                Ref<SAStage>::Make(SceneType::EEventDungeonTeamSetting, ContentsType::EventDungeon, chosenDungeon));
    }

    Ref<PBFiestaEvent> arg;
    std::int32_t currentOpenType = 0;
    std::int32_t chosenDungeon = 0;
};
COMPONENT(PopupboxFiestaEvent)
