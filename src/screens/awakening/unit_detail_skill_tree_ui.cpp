/*
 * Loads the awakening tree of the selected hero into a scroll area and lets two buttons zoom it.
 * Once the tree has arrived, its nodes are gathered from its direct children, and each visible one
 * is started with the nodes that open it. Later changes of the hero aren't handled here: the tree
 * is placed on selection only.
 */
#include "base/records/heroes/br_unit_info.h"
#include "data/rules/heroes/awakening.h"
#include "data/rules/heroes/looks/objects.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/scroll_area.h"
#include "screens/awakening/unit_awaken_tree_part_ui.h"
#include "screens/awakening/unit_detail_skill_tree_scene_init.h"
#include "widgets/small/quick_presses.h"

// The hero's tree, to be dragged and zoomed.
class UnitDetailSkillTreeUI : public Component {
public:
    Link<UnitDetailSkillTreeSceneInit> dependencyData;
    Link<ScrollArea> scrollRect;
    Link<Button> scaleUpBtn, scaleDownBtn;
    float scaleMultipiler = 0.25f;
    float scaleMax = 1;
    float scaleMin = 0.5f;
    FIELDS_OF(Component, dependencyData, scrollRect, scaleUpBtn, scaleDownBtn, scaleMultipiler, scaleMax, scaleMin)

protected:
    void Start() override
    {
        SetScale(scaleMax);
        // With the default values the scale goes from 1 to 0.75 and 0.5 on the way down, and
        // further presses leave it at 0.5.
        QuickPresses(*scaleUpBtn).Subscribe(this, [this] { SetScale(scale + scaleMultipiler); });
        QuickPresses(*scaleDownBtn).Subscribe(this, [this] { SetScale(scale - scaleMultipiler); });
        dependencyData->OnSelectUnit().Subscribe(this, [this](const Ref<BRUnitInfo>& hero) {
            // The tree comes later through a stream, so the hero is captured with it and the nodes
            // are started with the one it was made for.
            BMUnit::InstantiateAwakenTreePrefab(*hero).NotNone().Subscribe(
                this, [this, hero](Link<SceneObject> tree) { PlaceTree(tree, hero); });
        });
    }

private:
    void SetScale(float value)
    {
        // The clamped value is what is stored, so presses beyond a limit don't add up and the
        // first press back takes effect at once.
        scale = std::max(scaleMin, std::min(value, scaleMax));
        scrollRect->content->transform.SetLocalScale(scale);
        scrollRect->SetContentPosition({0, 0});
    }

    void PlaceTree(Link<SceneObject> tree, const Ref<BRUnitInfo>& hero)
    {
        tree->SetParent(scrollRect->content);
        // The content takes the tree's size, so that the scroll area can reach all of it.
        scrollRect->content->transform.SetSize(tree->transform.Size());
        listAwaken.clear();
        for (const auto& child : tree->Children())
            if (const auto node = child->Get<UnitAwakenTreePartUI>())
                listAwaken.push_back(node);
        // This is a second pass because PrerequisitesOf searches the whole list: a node may depend
        // on a sibling that comes after it. Hidden nodes aren't started, but they stay in the list
        // and can still be found as prerequisites.
        for (const auto& node : listAwaken)
            if (node->Object()->IsOn())
                node->Init(hero, PrerequisitesOf(hero->ID, node->awakenPartsID));
    }

    // A part that asks for nothing but the first grade hangs on the root.
    UnitAwakenTreePartUI::Nodes PrerequisitesOf(std::int32_t unitID, std::int32_t partsID) const
    {
        const auto ids = BMUnit::GetUnitAwakenPartsPrevOpenParts(unitID, partsID);
        UnitAwakenTreePartUI::Nodes nodes;
        for (const auto& node : listAwaken)
            if (std::ranges::count(ids, node->awakenPartsID) > 0)
                nodes.push_back(node);
        const auto root = std::ranges::find_if(listAwaken, [](const auto& node) { return node->IsRoot(); });
        // The list is also empty when the required parts have no node in this tree; the root then
        // stands in only if the grade condition is 0.
        if (nodes.empty() && root != listAwaken.end() && BMUnit::GetAwakenGradeCondition(unitID, partsID) == 0)
            nodes.push_back(*root);
        return nodes;
    }

    UnitAwakenTreePartUI::Nodes listAwaken;
    float scale = 1;
};
COMPONENT(UnitDetailSkillTreeUI)
