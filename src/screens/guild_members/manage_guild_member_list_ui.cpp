#include "base/record_lists.h"
#include "base/records/guild/br_guild.h"
#include "content/texts/bm_string.h"
#include "data/player/player_state.h"
#include "data/rules/guild/guild.h"
#include "engine/draw/text/markup.h"
#include "engine/ui/controls/dropdown.h"
#include "framework/popup_args/yes_no.h"
#include "framework/popups/message_popups.h"
#include "net/game_server/guild.h"
#include "net/game_server/guild_members.h"
#include "net/protocol/game/guild_members.h"
#include "net/session/request_guard.h"
#include "screens/guild_members/guild_member_rows.h"
#include "widgets/social/chat_lines.h"

namespace {

using enum BRGuildMember::EMEMBER_STATE;

enum class ORDER_TYPE { STATE, RANK, CONTRIBUTION, LASTLOGIN };
constexpr std::int32_t OrderTexts[] = {2282, 2281, 2283, 2284};

constexpr std::int32_t HandOverQuestion = 9715;
constexpr std::int32_t AppointQuestion = 9717;
constexpr std::int32_t DismissQuestion = 9719;
constexpr std::int32_t ExpelQuestion = 9721;

// The highest first; among equals the master, then his deputies.
std::vector<Ref<BRGuildMember>> MembersBy(ORDER_TYPE order)
{
    auto members = Filtered(BMUserInfo::State().GuildInfo->vecMember, [](const BRGuildMember& member) {
        return member.MemberState >= ToInt(GUILD_MASTER) && member.MemberState <= ToInt(GUILD_MEMBER);
    });
    SortBy(members, [order](const auto& member) {
        std::int64_t worth = 0;
        switch (order) {
        case ORDER_TYPE::STATE: break;
        case ORDER_TYPE::RANK: worth = member->UserRank; break;
        case ORDER_TYPE::CONTRIBUTION: worth = member->Contribution; break;
        case ORDER_TYPE::LASTLOGIN: worth = member->tmLastLogIn.Ticks(); break;
        }
        return std::pair(-worth, member->MemberState);
    });
    return members;
}

} // namespace

// The members, in an order that the player chooses. The master also raises them, lowers them and shows them the door.
class ManageGuildMemberListUI : public Component {
public:
    Link<Dropdown> dropDown;
    Link<BCTMPro> guildMemberText;
    Link<GuildMemberScrollView> scrollView;
    Link<SceneObject> manageObj; // among the rows, below the chosen one
    Link<Button> changeGuildMasterBtn, selectSubMasterBtn, unselectSubMasterBtn, rejectMemberBtn;
    FIELDS_OF(Component, dropDown, guildMemberText, scrollView, manageObj, changeGuildMasterBtn, selectSubMasterBtn,
              unselectSubMasterBtn, rejectMemberBtn)

    Reactive<ORDER_TYPE> orderType;
    Reactive<Ref<BRGuildMember>> selectMember;

protected:
    void Start() override
    {
        WireActions();
        selectMember.Subscribe(this, [this] { ShowActions(); });
        scrollView->OnItemSelect().Subscribe(this, [this](const auto& row) { Select(row); });

        std::vector<std::string> options;
        for (const std::int32_t text : OrderTexts)
            options.push_back(BMString::GetString(text));
        dropDown->SetOptions(options);
        dropDown->OnChoice().Subscribe(this, [this](std::int32_t chosen) {
            scrollView->ScrollToStart();
            orderType.Set(static_cast<ORDER_TYPE>(chosen));
        });

        // News from others waits while the master has somebody in hand, unless that one has left.
        const auto news = GameServer::OnGetGuildInfoAck()
                              .Merge(GameServer::OnGuildInfoUpdateNot().Where([this] { return IsOutdated(); }))
                              .Where([this] { return !selectMember.Value() || HasLeft(*selectMember.Value()); });
        Object()
            ->OnShown()
            .Merge(GameServer::OnChangeGuildMemberStateAck().Merge(news).AsSignal())
            .Merge(orderType.Skip(1).AsSignal())
            .Subscribe(this, [this] { Redraw(); });
    }

private:
    void WireActions()
    {
        struct Action {
            Link<Button> button;
            std::int32_t question;
            BRGuildMember::EMEMBER_STATE state;
        };
        for (const auto& [button, question, state] : {Action{changeGuildMasterBtn, HandOverQuestion, GUILD_MASTER},
                                                      {selectSubMasterBtn, AppointQuestion, GUILD_SUBMASTER},
                                                      {unselectSubMasterBtn, DismissQuestion, GUILD_MEMBER},
                                                      {rejectMemberBtn, ExpelQuestion, GUILD_LEAVE}})
            button->OnPress().Subscribe(this, [this, question, state] {
                if (const auto member = selectMember.Value(); member && !change.IsBusy())
                    BMPopupBox::ShowQuestion(BMString::GetString(question, Markup::Escape(ChatLines::Name(member->NickName))),
                                             this,
                                             [this, state, id = member->AccountID] {
                                                 change.Send([&] { GameServer::ChangeGuildMemberStateReq(id, ToInt(state)); });
                                             })
                        ->isYesALoss = state == GUILD_LEAVE || state == GUILD_MASTER;
            });
    }

    void Select(const Link<GuildMemberScrollViewItem>& row)
    {
        if (row->info == selectMember.Value()) {
            selectMember.Set(nullptr);
            return;
        }
        const int place = row->Object()->SiblingIndex();
        manageObj->SetSiblingIndex(place < manageObj->SiblingIndex() ? place + 1 : place);
        selectMember.Set(row->info);
    }

    void ShowActions()
    {
        const auto& own = BMUserInfo::State().GuildMember;
        const auto member = selectMember.Value();
        manageObj->Show(member && own->IsGuildMaster() && member->AccountID != own->AccountID);
        if (!member)
            return;
        selectSubMasterBtn->Object()->Show(member->MemberState == ToInt(GUILD_MEMBER));
        unselectSubMasterBtn->Object()->Show(member->MemberState == ToInt(GUILD_SUBMASTER));
        if (manageObj->IsOn())
            BringActionsIntoSight();
    }

    // They open below the row, which may be the last that is seen.
    void BringActionsIntoSight()
    {
        const auto area = scrollView->scrollRect;
        const auto& view = area->Object()->transform;
        const float hidden = view.LocalRect().y - view.ToLocal(manageObj->transform.WorldCorners()[0]).y;
        if (hidden > 0)
            area->SetContentPosition(area->ContentPosition() + Vec2{0, hidden});
    }

    static bool HasLeft(const BRGuildMember& member)
    {
        return !FindBy(BMUserInfo::State().GuildInfo->vecMember, &BRGuildMember::AccountID, member.AccountID);
    }

    // Somebody has left, or has another office.
    bool IsOutdated() const
    {
        return std::ranges::any_of(scrollView->item, [](const auto& row) {
            const auto now = FindBy(BMUserInfo::State().GuildInfo->vecMember, &BRGuildMember::AccountID, row->info->AccountID);
            return !now || now->MemberState != row->info->MemberState;
        });
    }

    void Redraw()
    {
        const auto& guild = *BMUserInfo::State().GuildInfo;
        guildMemberText->SetText(guild.MemberCount, BMGuild::GetGuildMemberCount(guild.Contribution));
        scrollView->SetItemList(MembersBy(orderType.Value()));
        selectMember.Set(nullptr);
    }

    AimedGuard change;
};
COMPONENT(ManageGuildMemberListUI)
