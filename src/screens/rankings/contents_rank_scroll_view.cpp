/*
 * Fills one row of a ranking. InitItem passes the view's contentsType on to initInfo, which draws
 * the ranker with the base class's methods, adds the labels, floor and podium colours, and ties
 * each hero's button to OpenProfile.
 */
#include "screens/rankings/contents_rank_scroll_view.h"

#include "base/records/arenas/br_contents_ranker.h"
#include "base/records/heroes/br_unit_info.h"
#include "content/rows/dungeon_rows.h"
#include "content/texts/bm_string.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "data/rules/modes/world_raid_rows.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "framework/popup_args/rankings.h"
#include "framework/popups/bm_popup_box.h"

COMPONENT(ContentsRankScrollViewItem)
COMPONENT(ContentsRankScrollView)

namespace {

constexpr std::array GradeTexts{21127, 21128, 21129, 21130};
constexpr std::array PodiumTints{Color{0.0509804f, 0.377573f, 0.5490196f, 0.7960784f},
                                 Color{0.1200605f, 0.2421832f, 0.3584906f, 0.9098039f}, Color::Hex(0x002648)};

// Grades count from 1: grade 1 takes the first text, 21127, and grade 4 the last, 21130. Grade 0
// or 5 gives an empty text.
std::string GradeName(std::int32_t grade)
{
    return grade >= 1 && grade <= std::ssize(GradeTexts) ? BMString::GetString(GradeTexts[grade - 1]) : std::string();
}

void OpenProfile(const Ref<BRContentsRanker>& ranker, std::int32_t unitID, bool showsTier)
{
    const auto profile = Ref<PBRankerDetailProfile>::Make();
    profile->info = ranker;
    profile->unitID = unitID;
    profile->bDisplayGrade = showsTier;
    BMPopupBox::ShowPopupBox(profile);
}

} // namespace

void ContentsRankScrollViewItem::initInfo(std::int32_t rowIndex, const Ref<BRContentsRanker>& info, ContentsType contentsType)
{
    ShowRanker(*info);
    ShowAsRow(rowIndex, info->AccountID, info->Rank);
    ShowPodium(info->Rank);

    ShowFloor(*info);
    Put(turn, info->TurnCount);
    Put(attackCount, info->AttackCount);
    Put(killCount, info->iMatchPoint);
    Put(grade, GradeName(info->iGarde));
    Put(index, info->Rank);

    // The world raid's grade is no tier.
    const bool showsTier = contentsType != ContentsType::WorldRaid;
    // The hero's id is read now and not at the press, so each unit must have its info by this
    // point. The handler also keeps the ranker's record for the profile.
    for (const auto& unit : units)
        unit->Object()->Get<Button>()->OnPress().Subscribe(
            this, [info, unitID = unit->info->ID, showsTier] { OpenProfile(info, unitID, showsTier); });
}

void ContentsRankScrollViewItem::ShowFloor(const BRContentsRanker& info)
{
    // Templates without a floor label leave this link empty.
    if (!floor)
        return;
    const auto dungeon = BMContents::GetDungeonData(info.DungeonID);
    floor->Object()->Show(bool(dungeon));
    if (!dungeon)
        return;
    // The first kind of info that is present decides. For a world raid the label shows the groupID
    // in place of a floor.
    if (dungeon->personalBossInfo)
        floor->SetText(dungeon->personalBossInfo->floor);
    else if (dungeon->ordealInfo)
        floor->SetText(dungeon->ordealInfo->floor);
    else if (dungeon->worldRaidDungeonList)
        floor->SetText(dungeon->worldRaidDungeonList->groupID);
}

// Ranks count from 1, so rank 2 takes PodiumTints[1]. From rank 4 on, and for a rank below 1, the
// box is left untouched.
void ContentsRankScrollViewItem::ShowPodium(std::int32_t rank)
{
    if (rank < 1 || rank > std::ssize(PodiumTints))
        return;
    box->Show(true);
    if (const auto stripe = box->Get<Image>())
        stripe->SetColor(PodiumTints[rank - 1]);
}

void ContentsRankScrollView::InitItem(Link<ContentsRankScrollViewItem> row, const Ref<BRContentsRanker>& info, std::int32_t index)
{
    // The type is read when a row is filled, so it must be set before the list gets its items.
    row->initInfo(index, info, contentsType);
}
