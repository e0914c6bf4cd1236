/*
 * Checks two widgets that show damage, a score that climbs in steps and a line of a ranking. Both
 * are placed from the common templates and judged by the texts and colours they show.
 */
#include "base/records/dungeons/br_alien_dungeon_play_rank.h"
#include "data/player/player_state.h"
#include "support/widget_test.h"
#include "widgets/rankings/ranker_damage_info_ui.h"
#include "widgets/small/score_animation_ui.h"

namespace {

using DamageWidgets = WidgetTest;

TEST_F(DamageWidgets, TheScoreGoesATenthOfTheWayUpAndAtOnceDown)
{
    const auto score = Place("common", "DamageScore")->GetBelow<ScoreAnimationUI>();
    Frame::Step(0.1);
    // Each step adds a tenth of the gap: 20,000 / 10 = 2,000, then 18,000 / 10 = 1,800 more gives
    // 3,800. From 7 to 9 a tenth would round to nothing, so the score moves by at least 1.
    for (const auto& [target, shown] : {std::pair(20'000, "2,000"), {20'000, "3,800"}, {7, "7"}, {9, "8"}, {9, "9"}}) {
        score->SetTargetScore(target);
        Frame::Step(0.1);
        EXPECT_EQ(TextsOf(score->Object()), shown);
    }
}

TEST_F(DamageWidgets, ALineShowsItsShareAndTheOwnColourBeforeThatOfTheRank)
{
    const auto line = Place("common", "RankerDamageInfoUI")->Get<RankerDamageInfoUI>();
    const auto entry =
        Ref<BRAlienDungeonPlayRank>::Of({.AccountID = 7, .Rank = 1, .Exp = 0, .Damage = 12'345, .RepresentProfile = 1});
    // 12,345 of 1,000,000 is 1.2345 percent, shown as 1.23.
    line->Init(entry, 1'000'000);
    EXPECT_THAT(TextsOf(line->Object()), testing::EndsWith("12,345|1.23%"));
    const Color ofFirst = line->nickText->GetColor();

    BMUserInfo::State().AccountID = 7;
    // A total of 0 must give 0.00% and not a division by zero. The line is now the player's own,
    // whose colour wins over that of rank 1.
    line->Init(entry, 0);
    EXPECT_THAT(TextsOf(line->Object()), testing::EndsWith("|0.00%"));
    EXPECT_NE(line->nickText->GetColor(), ofFirst);
}

} // namespace
