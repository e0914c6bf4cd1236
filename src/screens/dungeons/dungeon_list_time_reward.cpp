/*
 * Shows the idle rewards, keeps them growing between two answers of the server, and collects them.
 * An answer to the join request goes to CountFrom, which takes the record and resets the steps;
 * hits of the idle battle then add steps in UpdateTimeReward, and UpdateUI turns steps into
 * amounts on top of what is booked. Collecting runs from Collect through Claim to Celebrate, with
 * bRewardBtn set throughout so that refreshes and further presses stay out. Fast rewards have
 * their own count and popup and do not touch the estimate.
 */
#include "base/colors.h"
#include "base/records/account/br_resource_info.h"
#include "base/records/dungeons/br_dungeon_auto_play_fast_reward.h"
#include "base/records/dungeons/br_dungeon_auto_play_info.h"
#include "content/texts/bm_string.h"
#include "data/player/br_local_data.h"
#include "data/player/player_state.h"
#include "data/player/possessions/resources.h"
#include "data/player/server_time.h"
#include "data/rules/dungeons/dungeon_rewards.h"
#include "data/rules/dungeons/dungeon_rows.h"
#include "data/rules/dungeons/idle_rewards.h"
#include "data/rules/resources.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/label.h"
#include "engine/ui/graphics/particle_system.h"
#include "engine/ui/tweens.h"
#include "framework/extensions/numbers.h"
#include "framework/extensions/reward_lists.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/message_popups.h"
#include "framework/popups/reward_popups.h"
#include "framework/scenes/kept_drawn.h"
#include "net/game_server/idle_rewards.h"
#include "net/game_server/server_info.h"
#include "net/protocol/game/idle_rewards.h"
#include "net/session/request_guard.h"
#include "screens/dungeons/collect_effect_script.h"
#include "screens/dungeons/dungeon_list_scene_init.h"
#include "widgets/timers/timer_ui.h"

namespace {

constexpr std::int32_t AllUsedText = 34454;
constexpr std::int32_t SecondsPerMinute = 60;
constexpr double SecondsBetweenCollects = 5;
constexpr double BonusPanelSeconds = 3;
constexpr double BonusPanelFade = 0.3;
constexpr Color IdleBonusColor = BromExtentions::gray_br;
constexpr Color BonusRateColor = BromExtentions::pale_blue_br;

// A bonus that does not apply keeps its number and is only greyed, so the player still sees what
// it would give. The percent is a template parameter because the callers pass results of different
// helpers.
void ShowBonus(BCTMPro& caption, BCTMPro& rate, auto percent, bool applies)
{
    rate.SetText(percent);
    caption.SetColor(applies ? Color::White() : IdleBonusColor);
    rate.SetColor(applies ? BonusRateColor : IdleBonusColor);
}

std::int32_t FastRewardsTaken()
{
    return BMUserInfo::State().dungeonAutoPlayFastReward->FastRewardRecvCount;
}

bool IsNextFastRewardFree()
{
    // Rows are looked up by the number of the reward to be taken: with 2 taken today, row 3
    // decides. Without such a row the answer is false.
    const auto next = BMContents::GetFastRewardTime(FastRewardsTaken() + 1);
    return next && next->GetCost()->Value1 == 0;
}

bool AreFastRewardsUsedUp()
{
    return FastRewardsTaken() >= BMContents::GetFastRewardMaxTime();
}

} // namespace

// The map's box of idle rewards. It shows what the server has booked, and on top its own estimate of what has come since.
class DungeonListTimeReward : public Component {
public:
    Link<DungeonListSceneInit> sceneScript; // its idle battle's hits drive the estimate; may be none
    Link<Label> TimeRewardGold, TimeRewardLvMaterial, TimeRewardLvExp, TimeRewardRandomBox;
    Link<Button> btnAutoPlayReward;
    Link<Button> btnSpeedAcquireReward; // may be none
    Link<BCTMPro> SpeedAcquireTime;     // the same
    Link<SceneObject> freeReward;       // the same: marks the next fast reward as free
    Link<CollectEffectScript> goldEffect, materialEffect;
    Link<Button> optionViewBtn;
    Link<TimerUI> maxTimer;
    Link<CanvasGroup> optionObj;
    Link<BCTMPro> goldOptionMinText, LvMaterialMinText, LvExpMinText;
    Link<BCTMPro> guildGoldBuffObj, guildGoldBuffRate, guildLvMetBuffObj, guildLvMetBuffRate, monthlyEventObj, monthlyEventRate;
    Link<BCTMPro> skinGoldBuffObj, skinGoldBuffRate, skinLvMetBuffObj, skinLvMetBuffRate;
    // Length of one counted step in seconds. UpdateTimeReward cuts the time into such steps, and
    // ShowYield divides a minute by it.
    std::int32_t DUNGEON_AUTO_PLAY_REWARD_TIME = BMContents::IdleStepSeconds;
    Link<ParticleSystem> GetRewardParticle;
    FIELDS_OF(Component, sceneScript, TimeRewardGold, TimeRewardLvMaterial, TimeRewardLvExp, TimeRewardRandomBox,
              btnAutoPlayReward, btnSpeedAcquireReward, SpeedAcquireTime, freeReward, goldEffect, materialEffect, optionViewBtn,
              maxTimer, optionObj, goldOptionMinText, LvMaterialMinText, LvExpMinText, guildGoldBuffObj, guildGoldBuffRate,
              guildLvMetBuffObj, guildLvMetBuffRate, monthlyEventObj, monthlyEventRate, skinGoldBuffObj, skinGoldBuffRate,
              skinLvMetBuffObj, skinLvMetBuffRate, DUNGEON_AUTO_PLAY_REWARD_TIME, GetRewardParticle)

protected:
    void Start() override
    {
        btnAutoPlayReward->OnPress().Subscribe(this, [this] { Collect(); });
        optionViewBtn->OnPress().Subscribe(this, [this] { ShowBonusPanel(); });
        if (btnSpeedAcquireReward)
            btnSpeedAcquireReward->OnPress().Subscribe(this, [] { OfferFastReward(); });
        if (sceneScript)
            sceneScript->OnTimeRewardUpdate().Subscribe(this, [this] { UpdateTimeReward(); });
        Listen();

        // With a ratio of 0 the whole line is hidden; otherwise it is shown and UpdateUI greys it
        // where it does not apply. This is decided once, at the start.
        monthlyEventObj->Object()->Show(BMResource::GetMonthlyRelicBuffRatio() != 0);
        ShowFastRewards(/*withCount=*/false);
        // There is no record yet, so no rows and no steps: this first drawing shows just the
        // booked amounts.
        UpdateUI();
    }

private:
    void Listen()
    {
        GameServer::OnGetDungeonAutoPlayFastRewardAck().Subscribe(this, [this] { ShowFastRewards(/*withCount=*/true); });
        GameServer::OnDungeonSceneJoinAsObservable().Subscribe(this, [this](Ref<BRDungeonAutoPlayInfo> idle) {
            if (!idle)
                return;
            CountFrom(idle);
            ShowFastRewards(/*withCount=*/true);
        });
        GameServer::OnCheckServerinfo().AsSignal().Merge(OnNewRecords()).Subscribe(this, [this] {
            // Skipped during a collection, because Collect sends this same request itself as its
            // first step.
            if (!bRewardBtn)
                GameServer::DungeonSceneJoinReq();
        });
    }

    // Counting

    void CountFrom(Ref<BRDungeonAutoPlayInfo> idle)
    {
        // The record is shared and not copied, so the date that UpdateTimeReward writes lands in
        // the player state too. The steps go back to 0 because the server's booking now covers
        // them; keeping them would count that time twice.
        time = idle;
        steps = 0;
        scriptReward.clear();
        // An ID of -1 stands for no dungeon. The rows then stay empty and the estimate adds
        // nothing.
        if (idle->DungeonID != -1)
            scriptReward = BMContents::GetDungeonRewardTimeInfo(idle->DungeonID);
        ShowTimeToFull();
        UpdateUI();
    }

    void UpdateTimeReward()
    {
        if (!time)
            return;
        const DateTime now = BMUserInfo::GetTime();
        // Until the chest is full, a hit adds the steps that have passed since the last count.
        // After that the steps stand still, and the timer is set again so that its text changes to
        // the full one.
        if (now < BMContents::GetIdleRewardEnd(*time))
            steps += BMContents::TakeIdleSteps(*time, now, DUNGEON_AUTO_PLAY_REWARD_TIME);
        else {
            time->LastUpdateDate = now;
            ShowTimeToFull();
        }
        GetRewardParticle->Play();
        UpdateUI();
    }

    // Once the chest is full there is nothing left to count.
    void ShowTimeToFull()
    {
        const DateTime end = BMContents::GetIdleRewardEnd(*time);
        // The timer draws its text twice, as text and as effect, and both need the same string.
        for (const auto& label : {maxTimer->textTimer, maxTimer->timerEffect})
            label->stringID = BMUserInfo::IsTimeReached(end) ? "idle.full"_text : "idle.fullIn"_text;
        maxTimer->SetTime(end);
    }

    // Drawing

    void UpdateUI()
    {
        const auto gold = BMContents::GetIdleBonus(ResourceType::Gold);
        const auto material = BMContents::GetIdleBonus(ResourceType::LvUpMet);
        ShowBonus(*guildGoldBuffObj, *guildGoldBuffRate, ToPercent(gold.guild), gold.hasGuildBuff);
        ShowBonus(*guildLvMetBuffObj, *guildLvMetBuffRate, ToPercent(material.guild), material.hasGuildBuff);
        // The rate comes from the ratio itself, so 0.5 shows as 50 even while greyed. Whether it
        // applies is read from the gold bonus.
        ShowBonus(*monthlyEventObj, *monthlyEventRate, BMResource::GetMonthlyRelicBuffRatio() * 100, gold.monthly > 0);
        ShowBonus(*skinGoldBuffObj, *skinGoldBuffRate, InPercent(gold.skin), gold.skin > 0);
        ShowBonus(*skinLvMetBuffObj, *skinLvMetBuffRate, InPercent(material.skin), material.skin > 0);

        ShowYield(ResourceType::Gold, ResourceType::TimeRewardGold, gold, *TimeRewardGold, *goldOptionMinText);
        ShowYield(ResourceType::LvUpMet, ResourceType::TimeRewardLvUpMet, material, *TimeRewardLvMaterial, *LvMaterialMinText);
        // Experience is passed an empty bonus, as no guild, monthly or skin bonus is looked up for
        // it.
        ShowYield(ResourceType::CharEXP, ResourceType::TimeRewardCharEXP, {}, *TimeRewardLvExp, *LvExpMinText);
        // Boxes are not estimated, so this number moves only when the booked amount does.
        const std::int32_t boxes = BMUserInfo::GetResourceIntValueType1All(ResourceType::TimeRewardRandomBox);
        TimeRewardRandomBox->SetText(BromExtentions::ValueToString(boxes));
    }

    void ShowYield(ResourceType type, ResourceType booked, const BMContents::IdleBonus& bonus, Label& total, BCTMPro& perMinute)
    {
        std::int64_t counted = 0, lastRowsAmount = 0;
        for (const auto& row : scriptReward)
            if (row->resource_type1 == ToInt(type)) {
                // A row pays val_1 per step, and rows of the same type add up: 20 per step over 30
                // steps makes 600. Saturating arithmetic stops at the limit where a plain product
                // could overflow.
                counted = SaturatingAdd(counted, SaturatingMultiply(row->val_1, steps));
                lastRowsAmount = row->val_1;
            }
        // The bonus raises only the part counted here, and the booked amount is added as it is.
        // With 600 counted, no bonus and 1000 booked, the label shows 1600.
        total.SetText(BromExtentions::ValueToString(SaturatingAdd(bonus.Raised(counted), BMUserInfo::GetResourceValue(booked))));
        // Turns the amount per step into one per minute: steps of 10 seconds give a factor of 6.
        // The lower bound of 1 prevents a division by zero.
        perMinute.SetText(bonus.Raised(lastRowsAmount, SecondsPerMinute / std::max(DUNGEON_AUTO_PLAY_REWARD_TIME, 1)));
    }

    void ShowBonusPanel()
    {
        // A second press starts the time anew. Without the kill, the fade of the first press would
        // hide the panel too early.
        bonusFade.Kill();
        optionObj->SetAlpha(1);
        bonusFade = Tweens::Fade(optionObj, 0, BonusPanelFade).SetDelay(BonusPanelSeconds);
    }

    // Collecting: the server first books the last seconds, then pays.

    void Collect()
    {
        // Needs a record, no collection under way and more than 5 seconds since the last payment;
        // a press at exactly 5 seconds is still ignored.
        if (!time || bRewardBtn || (BMUserInfo::GetTime() - time->LastRewardDate).ExactSeconds() <= SecondsBetweenCollects)
            return;
        // The answer to this request also reaches the subscription in Listen, so the estimate is
        // replaced by the new booking. The button stays locked only if Send returns true; a
        // failure of either request ends in GiveUp, which unlocks it.
        bRewardBtn = collecting.Send(this, [&] { GameServer::DungeonSceneJoinReq(); }, [this] { Claim(); }, [this] { GiveUp(); });
    }

    void Claim()
    {
        const auto paid = [this](const ChangeMap& gains) { Celebrate(gains); };
        collecting.Send(
            this, [&] { GameServer::GetDungeonAutoPlayRewardReq(); }, GameServer::OnDungeonAutoPlayRewardMainAsObservable(), paid,
            [this] { GiveUp(); });
    }

    void GiveUp() { bRewardBtn = false; }

    void Celebrate(const ChangeMap& gains)
    {
        // Subscribed before the effect starts, so its end cannot be missed. First drops the
        // handler after one run, as each collection adds its own; without it, old rewards would be
        // shown again. The end of the material effect is not waited for.
        goldEffect->callback().First().Subscribe(this,
                                                 [this, rewards = BromExtentions::RewardDisplayDungeonTimeRewardList(gains)] {
                                                     // Counting restarts from the player state's record
                                                     // once the coins have landed, and only then is the
                                                     // lock released. A payment without displayable
                                                     // rewards opens no popup.
                                                     CountFrom(BMUserInfo::State().UserDungoenAutoPlayInfo);
                                                     bRewardBtn = false;
                                                     if (!rewards.empty())
                                                         BMPopupBox::ShowPopupboxReward(rewards);
                                                 });
        goldEffect->ShowEffect();
        materialEffect->ShowEffect();
    }

    // Fast rewards

    // The day's count is not known before the first refresh.
    void ShowFastRewards(bool withCount)
    {
        if (SpeedAcquireTime) {
            SpeedAcquireTime->Object()->Show(withCount);
            SpeedAcquireTime->SetText(FastRewardsTaken(), BMContents::GetFastRewardMaxTime());
        }
        ShowPart(freeReward, withCount && IsNextFastRewardFree());
        // The grey does not disable the button: a press still reaches OfferFastReward, which
        // answers with a toast. A null material takes the grey away again.
        if (btnSpeedAcquireReward && btnSpeedAcquireReward->Target())
            btnSpeedAcquireReward->Target()->SetMaterial(AreFastRewardsUsedUp() ? BRLocalData::grayScale() : nullptr);
    }

    static void OfferFastReward()
    {
        if (AreFastRewardsUsedUp())
            BMPopupBox::ShowToast(BMString::GetString(AllUsedText));
        else if (BMContents::GetFastRewardTime(FastRewardsTaken() + 1))
            BMPopupBox::ShowPopupBox("PopupboxSpeedAcquired"_popup);
    }

    Ref<BRDungeonAutoPlayInfo> time; // the player state's own record; none before the first refresh
    // What one step pays in the record's dungeon, one resource per row; replaced with each new
    // record.
    std::vector<Ref<const BRDungeonRewardTimeData>> scriptReward;
    std::int64_t steps = 0;  // counted here since the server's last booking
    bool bRewardBtn = false; // from the press until the coins have flown
    RequestGuard collecting;
    // Kept so that the next press can end a fade that is still waiting or running.
    Tween bonusFade;
};
COMPONENT(DungeonListTimeReward)
