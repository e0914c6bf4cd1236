/*
 * Brings the page to one of ten fixed settings, picked by the number of actionType alone: the
 * first five are sizes, the others angles.
 */
#include "engine/ui/tweens.h"
#include "screens/story/webtoon_base_action.h"
#include "screens/story/webtoon_player.h"

namespace {

// The order matters, as these numbers index the two arrays below: ZoomOutx2 is 2 and scales to
// 1.4.
ENUM(CameraActionType, Normal = 0, ZoomOut = 1, ZoomOutx2 = 2, ZoomIn = 3, ZoomInx2 = 4, RotationNormal = 5, RotationR90 = 6,
     RotationR180 = 7, RotationL90 = 8, RotationL180 = 9)

constexpr std::array Scales{1.0f, 1.2f, 1.4f, 0.8f, 0.6f};
// RotationL90 is 8; less the five scales that is 3, which gives -90 degrees.
constexpr std::array Angles{0.0f, 90.0f, 180.0f, -90.0f, -180.0f};

} // namespace

// Scales or turns the whole page.
class WebtoonCamera : public WebtoonBaseAction {
public:
    CameraActionType actionType = CameraActionType::Normal;
    float testTime = 0.5f;
    FIELDS_OF(WebtoonBaseAction, actionType, testTime)

protected:
    Sequence Steps() override
    {
        const auto page = rootBox->Get<WebtoonPlayer>()->rootWebtoonBox;
        const auto type = static_cast<std::size_t>(actionType);
        if (actionType < CameraActionType::RotationNormal)
            co_await Tweens::Scale(page, Scales.at(type), testTime);
        else
            co_await Tweens::Rotate(page, {0, 0, Angles.at(type - Scales.size())}, testTime);
    }
};
COMPONENT(WebtoonCamera)
