/*
 * Turns the odds lines into one random result, and that result into what the account gets.
 * DrawSummon picks a line from SummonOdds and grants nothing yet; GrantSummoned counts a hero,
 * lets AsReceived turn one already held into pieces, and grants the outcome. The rule for a first
 * summon reads GachaOpenCount, so the caller has to raise that after each draw.
 */
#include "sample/server/game/summon_odds.h"

#include "content/rows/possessions/hero_rows.h"
#include "content/rows/summon_rows.h"
#include "data/player/possessions/collection.h"
#include "data/player/possessions/units.h"
#include "data/rules/heroes/lookups.h"
#include "data/rules/heroes/returns.h"
#include "data/rules/summons/summons.h"
#include "sample/server/core/handler.h"

namespace Server {

namespace {

bool IsStranger(const GachaRatioNotice& line)
{
    // A UnitID of -1 marks a line of material, which is nobody to meet.
    return line.UnitID != -1 && !BMUserInfo::CheckUnitFromID(line.UnitID);
}

} // namespace

Rows<GachaRatioNotice> SummonOdds(bool isEventCube, bool isPaid)
{
    std::vector<Rows<GachaRatioNotice>> free, paid;
    BMResource::GetGachaRatioNoticeRatio(free, paid, isEventCube);
    Rows<GachaRatioNotice> results;
    // A line with -1 in both fields holds no single result; drawn, it would become material with
    // the amount -1.
    for (const auto& group : isPaid ? paid : free)
        for (const auto& line : group)
            if (line->UnitID != -1 || line->PremiumUnitMaterialCount != -1)
                results.push_back(line);
    return results;
}

Ref<BRResourceInfo> DrawSummon(bool isEventCube, bool isPaid)
{
    auto lines = SummonOdds(isEventCube, isPaid);
    // Whoever summons for the first time meets somebody new.
    if (BMUserInfo::GetCollectionTypeAllValue(CollectionType::GachaOpenCount) == 0)
        if (const auto strangers = Filtered(lines, IsStranger); !strangers.empty())
            lines = strangers;
    // Once only strangers are left, the ratios need not add up to 100.
    const auto line = Draw(lines, &GachaRatioNotice::Ratio);
    if (line->UnitID != -1)
        return HeroReward(line->UnitID);
    return Ref<BRResourceInfo>::Make(ResourceType::PremiumUnitCommonMaterial, -1, -1, line->PremiumUnitMaterialCount);
}

Ref<BRResourceInfo> HeroReward(std::int32_t heroID)
{
    return Ref<BRResourceInfo>::Make(ResourceType::Unit, heroID, -1, 1);
}

Ref<BRResourceInfo> AsReceived(const Ref<BRResourceInfo>& reward)
{
    if (reward->Type1 != ToInt(ResourceType::Unit) || !BMUserInfo::CheckUnitFromID(reward->Type2))
        return reward;
    const auto worth = BMUnit::GetUnitPieceSummonInfo(reward->Type2);
    return Ref<BRResourceInfo>::Make(worth->ResourceType1, worth->ResourceType2, -1, worth->Count);
}

Ref<BRResourceInfo> GrantSummoned(const Ref<BRResourceInfo>& reward)
{
    // Looks at the reward as drawn, so a hero who arrives as pieces counts too.
    if (reward->Type1 == ToInt(ResourceType::Unit))
        Count(CollectionType::GachaGetRarenessUnitCount, BMUnit::GetUnitInfo(reward->Type2)->Rareness);
    // Has to come before the grant: afterwards a new hero would be found as held and be turned
    // into pieces.
    const auto received = AsReceived(reward);
    Grant(*received);
    return received;
}

} // namespace Server
