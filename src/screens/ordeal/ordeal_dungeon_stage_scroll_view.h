#pragma once

#include "framework/lists/base_scroll_view.h"
#include "net/session/request_guard.h"

class BCTMPro;
class Button;
struct DungeonData;

// A floor, with a button for its reward once it is cleared.
class OrdealDungeonStageScrollViewItem : public Component {
public:
    Link<BCTMPro> stageIndex;
    Link<Button> reward;
    FIELDS_OF(Component, stageIndex, reward)

    void Init(Ref<const DungeonData> floor);

protected:
    void Start() override;

private:
    Ref<const DungeonData> info;
    RequestGuard claim;
};

// The floors of an ordeal tower as a list. Template: "scenes/ordeal:FloorList".
class OrdealDungeonStageScrollView : public BaseScrollView<OrdealDungeonStageScrollViewItem, Ref<const DungeonData>> {
public:
    Link<SceneObject> createObj; // the row that is copied
    FIELDS_OF(BaseScrollView, createObj)

protected:
    void Created() override { createObj->Show(false); }
    const SceneObject& CreateItemAsset(const Ref<const DungeonData>&) override { return *createObj; }
    void InitItem(Link<OrdealDungeonStageScrollViewItem> row, const Ref<const DungeonData>& floor, std::int32_t) override;
};
