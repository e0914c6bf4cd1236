/*
 * Sends a chosen party into a boss battle, or, for a fast repeat, just saves the party and notes
 * the series to come. Both ways in meet in Launch, which records the kind in isFast before it
 * calls InGameStart. The request, the reply waited for and the step after the grant each branch on
 * that flag, so they have to agree on it.
 */
#include "base/records/account/br_resource_info.h"
#include "content/rows/dungeon_rows.h"
#include "content/tables/constants.h"
#include "content/texts/bm_string.h"
#include "data/player/player_state.h"
#include "data/player/possessions/artifacts.h"
#include "data/player/possessions/parties.h"
#include "data/player/records/dungeon_repeat_play.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "framework/popups/message_popups.h"
#include "framework/popups/purchase_popups.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/dungeons.h"
#include "net/protocol/game/boss_dungeons.h"
#include "net/protocol/game/dungeons.h"
#include "widgets/cells/resource_reward.h"
#include "widgets/team/dungeon_repeat.h"
#include "widgets/team/sized_team_launch_scene.h"

namespace {

constexpr std::int32_t LittleRoomText = 25309;

} // namespace

// The team screen of a boss's floor. A fast repeat only saves the party: its battles are neither started nor paid for.
class BossDungeonTeamSelectSceneInit : public SizedTeamLaunchScene, public IDungeonRepeat, public IDungeonFastRepeat {
public:
    Link<ResourceReward> dungeonTicket;
    FIELDS_OF(SizedTeamLaunchScene, dungeonTicket)

    void InGameRepeatStart(std::int32_t repeatCount) override
    {
        // The count serves here only to measure the artifact space needed. If there is too little,
        // the launch waits for the player's consent.
        if (BMUserInfo::CheckArtifactInventorySpace(repeatCount))
            return Launch(/*fast=*/false);
        BMPopupBox::ShowQuestion(BMString::GetString(LittleRoomText, BMUserInfo::GetArtifactInventorySpace()), this,
                                 [this] { Launch(/*fast=*/false); });
    }

    void InGameFastRepeatStart() override { Launch(/*fast=*/true); }

protected:
    std::int32_t PartySize() const override { return Boss().partyCount; }

    void Start() override
    {
        SizedTeamLaunchScene::Start();
        dungeonTicket->Init(Boss().ToCostBRResource());
    }

    void OnStartPressed() override
    {
        // The start button means a single battle, so an earlier repeat is wiped first. Going on
        // with a count of 1 keeps the space check in the path.
        BMUserInfo::State().dungeonRepeatPlayInfo->Clear();
        InGameRepeatStart(1);
    }

    bool MayStart() override
    {
        return BMPopupBox::HasOrOffer(*Boss().ToCostBRResource(), BMError::Error_NotEnoughtBossDungeonTicket);
    }

    Stream<std::int32_t> StartReply() const override
    {
        // Has to match SendStart: a fast launch sends a party change, so it is that
        // acknowledgement it must wait for, not the one for a battle start.
        return isFast ? GameServer::OnChangePartyAck() : SizedTeamLaunchScene::StartReply();
    }

    void SendStart(const PartySlots& changed) override
    {
        const std::int32_t party = ToInt(BMUserInfo::ConvertPartyInfo(partyType));
        if (isFast)
            GameServer::ChangePartyReq(party, changed);
        else
            GameServer::StartBossDungeonReq(dungeonData->DungeonID(), party, changed);
    }

    void StartGranted() override
    {
        DungeonRepeatFastPlay& series = *BMUserInfo::State().dungeonRepeatFastPlayInfo;
        // Cleared for both kinds of launch, so that a normal battle doesn't inherit an earlier
        // fast series. A fast one then fills in its count and party size.
        series.Clear();
        if (!isFast)
            return;
        series.repeatCount = BMResource::GetPRAXIMORepeatCount();
        series.partyMaxCount = PartySize();
    }

    SceneType BattleScene() const override { return SceneType::EBossDungeonPlay; }

private:
    // Both pointers are dereferenced unchecked, so this screen needs a floor that has
    // personalBossInfo.
    const PersonalBossInfo& Boss() const { return *dungeonData->personalBossInfo; }

    void Launch(bool fast)
    {
        // Returns before isFast is touched, so a second press can't switch the flag under a
        // request that is already out.
        if (sendPacket)
            return;
        isFast = fast;
        InGameStart();
    }

    bool isFast = false;
};
COMPONENT(BossDungeonTeamSelectSceneInit)
