/*
 * Lets the player pick the heroes of a heart heater battle and starts it, either played or
 * skipped. The start button and the skip button both go through StartBattle, which stores the kind
 * of start in the player state and hands over to InGameStart of the base screen. The other
 * overrides give that screen its particulars: who may join, whether the party is fit, which
 * request and reply to use, and which scene comes next.
 */
#include "account/firebase_message.h"
#include "base/records/heroes/br_party_info.h"
#include "base/records/heroes/br_unit_info.h"
#include "data/player/battles/heart_heater.h"
#include "data/player/br_local_data.h"
#include "data/player/player_state.h"
#include "data/player/possessions/parties.h"
#include "data/player/possessions/units.h"
#include "data/rules/events/locks.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/toggle.h"
#include "framework/popups/error_popups.h"
#include "net/game_server/heart_heater.h"
#include "net/protocol/game/heart_heater.h"
#include "screens/heart_heater/run_steps.h"
#include "widgets/heroes/unit_profile_scroll_view.h"
#include "widgets/team/team_launch_scene.h"

// The team screen of a heart heater battle. It is free, takes no hero who has fallen in the run, and may be skipped.
class HeartHeaterTeamSelectSceneInit : public TeamLaunchScene {
public:
    Link<Button> autoStartBtn;
    Link<Toggle> heartHeaterSkipQABtn, heartHeaterBurnDieQABtn; // optional, for testers
    FIELDS_OF(TeamLaunchScene, autoStartBtn, heartHeaterSkipQABtn, heartHeaterBurnDieQABtn)

protected:
    // The map has selected the dungeon.
    void Created() override { FillDungeonPartyInfo(BMUserInfo::GetPartyInfo(partyType), partyType); }

    void Start() override
    {
        // The flags live in BRLocalData rather than in this screen, so values left from before are
        // cleared first.
        SetTestFlags(false);
        for (const auto& toggle : {heartHeaterSkipQABtn, heartHeaterBurnDieQABtn})
            ShowPart(toggle, !BMFirebaseMessage::IsReal());
        // Presses are ignored while sendPacket is set, so they do not change the flags or the skip
        // mark during a start under way.
        autoStartBtn->OnPress().Where([this] { return !sendPacket; }).Subscribe(this, [this] {
            // On the real service this passes false, which turns both flags off whatever the
            // toggles say.
            SetTestFlags(!BMFirebaseMessage::IsReal());
            StartBattle(/*isSkipped=*/true);
        });
        autoStartBtn->Object()->Show(!BMEvent::CheckSystemFunctionOff(SystemFunction::HeartHeaterSkip));
        HeartHeater::WatchSeasonEnd(this);
        TeamLaunchScene::Start();
    }

    // Judges one hero at a time; FaultOfParty repeats the test over the slots and answers with its
    // own error.
    BMError CheckJoin(const BRUnitInfo& hero) const override
    {
        return BMUserInfo::IsDiedHeartHeaterUnit(hero.UID) ? BMError::Error_HeartHeaterSelectDiedUnit : BMError::None;
    }

    void UpdatePartyUI() override
    {
        TeamLaunchScene::UpdatePartyUI();
        miniProfileScrollView->SetBlock(BMUserInfo::GetHeartHeaterDiedUnitList());
    }

    void OnStartPressed() override { StartBattle(/*isSkipped=*/false); }

    bool MayStart() override
    {
        const BMError fault = FaultOfParty();
        if (fault != BMError::None)
            BMPopupBox::ShowClientError(fault);
        return fault == BMError::None;
    }

    Stream<std::int32_t> StartReply() const override { return GameServer::OnHeartHeaterDungeonStartAck(); }

    void SendStart(const PartySlots& changed) override { GameServer::HeartHeaterDungeonStartReq(changed); }

    bool PlaysStory() const override { return false; }
    SceneType BattleScene() const override { return SceneType::EHeartHeaterPlay; }

private:
    void SetTestFlags(bool byToggles)
    {
        const auto isOn = [byToggles](Link<Toggle> toggle) { return byToggles && toggle && toggle->IsOn(); };
        BRLocalData::Instance().activeHeartHeaterSkipQAFunction = isOn(heartHeaterSkipQABtn);
        BRLocalData::Instance().activeHeartHeaterBurnDieQAFunction = isOn(heartHeaterBurnDieQABtn);
    }

    void StartBattle(bool isSkipped)
    {
        // Written for both kinds of start, so a played battle does not inherit the mark of a
        // skipped one.
        BMUserInfo::State().skipBattleHeartHeater = isSkipped;
        InGameStart();
    }

    BMError FaultOfParty() const
    {
        const PartySlots slots = Slots();
        // Slots that name no known hero count as empty, and none_of is also true for no slots at
        // all. One known hero is enough here, so a party of one living and one fallen passes this
        // test and fails the next.
        if (std::ranges::none_of(slots, [](const auto& slot) { return bool(BMUserInfo::GetUnitInfo(slot->UnitUID)); }))
            return BMError::Error_HeartHeaterTeamSelectEmpty;
        if (std::ranges::any_of(slots, [](const auto& slot) { return BMUserInfo::IsDiedHeartHeaterUnit(slot->UnitUID); }))
            return BMError::Error_HeartHeaterAlreadyDiedUnit;
        return BMError::None;
    }
};
COMPONENT(HeartHeaterTeamSelectSceneInit)
