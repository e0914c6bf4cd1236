#pragma once

#include "engine/scene/component.h"

class BCTMPro;
class Image;
struct BRResourceInfo;

// A chest that is earned at some count, and grey until then. A tap shows what it holds. Template:
// "common:resource_reward_preview".
class ResourceRewardPreview : public Component {
public:
    Link<Image> imgIcon;
    Link<BCTMPro> textCount;
    Link<SceneObject> getAble; // optional: the mark of one that can be had
    FIELDS_OF(Component, imgIcon, textCount, getAble)

    std::vector<Ref<BRResourceInfo>> resourceList;
    std::int32_t count = 0; // one below 0 is never greyed

    void Init(std::vector<Ref<BRResourceInfo>> list, std::int32_t required);
    void SetAble(std::int32_t have);
    void DisAble(bool on);

protected:
    void Start() override;
    void Destroyed() override;

private:
    void OpenRewardList();

    std::int32_t uid = -1; // of the popup that it has opened
};
