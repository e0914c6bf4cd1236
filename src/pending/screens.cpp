#include "engine/core/log.h"
#include "engine/core/managed.h"
#include "framework/pending_screens.h"

namespace PendingScreens {
namespace {

using enum EPopupboxType;
using enum SceneType;

// Whoever builds one strikes its line.
// clang-format off
struct Lists {
    std::vector<SceneType> scenes{
        EPVPReplayScene,
        ETutorial,
        ETutorialPlay,
        EWorldArenaReplayScene,
        RhythmDungeonPlay,
        RhythmDungeonStageSelect,
    };
    std::vector<EPopupboxType> popups{
        PopupboxArtifactOptionChange,
        PopupboxBgmEnhance,
        PopupboxChat,
        PopupboxDebugToast,
        PopupboxGetRewardStarReward,
        PopupboxGuildRaidRank,
        PopupboxGuildRaidRankNew,
        PopupBoxJumpToAwakenScene,
        PopupboxMail,
        PopupboxPatchDownload,
        PopupboxQuest,
        PopupboxSkillEhance,
        PopupboxSkillLearn,
        PopupboxTagArenaDungeonResult,
        PopupboxUserInfo,
        PopupBoxWorldRaidChat,
    };
};
// clang-format on
Managed<Lists> lists;

template<class Type> bool LogIfListed(const std::vector<Type>& list, Type type)
{
    const bool isListed = std::ranges::count(list, type) > 0;
    if (isListed)
        LogPending(std::string(EnumName(type)).c_str());
    return isListed;
}

} // namespace

std::vector<SceneType>& Scenes()
{
    return lists->scenes;
}

std::vector<EPopupboxType>& Popups()
{
    return lists->popups;
}

bool Skip(SceneType scene)
{
    return LogIfListed(Scenes(), scene);
}

bool Skip(EPopupboxType popup)
{
    return LogIfListed(Popups(), popup);
}

} // namespace PendingScreens
