#pragma once

#include "engine/scene/pack.h"
#include "engine/scene/scene_object.h"

// A tree of objects outside the scene, read once and copied for each use. Its text is one JSON node:
//
//   {"template": "Dialog",
//    "PopupboxConfirm": {"textDesc": "Desc"},
//    "/Title": {"text": "notice"},
//    "/Buttons": {"+ConfirmBtn": {"template": "AmberButton", "text": 80}}}
//
//   "template"   "pack:name": the node begins as a copy of that one, and all its other keys come on top
//   "Class"      a key with a capital is a component, with its fields by name; null takes it away
//   "+Name"      adds a child: a node, only the name of a template, or a list of either for several of one name
//   "/Path"      changes an object below, mostly one of the "template"; the path's first name may stand at any depth
//   "text"       the number or the name of the text that its label shows, or else that of its child "Label"
//   "at" ...     the keys of its Transform
//   "name", "active", "tag", "layer"
//
// A template or sprite without a pack is the theme's, and colours have the names of its palette: "cream", "night 55%".
//
// A link is a path from the component's object (".", "../Close", "Panel/Desc") or a name, which is looked for below the
// object and then further and further up. A link that isn't given finds the nearest object below that has the field's name,
// in any case, and fits the field; null keeps it none.
//
// Unknown classes and fields, unfit values and references that lead nowhere are logged, and the rest stands.
class Template {
public:
    // None when it is absent; text that is no JSON throws.
    static Ref<Template> Read(Pack& pack, std::string_view name);
    static Ref<Template> Resolve(Json address);
    // None when it is absent, or broken, which is logged.
    static Ref<Template> ReadScene(Pack& pack, std::string_view name);
    // `source` names it in the log, and its last part is the root's name unless the text has one.
    static Ref<Template> Parse(std::string_view text, std::string_view source);

    // The component and its field that the key "text" sets. Texts by id are the game's, which names them here.
    struct TextKey {
        std::string_view componentClass, field;
    };
    static inline TextKey textKey;

    explicit Template(std::unique_ptr<SceneObject> root) : root(std::move(root)) {}

    // As the last child of `parent`; none: at the top of the scene.
    Link<SceneObject> Instantiate(Link<SceneObject> parent) const { return root->Copy(parent); }
    // To look at only.
    const SceneObject& Root() const { return *root; }

private:
    std::unique_ptr<SceneObject> root;
};
