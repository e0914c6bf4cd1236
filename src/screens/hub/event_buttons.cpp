/*
 * Runs the hub's round event and pass buttons. The base class owns the cycle: Start wires the tap
 * and the redrawing, a redrawing decides whether the button shows, and a shown button runs a short
 * sequence that hides its badges, waits, asks ShowBadges and stirs if the answer is yes. The
 * subclasses fill in the hooks: when the event runs, which replies matter, how the badge is found
 * and what opens. What is due or claimable is asked of BMEvent and BMUserInfo anew at each pass,
 * so a reply serves as a signal to look again.
 */
#include "base/records/events/br_hero_pass_event.h"
#include "data/player/alarms.h"
#include "data/player/br_local_data.h"
#include "data/player/offers/events.h"
#include "data/player/offers/hero_pass.h"
#include "data/rules/events/event_list.h"
#include "data/rules/events/event_lookups.h"
#include "data/rules/events/hero_pass_events.h"
#include "data/rules/events/locks.h"
#include "data/rules/hub_alarms.h"
#include "engine/ui/tweens.h"
#include "framework/actions/day_refresh.h"
#include "framework/debug_x.h"
#include "framework/popup_args/events.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/scenes/kept_drawn.h"
#include "framework/story/bm_tutorial.h"
#include "net/game_server/events.h"
#include "net/game_server/hero_pass.h"
#include "net/game_server/missions.h"
#include "net/game_server/purchases.h"
#include "net/game_server/server_info.h"
#include "net/game_server/session.h"
#include "net/game_server/summons.h"
#include "widgets/small/hops.h"

namespace {

using BMPopupBox::ShowPopupBox;

constexpr std::int32_t GachaEvent = 5017;
constexpr std::int32_t RelayEvent = 1021;
constexpr std::int32_t SpecialEventsIcon = 1;
// The usual wait between hiding the badges and asking for them again.
constexpr double SecondsBeforeBadge = 1;
// The attendance replies must pause this long before the button is redrawn, so a burst of them
// costs one redrawing.
constexpr double ReplyLull = 0.3;

// The popup is looked up for each reply as it arrives, not once at subscribing, so the same stream
// falls silent and speaks again as the popup closes and opens.
Stream<std::int32_t> WhileOpen(EPopupboxType popup, const Stream<std::int32_t>& replies)
{
    return replies.Where([popup](std::int32_t) { return BMPopupBox::CheckPopupBox(popup); });
}

} // namespace

// A round button of the hub that leads to an event or a pass, and stirs when its badge lights up.
class MenuEventButton : public Component {
public:
    Link<Button> iconBtn;
    Link<SceneObject> alarm;
    // Seconds from the lighting of the badge to the stir. The constructors pass from 0.1 to 0.8,
    // so that buttons lit in the same moment do not all move together.
    float btnActionDelay = 0;
    FIELDS_OF(Component, iconBtn, alarm, btnActionDelay)

protected:
    explicit MenuEventButton(float delay) : btnActionDelay(delay) {}

    // Asked at every redrawing and every tap: the servers' time is known only after the first reply, and the events change while
    // the hub stands.
    virtual bool IsRunning() const { return true; }
    // Asked only at a redrawing.
    virtual bool IsOffered() const { return true; }
    // The replies after which it is redrawn.
    virtual Stream<std::int32_t> Triggers() const { return Stream<std::int32_t>::Empty(); }
    // At 0 the sequence skips its wait and asks for the badge right after hiding it.
    virtual double BadgeDelay() const { return SecondsBeforeBadge; }
    // Read only on a tap that finds a day's refresh due, and handed to that refresh.
    virtual bool AwaitsEventList() const { return true; }

    // Comes before the wait, so an outdated badge is not left lit meanwhile. The base knows only
    // one badge; a class with more must override this and hide them all.
    virtual void HideBadges() { alarm->Show(false); }
    // Answers whether the button is to stir.
    virtual bool ShowBadges() = 0;
    // An override has to return the very tween it started, because UpdateAlarm sets the delay on
    // it.
    virtual Tween Stir() { return hops.Begin(iconBtn->Object(), /*height=*/2, /*count=*/5, /*seconds=*/0.5); }
    // Reached from a tap only after IsRunning has answered true.
    virtual void Open() = 0;

    // Hands back what it was given, so that ShowBadges can set the badge and give its answer in
    // one expression.
    bool Light(bool on)
    {
        alarm->Show(on);
        return on;
    }

    Tween Shake(double seconds, int vibrato)
    {
        return Tweens::ShakeScale(iconBtn->Object(), {.strength = {0.3f, 0.3f, 0.3f}, .vibrato = vibrato}, seconds);
    }

    void Start() override
    {
        // The question sits inside the action, so that it is asked when the popup is about to
        // open. If the event has ended while the button stood there, the tap hides the button
        // instead.
        const auto open = [this] { IsRunning() ? Open() : Object()->Show(false); };
        iconBtn->OnPress().Subscribe(this,
                                     [this, open] { DayRefresh::IsDue() ? refresh.Begin(AwaitsEventList(), open) : open(); });
        // The reply with the events concerns all these buttons, so it is added here and the
        // subclasses leave it out of their Triggers.
        KeepDrawn(this, [this] { UpdateUI(); }, Triggers(), GameServer::OnCheckEventinfo());
    }

private:
    void UpdateUI()
    {
        // The order matters: IsOffered is not asked during a tutorial or when the event is not
        // running, and in the relay button that question does work of its own.
        Object()->Show(!BMTutorial::IsPlaying() && IsRunning() && IsOffered());
        // A hidden button starts no sequence.
        if (Object()->IsOn())
            badgeRun = Run(UpdateAlarm());
    }

    // For the gacha button the badge goes dark at once, ShowBadges is asked after 1 second, and
    // the stir begins 0.8 seconds after that.
    Sequence UpdateAlarm()
    {
        HideBadges();
        if (BadgeDelay() > 0)
            co_await Seconds(BadgeDelay());
        if (ShowBadges())
            Stir().SetDelay(btnActionDelay);
        DebugX::Log("UpdateAlarm");
    }

    DayRefresh refresh;
    RunSlot badgeRun;
    Hops hops;
};

// The attendance events.
class MenuCBTEventUI : public MenuEventButton {
public:
    MenuCBTEventUI() : MenuEventButton(0.1f) {}

private:
    Stream<std::int32_t> Triggers() const override
    {
        return GameServer::OnAttendanceEvent2RewardAck().Merge(GameServer::OnGetAttendanceEventRewardAck()).Debounce(ReplyLull);
    }
    bool ShowBadges() override { return Light(BMEvent::GetIsForeDayEventAlram() || BMEvent::GetIsSevenDayEventAlram()); }
    Tween Stir() override { return Shake(0.5, 7); }
    void Open() override { ShowPopupBox(Ref<PBEventBox>::Make()); }
};
COMPONENT(MenuCBTEventUI)

// It has no badge, and always stirs.
class MenuSpecialEventUI : public MenuEventButton {
public:
    MenuSpecialEventUI() : MenuEventButton(0.1f) {}

private:
    bool IsOffered() const override { return !BMEvent::CheckSystemFunctionOff(SystemFunction::SpecialEvents); }
    bool ShowBadges() override { return true; }
    Tween Stir() override { return Shake(0.7, 7); }

    void Open() override
    {
        // The attendance button opens a box with the same kind of arguments; these two fields make
        // the difference.
        const auto box = Ref<PBEventBox>::Make();
        box->calendarOff = true;
        box->mainContainerIcon = SpecialEventsIcon;
        ShowPopupBox(box);
    }
};
COMPONENT(MenuSpecialEventUI)

class MenuFiestaEventUI : public MenuEventButton {
public:
    MenuFiestaEventUI() : MenuEventButton(0.4f) {}

private:
    // The time is looked at only at a redrawing. IsRunning keeps the base's answer, so a tap does
    // not ask for it.
    bool IsOffered() const override { return BMUserInfo::CheckAttendanceEventTime(); }
    Stream<std::int32_t> Triggers() const override
    {
        return GameServer::OnGetMissionRewardAck().Merge(GameServer::OnCheckServerinfo());
    }
    double BadgeDelay() const override { return 0; }
    bool AwaitsEventList() const override { return false; }
    bool ShowBadges() override { return Light(BMUserInfo::IsAlarmFiestaEvent()); }
    Tween Stir() override { return Shake(0.5, 5); }
    void Open() override { ShowPopupBox(Ref<PBFiestaEvent>::Make()); }
};
COMPONENT(MenuFiestaEventUI)

class MenuGachaBtnUI : public MenuEventButton {
public:
    MenuGachaBtnUI() : MenuEventButton(0.8f) {}

private:
    // No time found for the event counts as not running, which hides the button.
    bool IsRunning() const override { return !BMEvent::TryGetEventTime(GachaEvent).empty(); }
    bool ShowBadges() override { return Light(BMUserInfo::IsAlarmGachaEvent()); }
    Tween Stir() override { return Tweens::PunchRotation(iconBtn->Object(), {0, 45, 0}, 0.4, /*vibrato=*/4, /*elasticity=*/0); }
    void Open() override { ShowPopupBox("PopupBoxGachaEventBox"_popup); }

    Stream<std::int32_t> Triggers() const override
    {
        // The last source asks every second, but redraws only on news: Skip drops the first answer
        // and Distinct the repeated ones. With the answers 0, 0, 0, 1 only the 1 gets through. The
        // alarm itself is asked only while the event runs, and the answer is cast to a number to
        // fit the other streams.
        return GameServer::OnGachaEventActionAck()
            .Merge(GameServer::OnGachaEventAddPointTicketChangeAck())
            .Merge(GameServer::OnGachaEventFreeTicketRecvAck())
            .Merge(GameServer::OnGachaEventInitAck())
            .Merge(GameServer::OnGetMissionRewardAck())
            .Merge(GameServer::OnGetAchievementRewardAck())
            .Merge(GameServer::OnCheckServerinfo())
            .Merge(Interval(1) // the next free ticket comes by the clock
                       .Select([this](Nothing) { return std::int32_t(IsRunning() && BMUserInfo::IsAlarmGachaEvent()); })
                       .Distinct()
                       .Skip(1));
    }
};
COMPONENT(MenuGachaBtnUI)

class MenuHeroPass2BtnUI : public MenuEventButton {
public:
    MenuHeroPass2BtnUI() : MenuEventButton(0.6f) {}

private:
    bool IsRunning() const override { return BMEvent::AnyActiveHeroPass2Event(); }
    void Open() override { ShowPopupBox("PopupBoxHeroPass2"_popup); }

    Stream<std::int32_t> Triggers() const override
    {
        // The mission reply counts only while the pass's popup is open; the other three redraw the
        // button at any time.
        return GameServer::OnCheckServerinfo()
            .Merge(GameServer::OnBuyShopGoodsAck())
            .Merge(GameServer::OnHeroPassEventPointRewardAck())
            .Merge(WhileOpen("PopupBoxHeroPass2"_popup, GameServer::OnGetMissionRewardAck()));
    }

    bool ShowBadges() override
    {
        // One pass type with a waiting reward is enough. With no types at all the badge stays dark
        // and the button does not stir.
        return Light(std::ranges::any_of(BMEvent::GetHeroPass2PassTypes(), BMUserInfo::HasHeroPass2WillReceiveReward));
    }
};
COMPONENT(MenuHeroPass2BtnUI)

class MenuHeroPassBtnUI : public MenuEventButton {
public:
    MenuHeroPassBtnUI() : MenuEventButton(0.6f) {}

    // A second badge, for the missions; the inherited one tells of the pass's rewards.
    Link<SceneObject> alarmMission;
    FIELDS_OF(MenuEventButton, alarmMission)

private:
    // Read at every call and not kept, so a new season reaches IsRunning without any resetting.
    static std::int32_t Season() { return BMUserInfo::heroPassInfo()->Season; }

    bool IsRunning() const override { return BMEvent::CheckHeroPassEvent(Season(), FirstHeroPass).has_value(); }
    void Open() override { ShowPopupBox("PopupBoxHeroPass"_popup); }

    Stream<std::int32_t> Triggers() const override
    {
        // Here purchases, point rewards and mission tickets count only with the popup open, too.
        // Of these triggers the server info alone gets through without it.
        const auto ofThePopup = GameServer::OnGetMissionRewardAck()
                                    .Merge(GameServer::OnBuyShopGoodsAck())
                                    .Merge(GameServer::OnHeroPassEventPointRewardAck())
                                    .Merge(GameServer::OnHeroPassEventCompleteMissionUseTicketAck());
        return GameServer::OnCheckServerinfo().Merge(WhileOpen("PopupBoxHeroPass"_popup, ofThePopup));
    }

    // The base would leave the mission badge lit during the wait.
    void HideBadges() override
    {
        alarm->Show(false);
        alarmMission->Show(false);
    }

    bool ShowBadges() override
    {
        // Both badges are set before either is read. Joining two calls of Light with || would skip
        // the second whenever the first is lit, and leave its badge dark.
        alarm->Show(BMUserInfo::HasHeroPass2WillReceiveReward(FirstHeroPass));
        alarmMission->Show(BMUserInfo::IsAlarmHeroPassAllWeekEvent() || BMUserInfo::IsAlarmHeroPassDayEvent());
        return alarm->IsOn() || alarmMission->IsOn();
    }
};
COMPONENT(MenuHeroPassBtnUI)

class MenuRelayMissionEventBtnUI : public MenuEventButton {
public:
    MenuRelayMissionEventBtnUI() : MenuEventButton(0.6f) {}

private:
    bool IsRunning() const override { return !BMEvent::TryGetEventTime(RelayEvent).empty(); }
    // Asking for the badge finds out whether all is done.
    bool IsOffered() const override
    {
        // Has to come before the flag is read, or the button would go by the state of an earlier
        // asking. The answer itself is not needed here; ShowBadges asks again after the wait.
        BMUserInfo::IsAlarmRelayMission();
        return !BRLocalData::Instance().relayMissionAllClear;
    }
    bool ShowBadges() override { return Light(BMUserInfo::IsAlarmRelayMission()); }
    void Open() override { ShowPopupBox("PopupBoxRelayMission"_popup); }

    Stream<std::int32_t> Triggers() const override
    {
        return GameServer::OnCheckServerinfo().Merge(
            WhileOpen("PopupBoxRelayMission"_popup, GameServer::OnGetMissionRewardAck()));
    }
};
COMPONENT(MenuRelayMissionEventBtnUI)
