#include "base/colors.h"
#include "base/records/guild/br_guild.h"
#include "base/records/guild/br_guild_raid.h"
#include "content/tables/constants.h"
#include "data/player/player_state.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "engine/ui/controls/button.h"
#include "framework/popup_args/guild_raid.h"
#include "framework/popups/popup_box_base.h"
#include "framework/text/bctm_pro.h"
#include "net/protocol/game/guild_raid.h"
#include "widgets/guild/guild_drawn.h"

// Asks whether the guild is to open a raid's stage, or to open it again. The server judges who may.
template<class Arg> class GuildRaidOpenPopup : public PopupBoxBase {
public:
    Link<BCTMPro> descText, ticketCount;
    Link<Button> openBtn, closeBtn;
    FIELDS_OF(PopupBoxBase, descText, ticketCount, openBtn, closeBtn)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<Arg>(boxArg); }

protected:
    virtual void Send(std::int32_t dungeonID) = 0;

    void Start() override
    {
        descText->SetText(BMContents::DungeonName(arg->openGuildDungeonInfo));
        KeepGuildDrawn(this, [this] { Draw(); });
        CloseOnPress(closeBtn);
        AnswerOnPress(openBtn, [this] { Send(arg->openGuildDungeonInfo->DungeonID()); });
    }

    virtual void Draw()
    {
        const auto& raids = BMUserInfo::State().GuildInfo->vecRaid;
        const std::int32_t left = BMResource::GetGuildRaidMaxTicketCount() - (raids.empty() ? 0 : raids.front()->SeasonOpenCount);
        ticketCount->SetText(OpeningsNeeded, left);
        ticketCount->SetColor(left < OpeningsNeeded ? BromExtentions::red_br : BromExtentions::white);
    }

    Ref<Arg> arg;

private:
    static constexpr std::int32_t OpeningsNeeded = 1;
};

class PopupboxGuildRaidStageOpen : public GuildRaidOpenPopup<PBGuildRaidStageOpen> {
public:
    Link<BCTMPro> cost;
    FIELDS_OF(GuildRaidOpenPopup, cost)

protected:
    void Draw() override
    {
        GuildRaidOpenPopup::Draw();
        const std::int32_t price = arg->openGuildDungeonInfo->guildOpenCost;
        const std::int64_t funds = BMUserInfo::State().GuildInfo->Donation;
        cost->SetText(price, funds);
        cost->SetColor(funds < price ? BromExtentions::red_br : BromExtentions::white);
    }

    void Send(std::int32_t dungeonID) override { GameServer::OpenGuildRaidReq(dungeonID); }
};
COMPONENT(PopupboxGuildRaidStageOpen)

class PopupboxGuildRaidStageReOpen : public GuildRaidOpenPopup<PBGuildRaidStageReOpen> {
public:
    FIELDS_OF(GuildRaidOpenPopup)

protected:
    void Send(std::int32_t dungeonID) override { GameServer::ReopenGuildRaidReq(dungeonID); }
};
COMPONENT(PopupboxGuildRaidStageReOpen)
