/*
 * Shows the battle at one point of the route and, if the point is playable, lets the player go on
 * to it. Start follows the point to its row and from there to the dungeon data, then fills names,
 * rewards, map figure and waves; without that data the box closes at once. The value wave drives
 * the foe list and its arrows. Joining either opens the team screen or asks the server to move,
 * depending on where the player stands.
 */
#include "base/records/account/br_resource_info.h"
#include "base/records/dungeons/br_heart_heater_route.h"
#include "content/tables/row_search.h"
#include "content/texts/bm_string.h"
#include "data/player/battles/heart_heater.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "data/rules/dungeons/dungeon_rows.h"
#include "data/rules/heart_heater/heart_heater.h"
#include "data/rules/heart_heater/heart_heater_art.h"
#include "data/rules/heart_heater/hh_dungeon_list.h"
#include "data/rules/heroes/looks/sprites.h"
#include "data/rules/heroes/lookups.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "framework/lists/row_scroll_view.h"
#include "framework/popup_args/heart_heater.h"
#include "framework/popups/popup_box_base.h"
#include "framework/text/bctm_pro.h"
#include "net/protocol/game/heart_heater.h"
#include "net/session/request_guard.h"
#include "screens/heart_heater/heart_heater_chapter_grade_ui.h"
#include "screens/heart_heater/run_steps.h"
#include "widgets/cells/resource_reward_scroll_view.h"

using Monster = Ref<const BRDungeonMonsterData>;

// One foe of the wave on show: portrait, level and, where the cell has a place for it, the
// element.
class HeartHeaterMonsterScrollViewItem : public Component {
public:
    Link<Image> profileImage;
    Link<BCTMPro> levelText;
    Link<Image> elementImage; // optional
    FIELDS_OF(Component, profileImage, levelText, elementImage)

    void Init(const Monster& info)
    {
        BMUnit::SetUnitProfile(info->unit_id, profileImage);
        if (elementImage)
            BMUnit::SetUnitElementIcon(ToInt(BMUnit::GetElementType(info->unit_id)), elementImage);
        levelText->SetText(info->unit_level);
    }
};
COMPONENT(HeartHeaterMonsterScrollViewItem)

class HeartHeaterMonsterScrollView : public RowScrollView<HeartHeaterMonsterScrollViewItem, Monster> {};
COMPONENT(HeartHeaterMonsterScrollView)

// The battle of a route point: its foes wave by wave, its rewards, and the way there if it can be fought now.
class PopupBoxHeartHeaterDungeonInfo : public PopupBoxBase {
public:
    // Three of these just close the box. A playable point shows joinBtn and cancelBtn, another
    // point confirmBtn; the visibility of closeBtn is left as it is.
    Link<Button> closeBtn, cancelBtn, joinBtn, confirmBtn;
    Link<BCTMPro> dungeonName;
    Link<BCTMPro> dungeonDesc; // optional
    Link<ResourceRewardScrollView> rewardScrollView;
    Link<HeartHeaterMonsterScrollView> monsterScrollView;
    Link<Button> previousMonsterList, nextMonsterList;
    Link<BCTMPro> monsterWaveText, monsterTitleText;
    Link<HeartHeaterChapterGradeUI> gradeText;
    Link<SceneObject> figureRoot; // where the point's figure of the map stands
    FIELDS_OF(PopupBoxBase, closeBtn, cancelBtn, joinBtn, confirmBtn, dungeonName, dungeonDesc, rewardScrollView,
              monsterScrollView, previousMonsterList, nextMonsterList, monsterWaveText, monsterTitleText, gradeText, figureRoot)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { pointIndex = Expect<PBHeartHeaterDungeonInfo>(boxArg)->pointIndex; }

protected:
    void Start() override
    {
        // InitPopupbox must have set pointIndex by now. Each lookup depends on the one before, so
        // a gap anywhere leaves data null.
        const auto point = BMUserInfo::GetHeartHeaterRouteInfo(pointIndex);
        row = point ? BMHeartHeater::GetDungeonInfo(point->PointValue) : nullptr;
        data = row ? BMContents::GetDungeonData(row->dungeonID) : nullptr;
        // Past this test point, row and data are set, and the code below uses them without asking
        // again.
        if (!data) {
            Log::Warning("heart heater point {} has no dungeon", pointIndex);
            return CloseSelf();
        }
        ShowNames();
        ShowRewards();
        // The figure arrives through a stream, so it may come after the rest is drawn; an empty
        // result is dropped.
        BMHeartHeater::InstantiateMapIcon(point->PointType).NotNone().Subscribe(this, [this](Link<SceneObject> figure) {
            figure->SetParent(figureRoot);
        });
        // The arrows do not check the range themselves. ShowWave keeps it by hiding the arrow that
        // would lead out.
        previousMonsterList->OnPress().Subscribe(this, [this] { wave.Set(wave.Value() - 1); });
        nextMonsterList->OnPress().Subscribe(this, [this] { wave.Set(wave.Value() + 1); });
        wave.Subscribe(this, [this](std::int32_t shown) { ShowWave(shown); });
        InitButtons();
    }

private:
    void ShowNames()
    {
        dungeonName->SetText(BMString::GetString(row->titleID));
        // A subtitleID of -1 stands for no description, and the label itself may be missing from
        // the layout, so both are tested before the text is set.
        ShowPart(dungeonDesc, row->subtitleID != -1);
        if (dungeonDesc && row->subtitleID != -1)
            dungeonDesc->SetText(BMString::GetString(row->subtitleID));
        gradeText->Init(HeartHeater::GradeOfRun(), BMUserInfo::GetHeartHeaterCurrentChapterGrade());
    }

    void ShowRewards()
    {
        std::vector<Ref<BRResourceInfo>> rewards;
        // Rewards whose isView is not 1 are left out of the list.
        for (const auto& reward : data->FixedReward())
            if (reward->isView == 1)
                rewards.push_back(reward->ToBRResourceInfo());
        rewardScrollView->SetItemList(rewards);
    }

    void ShowWave(std::int32_t shown)
    {
        monsterScrollView->SetItemList(Filtered(data->MonsterList(), [&](const auto& monster) { return monster.wave == shown; }));
        // Waves count from 0 but are shown from 1. With maxWave 3, wave 0 has just the next arrow,
        // wave 1 has both, and wave 2 has just the previous one and reads 3. With a single wave
        // neither arrow shows, and the plain title replaces the number.
        nextMonsterList->Object()->Show(shown < row->maxWave - 1);
        previousMonsterList->Object()->Show(shown > 0);
        monsterTitleText->Object()->Show(row->maxWave <= 1);
        monsterWaveText->Object()->Show(row->maxWave > 1);
        monsterWaveText->SetText(shown + 1);
    }

    void InitButtons()
    {
        for (const auto& button : {closeBtn, cancelBtn, confirmBtn})
            CloseOnPress(button);
        joinBtn->OnPress().Subscribe(this, [this] { Join(); });
        const bool isPlayable = BMUserInfo::IsPlayableHeartHeaterRoute(pointIndex);
        joinBtn->Object()->Show(isPlayable);
        cancelBtn->Object()->Show(isPlayable);
        confirmBtn->Object()->Show(!isPlayable);
    }

    // After a move it is the map that opens the team screen.
    void Join()
    {
        // The player already stands on this point, so no move is needed; from elsewhere the server
        // is asked first.
        if (pointIndex == BMUserInfo::GetHeartHeaterCurrentIndex())
            HeartHeater::OpenTeamScreen(row->dungeonID);
        else
            move.Send([&] { GameServer::MoveHeartHeaterReq(pointIndex); });
    }

    std::int32_t pointIndex = 0;
    Ref<const HHDungeonList> row;
    Ref<const DungeonData> data;
    Reactive<std::int32_t> wave;
    AimedGuard move;
};
COMPONENT(PopupBoxHeartHeaterDungeonInfo)
