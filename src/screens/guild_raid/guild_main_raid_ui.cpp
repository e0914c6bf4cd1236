#include "account/auth.h"
#include "base/records/guild/br_guild.h"
#include "base/records/guild/br_guild_raid.h"
#include "data/player/battles/guild_battles.h"
#include "data/player/player_state.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "data/rules/guild/guild_raid.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/guild_raid.h"
#include "net/protocol/game/guild_raid.h"
#include "screens/guild_raid/select_guild_raid_info.h"
#include "widgets/guild/guild_drawn.h"
#include "widgets/heroes/unit_detail_skeleton_helper.h"

// The way to one difficulty, with the stage that the guild has reached there.
struct GuildRaidDifficulty {
    GuildRaidDifficultyType difficultyType = GuildRaidDifficultyType::None;
    Link<Button> btnUI;
    Link<BCTMPro> stageUI;
    Link<SceneObject> checkMark;

    FIELDS(difficultyType, btnUI, stageUI, checkMark)
};

// The raid's tab of the guild: the boss that the guild fights, and the ladder of stages that leads to the next ones.
// Template: "scenes/guild:GuildRaidPanel".
class GuildMainRaidUI : public SelectGuildRaidInfo {
public:
    std::vector<Ref<Sprite>> raidBg; // from Easy on
    Link<BCTMPro> areaName, areaStage;
    Link<Image> background;
    Link<Button> rankBtn;
    std::vector<GuildRaidDifficulty> difficultyBtn;
    Link<SceneObject> blockObj; // covers a difficulty in which the guild has no raid
    Link<UnitDetailSkeletonHelper> detailSpineHelper;
    Link<BCTMPro> guildRaidPointText; // optional
    FIELDS_OF(SelectGuildRaidInfo, raidBg, areaName, areaStage, background, rankBtn, difficultyBtn, blockObj, detailSpineHelper,
              guildRaidPointText)

    void Init();
    void UpdateGuildRadeGrade(GuildRaidDifficultyType type);

protected:
    void Start() override;
    // Others may have struck since the tab was last open.
    void Shown() override { Redraw(); }

private:
    void FollowReplies();
    // The stages follow too.
    void Redraw()
    {
        Init();
        selectGuildRaidArea.SetAndNotify(selectGuildRaidArea.Value());
    }

    std::int32_t shownBoss = -1;
    bool bRefreshView = false; // the next word on the raids follows a battle of the player
};
COMPONENT(GuildMainRaidUI)

namespace {

std::int32_t CurrentStage(const Ref<BRGuildRaid>& raid)
{
    const auto stage = raid ? BMContents::GetDungeonData(raid->DungeonID) : nullptr;
    return stage ? stage->Stage_index : 1;
}

} // namespace

void GuildMainRaidUI::Start()
{
    rankBtn->OnPress().Subscribe(this, [this] { Ask([] { GameServer::GetGuileRaidRankReq(); }); });
    for (const auto& difficulty : difficultyBtn)
        difficulty.btnUI->OnPress().Subscribe(this, [this, type = difficulty.difficultyType] {
            selectGuildRaidArea.Set(type);
            BMAuth::SetGuildRaidDifficultyType(type, /*save=*/true);
        });

    const auto remembered = BMAuth::GetGuildRaidDifficultyType();
    selectGuildRaidArea.Set(remembered == GuildRaidDifficultyType::None ? GuildRaidDifficultyType::Hard : remembered);
    OnSelectGuildRaidArea().Skip(1).Subscribe(this, [this](GuildRaidDifficultyType type) { UpdateGuildRadeGrade(type); });
    FollowReplies();
}

void GuildMainRaidUI::FollowReplies()
{
    KeepGuildDrawn(this, [this] { Redraw(); }, GameServer::OnReopenGuildRaidAck(), GameServer::OnGetGuildRaidRewardAck());

    GameServer::OnGuildRaidEndAck().Subscribe(this, [this] {
        bRefreshView = true;
        GameServer::CheckGuildRaidInfoReq();
    });
    GameServer::OnCheckGuildRaidInfoAck().Subscribe(this, [this](std::int32_t error) {
        if (std::exchange(bRefreshView, false) && error == 0)
            Redraw();
    });
}

void GuildMainRaidUI::Init()
{
    for (const auto& difficulty : difficultyBtn)
        difficulty.stageUI->SetText(CurrentStage(BMUserInfo::GetGuildRaidInfo(difficulty.difficultyType)),
                                    BMContents::GetGuildDungeonLastStageIndex(difficulty.difficultyType));
    if (guildRaidPointText)
        guildRaidPointText->SetText(BMUserInfo::State().GuildInfo->RaidRewardPoint);
}

void GuildMainRaidUI::UpdateGuildRadeGrade(GuildRaidDifficultyType type)
{
    if (const auto place = std::size_t(ToInt(type) - 1); place < raidBg.size())
        background->SetSprite(raidBg[place]);

    const auto raid = BMUserInfo::GetGuildRaidInfo(type);
    blockObj->Show(!raid);
    for (const auto& fact : {areaName, areaStage})
        fact->Object()->Parent()->Show(bool(raid));
    if (raid) {
        areaName->SetText(BMContents::DungeonName(raid->DungeonID));
        areaStage->SetText(CurrentStage(raid), BMContents::GetGuildDungeonLastStageIndex(type));
        const auto stage = BMContents::GetDungeonData(raid->DungeonID);
        // Loading the same figure again would make it jerk at every piece of news.
        if (stage && std::exchange(shownBoss, stage->areaMonsterID) != stage->areaMonsterID)
            detailSpineHelper->SetUnitAnimation(stage->areaMonsterID, UnitDetailSkeletonHelper::Animation::Wait,
                                                /*shadow=*/false);
    }

    for (const auto& difficulty : difficultyBtn) {
        difficulty.btnUI->SetUsable(difficulty.difficultyType != type);
        difficulty.checkMark->Show(difficulty.difficultyType == type);
    }
}
