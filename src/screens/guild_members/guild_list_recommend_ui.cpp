/*
 * Lists recommended or searched guilds and lets the player join, apply or withdraw.
 * Recommendations and search results both land in the same list of the player state, so one
 * handler draws either answer. Each row compares its guild with the player's own member record to
 * choose between the joining button and the cancelling one with its timer. Rows share one guard
 * for these requests, because an application concerns the player and not a single row.
 */
#include "base/colors.h"
#include "base/enums/modes/join_type.h"
#include "base/records/guild/br_guild_base.h"
#include "base/records/guild/br_guild_member.h"
#include "content/texts/bm_string.h"
#include "data/player/player_state.h"
#include "data/player/user_rank.h"
#include "engine/core/managed.h"
#include "engine/core/numbers.h"
#include "engine/core/text.h"
#include "engine/ui/controls/dropdown.h"
#include "engine/ui/controls/input_field.h"
#include "framework/lists/row_scroll_view.h"
#include "framework/scenes/kept_drawn.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/guild_members.h"
#include "net/protocol/game/guild_members.h"
#include "net/session/request_guard.h"
#include "widgets/guild/guild_list_scroll_view_base_item.h"
#include "widgets/timers/timer_ui.h"

namespace {

// The dropdown's position is cast straight to this type, so its order must match FindTypeTexts.
enum class EFIND_TYPE { NAME, UID };
constexpr std::int32_t FindTypeTexts[] = {1400, 1788};
constexpr double SecondsBetweenSearches = 3;
constexpr std::int32_t ApplicationHours = 24;

// A player has one application, and the next replaces it.
Managed<AimedGuard> application;

} // namespace

// A guild to join or to apply to. The one that the player has applied to counts down the day that his application lasts.
class GuildListRecommendScrollViewItem : public GuildListScrollViewBaseItem {
public:
    Link<TimerUI> timerUI;
    Link<Button> cancleBtn, successBtn;
    Link<Label> successText;
    FIELDS_OF(GuildListScrollViewBaseItem, timerUI, cancleBtn, successBtn, successText)

    Ref<BRGuildBase> info;

    void Init(const Ref<BRGuildBase>& guild)
    {
        info = guild;
        ShowGuild(*guild);
        // The comparison is strict: for a JoinRank of 30, a player of rank 29 sees red and one of
        // rank 30 doesn't. It colours the text but leaves the button alone.
        if (guild->JoinRank > BMUserInfo::GetUserRank())
            guildRequireLevelText->SetColor(BromExtentions::red_br);
        successText->SetText(BMString::GetString(IsOpen() ? "guildList.join"_text : "guildList.apply"_text));
        ShowApplication(*BMUserInfo::State().GuildMember);
    }

protected:
    void Start() override
    {
        // Both answers carry the player's own record, and every row listens. That way the row of a
        // former application goes back to its joining button when another guild takes its place.
        GameServer::OnJoinGuildAck().Merge(GameServer::OnRejectJoinGuildMemberAck()).Subscribe(this, [this](const auto& own) {
            ShowApplication(*own);
        });
        OnNewRecords().Subscribe(this, [this] { ShowApplication(*BMUserInfo::State().GuildMember); });
        successBtn->OnPress().Subscribe(this, [this] {
            // An open guild is joined at once; any other gets an application. The type is read at
            // the press, from the guild that the row then holds.
            application->Send(
                [&] { IsOpen() ? GameServer::DirectJoinGuildReq(info->UID) : GameServer::JoinGuildReq(info->UID); });
        });
        cancleBtn->OnPress().Subscribe(this, [] { application->Send([] { GameServer::RejectJoinGuildMemberReq(); }); });
    }

private:
    bool IsOpen() const { return info->JoinType == ToInt(JoinType::guildOpenTypeOpen); }

    // The member record names the guild applied to, so an equal UID marks the row. The two buttons
    // are never shown together, and the timer goes with the cancelling one.
    void ShowApplication(const BRGuildMember& own)
    {
        const bool hasApplied = info->UID == own.GuildUID;
        cancleBtn->Object()->Show(hasApplied);
        successBtn->Object()->Show(!hasApplied);
        timerUI->Object()->Show(hasApplied);
        if (hasApplied)
            timerUI->SetTime(own.tmLastLogIn.AddHours(ApplicationHours));
    }
};
COMPONENT(GuildListRecommendScrollViewItem)

class GuildListRecommendScrollView : public RowScrollView<GuildListRecommendScrollViewItem, Ref<BRGuildBase>> {};
COMPONENT(GuildListRecommendScrollView)

// Guilds that would suit the player, or that he has searched for.
class GuildListRecommendUI : public Component {
public:
    Link<InputField> findGuildNameInput, findGuildGuidInput;
    Link<Button> findBtn, resetBtn;
    Link<Dropdown> dropdown;
    Link<GuildListRecommendScrollView> scrollView;
    Link<SceneObject> nothingFoundObj;
    FIELDS_OF(Component, findGuildNameInput, findGuildGuidInput, findBtn, resetBtn, dropdown, scrollView, nothingFoundObj)

    Reactive<EFIND_TYPE> findType;

protected:
    void Start() override
    {
        std::vector<std::string> options;
        for (const std::int32_t text : FindTypeTexts)
            options.push_back(BMString::GetString(text));
        dropdown->SetOptions(options);
        dropdown->OnChoice().Subscribe(this, [this](std::int32_t chosen) { findType.Set(static_cast<EFIND_TYPE>(chosen)); });
        // Just the field that Search will read is on show.
        findType.Subscribe(this, [this](EFIND_TYPE type) {
            findGuildNameInput->Object()->Show(type == EFIND_TYPE::NAME);
            findGuildGuidInput->Object()->Show(type == EFIND_TYPE::UID);
        });

        // The first press goes through, and further ones within 3 seconds are dropped.
        findBtn->OnPress().ThrottleFirst(SecondsBetweenSearches).Subscribe(this, [this] { Search(); });
        // Submitting a field presses the button instead of calling Search, so it falls under the
        // same 3 seconds.
        for (const auto& input : {findGuildNameInput, findGuildGuidInput})
            input->OnSubmit().Subscribe(this, [this] { findBtn->Press(); });
        // Has a limit of its own: a search just made doesn't hold up a reset.
        resetBtn->OnPress().ThrottleFirst(SecondsBetweenSearches).Subscribe(this, [] { GameServer::RecomGuildReq(); });

        GameServer::OnRecomGuildAck().Merge(GameServer::OnFindGuildInfoAck()).Subscribe(this, [this] { ShowGuilds(); });
        // The guilds of an earlier answer fill the list until the new one arrives. ShowGuilds
        // isn't used here, as it would report an empty result before there is any.
        scrollView->SetItemList(BMUserInfo::State().FindGuild);
        GameServer::RecomGuildReq();
    }

private:
    void Search()
    {
        // The request takes both keys, and the unused one gets a filler: an empty name beside a
        // UID, or -1 beside a name. Text that isn't a number, such as "abc", is sent as UID 0.
        if (findType.Value() == EFIND_TYPE::UID)
            GameServer::FindGuildInfoReq(ParseInt64(ToPlainWidth(findGuildGuidInput->Text())).value_or(0), "");
        else
            GameServer::FindGuildInfoReq(-1, findGuildNameInput->Text());
    }

    // An empty result clears the list and shows the notice; the next one with guilds hides it
    // again.
    void ShowGuilds()
    {
        const auto& found = BMUserInfo::State().FindGuild;
        scrollView->SetItemList(found);
        nothingFoundObj->Show(found.empty());
    }
};
COMPONENT(GuildListRecommendUI)
