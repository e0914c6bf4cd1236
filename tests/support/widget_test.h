#pragma once

#include "content/assets/asset.h"
#include "engine/ui/graphics/label.h"
#include "support/interface_test.h"
#include "support/world_test.h"

// The base of tests of the sample content's widgets.
class WidgetTest : public WorldTest {
protected:
    // A template of a pack, on a canvas of its own.
    static Link<SceneObject> Place(std::string_view pack, std::string_view name)
    {
        return BMAsset::LoadAsObservable(pack, name).Value()->Instantiate(InterfaceTest::OnCanvas(R"({"at": "fill"})"));
    }

    // The shown labels at and below the object, with "|" between them.
    static std::string TextsOf(Link<SceneObject> object)
    {
        std::string texts;
        for (const auto& label : object->GetAllBelow<Label>(SceneObject::Search::ShownOnly))
            texts += (texts.empty() ? "" : "|") + label->Text();
        return texts;
    }
};
