#include "widgets/team/team_launch_scene.h"

#include "base/record_lists.h"
#include "base/records/heroes/br_party_info.h"
#include "content/rows/dungeon_rows.h"
#include "content/texts/bm_string.h"
#include "data/player/player_state.h"
#include "data/player/possessions/displaced_heroes.h"
#include "data/player/possessions/parties.h"
#include "data/player/selection.h"
#include "data/rules/battles/slot_limits.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "data/rules/dungeons/stories.h"
#include "engine/core/log.h"
#include "engine/ui/controls/aimed_presses.h"
#include "engine/ui/controls/button.h"
#include "framework/actions/story_playback.h"
#include "framework/menu/floating_objects.h"
#include "framework/popups/error_popups.h"
#include "framework/popups/message_popups.h"
#include "framework/scene_args/stage.h"
#include "framework/scenes/bm_scene.h"
#include "net/game_server/dungeons.h"
#include "widgets/team/own_party.h"

namespace {

constexpr double StartPressSeconds = 1;
constexpr std::int32_t ChooseHeroText = 901092;

} // namespace

void TeamLaunchScene::Created()
{
    dungeonData = BMContents::RequireDungeonData(BMUserInfo::State().SelectDungeon);
    BMUserInfo::SetContents(dungeonData->ModeType(), dungeonData->DungeonID());
    FillDungeonPartyInfo(OwnPartyFor(*dungeonData), partyType, Positions());
}

void TeamLaunchScene::Start()
{
    BackSceneBtn->OnPress().Subscribe(this, [this] { Leave(); });
    SetBackPressKey();
    AimedPresses(*GameStartBtn, RestBeforeStart()).ThrottleFirst(StartPressSeconds).Subscribe(this, [this] {
        if (!sendPacket)
            OnStartPressed();
    });
    InitSetting();
    InitHeroList(partyType);
    ShowFront1DetailUnit();
}

// Whoever left between the start and the battle would have paid for nothing. So the quick menu is hidden meanwhile too.
void TeamLaunchScene::Leave()
{
    if (!sendPacket)
        BMScene::PreScene();
}

void TeamLaunchScene::SetStarting(bool on)
{
    sendPacket = on;
    FloatingObjects::SetMenuUIOnOff(!on);
}

Stream<std::int32_t> TeamLaunchScene::StartReply() const
{
    return GameServer::OnDungeonStart();
}

void TeamLaunchScene::InGameStart()
{
    if (sendPacket || !MayStart())
        return;
    const PartySlots slots = Filtered(Slots(), [this](const BRPartyInfo& slot) { return TakesPart(slot); });
    if (HoldsHeroTwice(slots)) {
        Log::Info("중복된 유닛이 존재합니다.");
        return BMPopupBox::ShowClientError(BMError::Error_ChangePartyDuplicateUnit);
    }
    const auto isMember = [this](const auto& slot) {
        return slot->UnitUID != NoHeroUID && (slot->UnitUID != BaseHeroUID || CountsBaseHeroes());
    };
    if (std::ranges::none_of(slots, isMember))
        return void(BMPopupBox::ShowMessage(BMString::GetString(ChooseHeroText)));

    startGuard.Send(
        this,
        [&] {
            SetStarting(true);
            const PartySlots changed = SlotsToSend(slots);
            if (dungeonData)
                KeepDisplaced(*dungeonData, slots);
            SendStart(changed);
        },
        StartReply(), [this] { PlayStoryAndOpenBattle(); }, [this] { SetStarting(false); });
}

void TeamLaunchScene::PlayStoryAndOpenBattle()
{
    BMUserInfo::SaveDisplacedHeroes();
    StartGranted();
    const auto story = BMContents::CheckStoryStartDungeon(BMUserInfo::State().SelectDungeon, /*allowSkip=*/true);
    if (!story || !PlaysStory())
        return OpenBattle();
    BMContents::StartStory(story, [screen = Link(this)] {
        if (screen)
            screen->OpenBattle();
    });
}

// Where the battle can't be loaded this screen stays, and takes another start.
void TeamLaunchScene::OpenBattle()
{
    const auto& player = BMUserInfo::State();
    BMScene::LoadScene(Ref<SAStage>::Make(BattleScene(), player.SelectContents, player.SelectDungeon),
                       {.stack = false, .refresh = true});
    if (LeadsPastPreScene())
        BMScene::RemovePreScene(); // by now a failed change knows the whole way
    SetStarting(BMScene::isMoveScene());
    BMScene::OnLoadScene().First().Subscribe(this, [this] { SetStarting(false); });
}
