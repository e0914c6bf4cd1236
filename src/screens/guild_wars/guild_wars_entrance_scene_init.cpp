/*
 * Runs the battlefield screen of a guild war. The scene's Start fills the entrance panel, begins a
 * once-a-second watch on the season's end and subscribes to the server's check replies. A
 * successful reply either fills the panel again or, when the guild is no longer matched, ends the
 * visit. The panel reads its contents from the player state, so a refresh is simply another Init.
 * Both ways of ending meet in one message, which is shown once and leads to the menu when
 * confirmed.
 */
#include "base/enums/modes/season_type.h"
#include "base/enums/scene_type.h"
#include "base/records/account/br_season_value.h"
#include "base/records/guild/br_guild.h"
#include "base/records/guild/br_guild_wars_match.h"
#include "base/records/guild/br_guild_wars_play.h"
#include "content/texts/bm_string.h"
#include "data/player/battles/guild_battles.h"
#include "data/player/modes/guild_wars_info.h"
#include "data/player/player_state.h"
#include "data/player/seasons.h"
#include "data/player/server_time.h"
#include "data/rules/guild/guild_wars.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/scroll_area.h"
#include "engine/ui/controls/slider.h"
#include "engine/ui/tweens.h"
#include "framework/element_holders.h"
#include "framework/popup_args/confirm.h"
#include "framework/popup_args/guild_wars.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/message_popups.h"
#include "framework/scenes/base_scene.h"
#include "framework/scenes/bm_scene.h"
#include "framework/scenes/kept_drawn.h"
#include "net/game_server/guild_wars.h"
#include "net/protocol/game/guild_wars.h"
#include "screens/guild_wars/guild_profile_ui.h"
#include "screens/guild_wars/guild_wars_buff_icon.h"
#include "screens/guild_wars/guild_wars_match_user_profile.h"
#include "screens/guild_wars/guild_wars_pve_point_ui.h"
#include "widgets/timers/timer_ui.h"

namespace {

constexpr std::int32_t WarIsOverText = 33188;
constexpr double ZoomSeconds = 0.2;

// A guild without a match record is treated as having a default-made one, so callers can
// dereference the result without a null check. The fresh record is not put back into the guild.
Ref<BRGuildWarsMatch> TallyOf(const BRGuildBase& guild)
{
    return guild.GuildWarsMatch ? guild.GuildWarsMatch : Ref<BRGuildWarsMatch>::Make();
}

} // namespace

// One of the two guilds, with its score.
class GuildWarsGuildInfoUI : public Component {
public:
    Link<GuildProfileUI> profileUI;
    Link<BCTMPro> guildWarsPointText;
    bool enablePvePointAdd = true; // the boss's stars count too
    FIELDS_OF(Component, profileUI, guildWarsPointText, enablePvePointAdd)

    void Init(const BRGuildBase& guild)
    {
        profileUI->Init(guild);
        const auto tally = TallyOf(guild);
        // A negative PvP total counts as 0 before the boss's stars are added, so a total of -1
        // with 2 stars shows 2, not 1.
        const std::int32_t stars = enablePvePointAdd ? BMContents::GetGuildWarsPveGetStarPoint(*tally) : 0;
        guildWarsPointText->SetText(std::max(tally->PvpTotalPoint, 0) + stars);
    }
};
COMPONENT(GuildWarsGuildInfoUI)

// The battlefield with the members of both guilds, the boss, and what the player can still do.
class GuildWarsEntranceUI : public Component {
public:
    Link<GuildWarsGuildInfoUI> team1UI, team2UI;
    Link<Button> vsBtn;
    Link<TimerUI> remainTime;
    Link<SceneObject> startsInObj; // until the first battles may begin
    Link<TimerUI> startsIn;
    Link<GuildWarsPvePointUI> pvePointUI;
    Link<Button> pvePointUIBtn;
    Link<GuildWarsMatchUsersUI> matchUsersUI;
    Link<ScrollArea> scrollRect;
    Link<Pair2SceneObjectUI> pvpCountObj, pveCountObj; // a picture, and the battles that are left
    Link<Slider> slider;                               // optional: zooms the battlefield
    Link<Button> buffBtn;
    Link<SceneObject> buffListObj;
    FIELDS_OF(Component, team1UI, team2UI, vsBtn, remainTime, startsInObj, startsIn, pvePointUI, pvePointUIBtn, matchUsersUI,
              scrollRect, pvpCountObj, pveCountObj, slider, buffBtn, buffListObj)

    void Init()
    {
        // This runs again after a successful check reply, so it holds only work that can be
        // repeated. Subscriptions belong in Start, or each refresh would add another handler.
        team1UI->Init(*BMUserInfo::State().GuildInfo);
        team2UI->Init(*BMUserInfo::State().guildWars->matchGuild);
        matchUsersUI->Init();
        UpdatePveInfo();
        ShowBattlesLeft();
    }

    void UpdatePveInfo() { pvePointUI->Init(*TallyOf(*BMUserInfo::State().GuildInfo)); }

protected:
    void Start() override
    {
        // Without a season record neither countdown begins, and the timers stay as the layout has
        // them.
        if (const auto season = BMUserInfo::GetBRSeasonValue(SeasonType::GuildWars)) {
            remainTime->SetTime(season->tmEndDate);
            Run(CountDownToStart(season->tmStartDate));
        }
        WireBattlefield();

        // The boss uses the same request guard as the member cards, so its question and theirs are
        // held to one at a time.
        pvePointUIBtn->OnPress().Subscribe(this, [this] { matchUsersUI->Ask([&] { GameServer::GetGuildWarsRankInfoReq(); }); });
        GameServer::OnGetGuildWarsRankInfoAck().Subscribe(this, [this] { UpdatePveInfo(); });

        // The list is copied out of the record first, because TallyOf may return a fresh record
        // that nothing else holds after this statement. The press handler and the icon sequence
        // both work from this copy.
        const auto buffs = TallyOf(*BMUserInfo::State().GuildInfo)->vecBuffInfo;
        buffBtn->OnPress().Subscribe(this, [buffs] {
            const auto info = Ref<PBGuildWarsBuffInfo>::Make();
            info->buffs = buffs;
            BMPopupBox::ShowPopupBox(info);
        });
        Run(ShowGuildWarsBuffs(buffListObj, buffs));
    }

private:
    // Looks at the clock once a second without holding up Start. The comparison includes the start
    // itself, so the note is still up at that very moment and goes at the next look. If the start
    // has already passed, the loop is skipped and the note is hidden at once.
    Sequence CountDownToStart(DateTime start)
    {
        startsIn->SetTime(start);
        while (BMUserInfo::GetTime() <= start) {
            startsInObj->Show(true);
            co_await Seconds(1);
        }
        startsInObj->Show(false);
    }

    void ShowBattlesLeft()
    {
        // The layout has to provide an Image on obj1 and a BCTMPro on obj2, as both are used
        // without a check.
        const auto show = [](Pair2SceneObjectUI& count, std::int32_t most, std::int32_t played) {
            // A negative count of played battles is taken as 0, and the clamp keeps the rest from
            // falling below 0. With 3 allowed, 5 played gives -2 and shows 0, while -1 played
            // leaves all 3.
            const std::int32_t left = std::clamp(most - std::max(played, 0), 0, most);
            count.obj1->Get<Image>()->SetColor(left > 0 ? Color::White() : Color::Named("disabled"));
            count.obj2->Get<BCTMPro>()->SetText(left);
        };
        const BRGuildWarsPlay& plays = *BMUserInfo::State().guildWarsPlay;
        show(*pvpCountObj, BRGuildWarsPlay::MostPvpPlays, plays.PvpPlayCount);
        show(*pveCountObj, BRGuildWarsPlay::MostPvePlays, plays.PvePlayCount);
    }

    void WireBattlefield()
    {
        vsBtn->OnPress().Subscribe(this, [this] { scrollRect->SetContentPosition({}); });
        // The first value to arrive is dropped, so zooming begins with the second one.
        if (slider)
            slider->OnValue().Skip(1).Subscribe(this, [this](float size) {
                // A moving slider can send values faster than a zoom of 0.2 seconds ends. Without
                // stopping the running tween, several would pull the same scale towards different
                // sizes.
                Tween::KillAllOn(scrollRect->content.Get());
                Tweens::Scale(scrollRect->content, size, ZoomSeconds);
            });
    }
};
COMPONENT(GuildWarsEntranceUI)

// The guild's war, from the finding of an opponent to the end of its season.
class GuildWarsEntranceSceneInit : public BaseScene {
public:
    Link<Button> BackSceneBtn;
    Link<GuildWarsEntranceUI> entranceUI;
    bool checkSeasonEndTime = true;
    FIELDS_OF(BaseScene, BackSceneBtn, entranceUI, checkSeasonEndTime)

protected:
    void Start() override
    {
        BackSceneBtn->OnPress().Subscribe(this, [] { BMScene::PreScene(); });
        SetBackPressKey();
        entranceUI->Init();
        // The end date is handed over by value, so the watch keeps to the date read here even if
        // the season record is replaced later.
        if (checkSeasonEndTime && BMUserInfo::GetGuildWarsSeasonStatus() == GuildWarsSeasonType::War)
            Run(WatchSeason(BMUserInfo::GetBRSeasonValue(SeasonType::GuildWars)->tmEndDate));
        FollowWar();
    }

private:
    // A login tells of the player, but not of the war, which may have gone on for a night.
    void FollowWar()
    {
        OnNewRecords().Subscribe(this, [] { GameServer::CheckGuildWarsInfoReq(); });
        // A reply with an error leaves the screen as it is. Otherwise the matched state is read
        // from the store, which must have taken in the reply before this handler runs.
        GameServer::OnCheckGuildWarsInfoAck().Subscribe(this, [this](std::int32_t error) {
            if (error == 0)
                BMUserInfo::State().guildWars->IsMatched() ? entranceUI->Init() : TellOfEnd();
        });
    }

    // The end itself still belongs to the season, so the message comes at the first look after it,
    // about a second late at most in normal running.
    Sequence WatchSeason(DateTime end)
    {
        while (BMUserInfo::GetTime() <= end)
            co_await Seconds(1);
        TellOfEnd();
    }

    void TellOfEnd()
    {
        // The exchange sets the flag and returns its old value in one step. The season watch and
        // an unmatched reply can both arrive here, but only the first of them shows the message.
        if (!std::exchange(isOver, true))
            BMPopupBox::ShowMessage(BMString::GetString(WarIsOverText))->subjectConfirm.Subscribe(this, [] {
                BMScene::LoadScene(SceneType::EMenu);
            });
    }

    bool isOver = false; // and the player has been told
};
COMPONENT(GuildWarsEntranceSceneInit)
