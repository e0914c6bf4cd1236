#include "base/colors.h"
#include "base/record_lists.h"
#include "base/records/guild/br_guild_member.h"
#include "base/records/guild/br_guild_raid.h"
#include "data/player/battles/guild_battles.h"
#include "data/player/player_state.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "data/rules/guild/guild_raid.h"
#include "data/rules/heroes/looks/sprites.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/label.h"
#include "engine/ui/graphics/particle_system.h"
#include "framework/text/bctm_pro.h"
#include "net/protocol/game/guild_raid.h"
#include "screens/guild_raid/raid_state.h"
#include "screens/guild_raid/select_guild_raid_info.h"

// A stage on the ladder of the chosen difficulty. A press asks for all about it. Template: "scenes/guild:RaidStage".
class GuildRaidStageUI : public Component {
public:
    ENUM_IN_CLASS(STATE,
        COMPLETE = 0, // cleared, and the reward collected
        CLEAR = 1,    // cleared, and the reward waits
        ING = 2,      // the guild fights here
        LOCK = 3) // still ahead

    Link<ParticleSystem> clearEffect, currentEffect;
    Link<SelectGuildRaidInfo> info;
    Link<Label> chapterName;
    Link<SceneObject> clearRewardImage;
    Link<Image> hpGauage;
    Link<BCTMPro> hpText;
    Link<Image> bossFace;
    Link<Label> stageName;
    std::array<Link<SceneObject>, 4> stateMark; // one for each STATE
    std::int32_t index = 1;                     // the stage that stands here
    FIELDS_OF(Component, clearEffect, currentEffect, info, chapterName, clearRewardImage, hpGauage, hpText, bossFace, stageName,
              stateMark, index)

    void Init(Ref<const DungeonData> stage);

protected:
    void Start() override
    {
        Object()->Get<Button>()->OnPress().Subscribe(this, [this] {
            if (guildDungeonInfo)
                info->Ask([this] { GameServer::GetGuildRaidInfoReq(guildDungeonInfo->DungeonID()); });
        });
        info->OnSelectGuildRaidArea().Subscribe(this, [this](GuildRaidDifficultyType difficulty) {
            Init(FindBy(BMContents::GetGuildDungeonInfo(difficulty), &DungeonData::Stage_index, index));
        });
    }

private:
    static STATE StateOf(const DungeonData& stage, const Ref<BRGuildRaid>& raid);
    static Color ColorOf(STATE state);

    Ref<const DungeonData> guildDungeonInfo;
};
COMPONENT(GuildRaidStageUI)

// A difficulty may have fewer stages than there are places.
void GuildRaidStageUI::Init(Ref<const DungeonData> stage)
{
    guildDungeonInfo = std::move(stage);
    Object()->Show(bool(guildDungeonInfo));
    if (!guildDungeonInfo)
        return;

    const auto raid = BMUserInfo::GetGuildRaidInfo(guildDungeonInfo->areaID);
    const STATE state = StateOf(*guildDungeonInfo, raid);
    chapterName->SetText(std::to_string(guildDungeonInfo->Stage_index));
    chapterName->SetColor(ColorOf(state));
    stageName->SetText(BMContents::DungeonName(guildDungeonInfo));
    BMUnit::SetUnitProfile(guildDungeonInfo->areaMonsterID, bossFace);
    for (std::int32_t mark = 0; const auto& object : stateMark)
        object->Show(mark++ == ToInt(state));

    clearRewardImage->Show(state == STATE::CLEAR);
    clearEffect->Object()->Show(state == STATE::CLEAR);
    hpGauage->Object()->Show(state == STATE::ING);
    hpText->Object()->Show(state == STATE::ING);
    hpGauage->SetFillAmount(GuildRaidState::HPShare(raid));
    hpText->SetText(BMUserInfo::GetGuildDungeonMonsterCurrentHPAll(raid), BMUserInfo::GetGuildDungeonMonsterTotalHP(raid));
    currentEffect->Object()->Show(state == STATE::ING && BMUserInfo::State().GuildMember->RaidTicketCount > 0);
}

GuildRaidStageUI::STATE GuildRaidStageUI::StateOf(const DungeonData& stage, const Ref<BRGuildRaid>& raid)
{
    const auto current = raid ? BMContents::GetDungeonData(raid->DungeonID) : nullptr;
    if (!current || stage.Stage_index > current->Stage_index)
        return STATE::LOCK;
    if (stage.Stage_index == current->Stage_index && raid->ClearFlag != GuildRaidState::Cleared)
        return raid->ClearFlag == GuildRaidState::Alive ? STATE::ING : STATE::LOCK;
    return GuildRaidState::HasRewardLeft(stage.DungeonID(), raid->Season) ? STATE::CLEAR : STATE::COMPLETE;
}

Color GuildRaidStageUI::ColorOf(STATE state)
{
    switch (state) {
    case STATE::COMPLETE: return BromExtentions::violet_br;
    case STATE::CLEAR: return BromExtentions::blue2_br;
    case STATE::ING: return BromExtentions::white;
    default: return BromExtentions::gray_br;
    }
}
