#include "screens/hero_pass/hero_pass2_mission_ui.h"

#include "base/records/events/br_mission_info.h"
#include "content/rows/pass_rows.h"
#include "data/player/offers/hero_pass.h"
#include "data/player/offers/missions.h"
#include "data/rules/missions/mission_info.h"
#include "data/rules/missions/missions.h"
#include "data/rules/shops/hero_passes.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "framework/actions/mission_claims.h"
#include "framework/text/bctm_pro.h"
#include "net/session/request_guard.h"
#include "widgets/missions/mission_move_scene_button.h"

namespace {

constexpr Color DoneColor{0.5f, 0.5f, 0.5f, 1};

Color ColorOf(std::int32_t passType, bool isDone)
{
    return isDone ? DoneColor : BMResource::GetHeroPass2MainColor(passType);
}

} // namespace

// One mission of a line, which is pressed to claim it.
class HeroPass2MissionIcon : public Component {
public:
    std::int32_t index = 0; // its place on the line
    Link<BCTMPro> progressText;
    std::vector<Link<SceneObject>> completeObjs;
    Link<Image> background;
    Link<Button> clearBtn; // optional
    FIELDS_OF(Component, index, progressText, completeObjs, background, clearBtn)

    void Init(std::int32_t passType, std::int32_t line)
    {
        const auto progress = BMUserInfo::TryGetHeroPass2MissionProgress(passType, line, index);
        Object()->Show(progress.has_value());
        if (!progress)
            return;
        progressText->SetText(progress->current, progress->max);

        const bool isReceived = BMUserInfo::IsCompletedHeroPass2Mission(passType, line, index);
        for (const auto& mark : completeObjs)
            mark->Show(isReceived);
        background->SetColor(ColorOf(passType, isReceived));
        progressText->SetColor(ColorOf(passType, isReceived));

        missionID =
            BMResource::GetHeroPass2MissionIDWithPosition(BMUserInfo::GetHeroPass2Season(passType), passType, line, index);
        if (clearBtn)
            clearBtn->SetUsable(BMMission::CheckClearMission(missionID));
    }

    bool IsDue() const { return missionID != -1 && BMMission::CheckClearMission(missionID); }

protected:
    void Start() override
    {
        if (!clearBtn)
            return;
        clearBtn->OnPress().Subscribe(this, [this] {
            if (missionID != -1)
                ClaimMission(claim, missionID);
        });
    }

private:
    std::int32_t missionID = -1;
    RequestGuard claim;
};
COMPONENT(HeroPass2MissionIcon)
COMPONENT(HeroPass2MissionUI)

void HeroPass2MissionUI::Init(std::int32_t passType)
{
    const auto points = BMUserInfo::TryGetHeroPass2GetPointProgress(passType, line);
    Object()->Show(points.has_value());
    if (!points)
        return;

    const std::int32_t season = BMUserInfo::GetHeroPass2Season(passType);
    titleText->SetText(BMResource::GetHeroPass2MissionLineName(season, passType, line));
    getPointText->SetText(points->current, points->max);
    for (const auto& icon : icons)
        icon->Init(passType, line);
    ShowWay(BMResource::GetHeroPass2PointMissionList(season, passType, line).back()->missionID);

    const Color color = ColorOf(passType, BMUserInfo::IsCompletedHeroPass2Mission(passType, line));
    titleText->SetColor(color);
    getPointText->SetColor(color);
    gotoBtnImage->SetColor(color);
    gotoBtnImage2->SetColor(color);
}

bool HeroPass2MissionUI::IsDue() const
{
    return std::ranges::any_of(icons, [](const auto& icon) { return icon->IsDue(); });
}

void HeroPass2MissionUI::ShowWay(std::int32_t missionID)
{
    const auto record = BMUserInfo::GetMission(missionID);
    gotoBtn->Object()->Show(record && !record->IsReceived);
    if (gotoBtn->Object()->IsOn())
        gotoBtn->Init(*BMMission::GetMissionInfo(missionID));
}
