#include "base/enums/modes/season_type.h"
#include "base/enums/scene_type.h"
#include "base/records/account/br_season_value.h"
#include "base/records/guild/br_guild.h"
#include "base/records/guild/br_guild_member.h"
#include "base/records/guild/br_guild_wars_match.h"
#include "content/rows/guild_rows.h"
#include "content/texts/bm_string.h"
#include "data/player/battles/guild_battles.h"
#include "data/player/player_state.h"
#include "data/player/possessions/parties.h"
#include "data/player/seasons.h"
#include "data/player/server_time.h"
#include "data/rules/guild/guild_buffs.h"
#include "engine/ui/controls/button.h"
#include "framework/popup_args/confirm.h"
#include "framework/popup_args/guild_wars.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/error_popups.h"
#include "framework/popups/message_popups.h"
#include "framework/scenes/bm_scene.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/guild_wars.h"
#include "net/protocol/game/guild_wars.h"
#include "net/session/br_net_game_server.h"
#include "net/session/request_guard.h"
#include "screens/guild_wars/guild_wars_buff_icon.h"
#include "widgets/guild/guild_drawn.h"
#include "widgets/guild/guild_mark.h"

namespace {

using Phase = GuildWarsSeasonType;

constexpr std::int32_t NoDefenceText = 33170;

const BRGuild& Guild()
{
    return *BMUserInfo::State().GuildInfo;
}

std::vector<std::int32_t> WarBuffs()
{
    return Guild().GuildWarsMatch ? Guild().GuildWarsMatch->vecBuffInfo : std::vector<std::int32_t>();
}

void OpenDefenceTeams()
{
    BMScene::LoadScene(SceneType::EGuildWarsDefenseTeamSetting);
}

} // namespace

// The guild's tab for its wars while it is in none: the phase, its application, its buffs and the records.
class GuildWarsApplicationUI : public Component {
public:
    Link<Button> applyBtn, applyCancelBtn, defenseTeamBtn, rankBtn, buffSelectBtn, buffCheckBtn;
    Link<BCTMPro> joinCountText; // optional
    Link<BCTMPro> timerText;
    Link<Image> guildMarkImage, guildMarkColorIndexImage;
    std::vector<Link<SceneObject>> applyObjList, waitObjList, ingObjList; // shown in these phases only
    Link<SceneObject> muster, entered; // what the days of application mean to a guild, and to one that has applied
    Link<SceneObject> buffObj, buffListObj;
    FIELDS_OF(Component, applyBtn, applyCancelBtn, defenseTeamBtn, rankBtn, buffSelectBtn, buffCheckBtn, joinCountText, timerText,
              guildMarkImage, guildMarkColorIndexImage, applyObjList, waitObjList, ingObjList, muster, entered, buffObj,
              buffListObj)

    void Init()
    {
        const auto phase = BMUserInfo::GetGuildWarsSeasonStatus();
        const bool hasApplied = BMUserInfo::IsGuildWarsApplied();
        ShowGuildMark(Guild(), guildMarkImage, guildMarkColorIndexImage);
        applyBtn->Object()->Show(phase == Phase::Apply && !hasApplied);
        applyCancelBtn->Object()->Show(phase == Phase::Apply && hasApplied);
        buffObj->Show(phase == Phase::Apply && hasApplied);
        muster->Show(phase == Phase::Apply && !hasApplied);
        entered->Show(phase == Phase::Apply && hasApplied);
        defenseTeamBtn->Object()->Show(phase == Phase::Apply);
        ShowParts(applyObjList, phase == Phase::Apply);
        ShowParts(waitObjList, phase == Phase::Wait);
        ShowParts(ingObjList, phase == Phase::War || phase == Phase::Search);
        if (joinCountText)
            joinCountText->SetText(phase == Phase::Wait ? 0 : Guild().GuildWarsJoinCount, Guild().MemberCount);
        SetTimer(phase);
        UpdateGuildBuffs();
    }

    void SetTimer(GuildWarsSeasonType phase)
    {
        const auto season = BMUserInfo::GetBRSeasonValue(SeasonType::GuildWars);
        const DateTime end = !season ? BMUserInfo::GetTime() : phase == Phase::Wait ? season->tmStartDate : season->tmEndDate;
        timer = Run(CountDown(end));
    }

    void UpdateGuildBuffs() { buffIcons = Run(ShowGuildWarsBuffs(buffListObj, WarBuffs())); }

protected:
    void Start() override
    {
        WireButtons();
        KeepGuildDrawn(this, [this] { Init(); }, GameServer::OnGuildWarsCancelAck(), GameServer::OnChangeGuildWarsBuffAck());
        GameServer::OnGuildWarsApplicationAck().Subscribe(this, [this] {
            Init();
            ChooseFirstBuffs();
        });
        FollowLatePresses();
        // Applications open at an hour of their own, of which no reply tells. What follows them only the server knows.
        Watch([] { return BMUserInfo::GetGuildWarsSeasonStatus(); })
            .Skip(1)
            .Where([](Phase phase) { return phase == Phase::Apply; })
            .Subscribe(this, [this] { Init(); });

        const bool hasDefence = !BMUserInfo::CheckEmptyParty(PartyType::GuildWarsDefense1) &&
                                !BMUserInfo::CheckEmptyParty(PartyType::GuildWarsDefense2);
        if (BMUserInfo::GetGuildWarsSeasonStatus() == Phase::Apply && !hasDefence)
            BMPopupBox::ShowMessage(BMString::GetString(NoDefenceText))->subjectConfirm.Subscribe(this, OpenDefenceTeams);
    }

private:
    // The days of application may have ended while the tab was open. Who is refused for that sees what goes on now.
    void FollowLatePresses()
    {
        auto& session = BRNetGameServer::Instance();
        session.OnRequestFailed().Subscribe(this, [](const FailedRequest& failed) {
            namespace Requests = GameServerC2S::Common;
            if (failed.error && (failed.requestID == Requests::Rmi_GuildWarsApplicationReq ||
                                 failed.requestID == Requests::Rmi_GuildWarsCancelReq))
                GameServer::CheckGuildWarsInfoReq();
        });
        GameServer::OnCheckGuildWarsInfoAck().Subscribe(this, [this](std::int32_t error) {
            if (error == 0)
                Init();
        });
    }

    void WireButtons()
    {
        applyBtn->OnPress().Subscribe(this, [this] {
            if (IsMaster(BMError::Error_GuildWarsNotGuildMaster))
                request.Send([&] { GameServer::GuildWarsApplicationReq(); });
        });
        applyCancelBtn->OnPress().Subscribe(this, [this] {
            if (IsMaster(BMError::Error_GuildWarsNotGuildMaster))
                request.Send([&] { GameServer::GuildWarsCancelReq(); });
        });
        defenseTeamBtn->OnPress().Subscribe(this, OpenDefenceTeams);
        rankBtn->OnPress().Subscribe(this, [this] { records.Send([&] { GameServer::GetGuildWarsTotalRankInfoReq(); }); });
        buffSelectBtn->OnPress().Subscribe(this, [] {
            if (!IsMaster(BMError::Error_GuildWarsCanNotSelectBuff))
                return;
            const auto choice = Ref<PBGuildWarsBuffSelect>::Make();
            choice->buffs = WarBuffs();
            BMPopupBox::ShowPopupBox(choice);
        });
        buffCheckBtn->OnPress().Subscribe(this, [] {
            const auto info = Ref<PBGuildWarsBuffInfo>::Make();
            info->buffs = WarBuffs();
            BMPopupBox::ShowPopupBox(info);
        });
    }

    // Tells everyone else why not.
    static bool IsMaster(BMError refusal)
    {
        const bool isMaster = BMUserInfo::State().GuildMember->IsGuildMaster();
        if (!isMaster)
            BMPopupBox::ShowClientError(refusal);
        return isMaster;
    }

    // A guild that has chosen none goes to war with the first two.
    static void ChooseFirstBuffs()
    {
        if (WarBuffs().size() == BMGuild::WarBuffsOfGuild)
            return;
        std::vector<std::int32_t> buffs;
        for (const auto& buff : BMGuild::GetGuildWarsBuffList())
            buffs.push_back(buff->BuffID);
        if (buffs.size() < BMGuild::WarBuffsOfGuild)
            return;
        std::ranges::sort(buffs);
        buffs.resize(BMGuild::WarBuffsOfGuild);
        GameServer::ChangeGuildWarsBuffReq(buffs);
    }

    Sequence CountDown(DateTime end)
    {
        while (true) {
            const TimeSpan left = std::max(end - BMUserInfo::GetTime(), TimeSpan());
            timerText->SetText(left.Days(), left.Hours(), left.Minutes());
            co_await Seconds(1);
        }
    }

    RunSlot timer, buffIcons;
    AimedGuard request;
    RequestGuard records;
};
COMPONENT(GuildWarsApplicationUI)

// The tab itself, which the guild's scene shows when the server has told of the guild's wars.
class GuildWarsUI : public Component {
public:
    Link<GuildWarsApplicationUI> applicationUI;
    FIELDS_OF(Component, applicationUI)

protected:
    void Shown() override { applicationUI->Init(); }
};
COMPONENT(GuildWarsUI)
