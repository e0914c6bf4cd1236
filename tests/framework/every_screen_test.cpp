#include "engine/core/text.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/scenes/bm_scene.h"
#include "sample/server/sample_player.h"
#include "sample/server/sample_screens.h"
#include "support/world_test.h"

namespace {

class EveryScreen : public WorldTest {
protected:
    void Open(const std::string& name)
    {
        SampleWorld::AddPlayer();
        SampleScreens::Open(name);
        Pass(0.5);
    }
};

// The start-up needs a server, and has tests of its own.
TEST_F(EveryScreen, EverySceneOpensWithoutAnErrorLine)
{
    auto names = SampleScreens::SceneNames();
    std::erase_if(names, SampleScreens::IsStartUp);
    ASSERT_THAT(names, testing::IsSupersetOf({"AuthScene", "AuthSceneKR", "Gallery"})) << "spelled as their sources are";
    for (const std::string& name : names) {
        Open(name);
        EXPECT_FALSE(BMScene::isMoveScene()) << name;
        EXPECT_THAT(TakeErrors(), testing::IsEmpty()) << name;
    }
}

TEST_F(EveryScreen, EveryPopupOpensAndClosesWithoutAnErrorLine)
{
    const auto names = SampleScreens::PopupNames();
    ASSERT_FALSE(names.empty());
    for (const std::string& name : names) {
        Open(name);
        const auto type = *ParseEnum<EPopupboxType>(Split(name, '.').front());
        EXPECT_TRUE(BMPopupBox::CheckContainPopupbox(type)) << name;

        // Its answer may open another one.
        for (int round = 0; round < 10 && BMPopupBox::GetCountActivePopupbox() > 0; ++round) {
            for (const EPopupboxType open : EnumValues<EPopupboxType>())
                BMPopupBox::ClosePopupBox(open);
            Frames(2);
        }
        EXPECT_EQ(BMPopupBox::GetCountActivePopupbox(), 0) << name;
        EXPECT_THAT(TakeErrors(), testing::IsEmpty()) << name;
    }
}

} // namespace
