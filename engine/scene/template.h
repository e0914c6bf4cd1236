#pragma once
#include "engine/scene/pack.h"
#include "engine/scene/scene_object.h"

// A tree of objects outside the scene, read once and copied for each use. Its text is one JSON node:
//
//   "name", "active", "tag", "layer"   of the object; and the keys of its Transform
//   "components"   {"Class": {its fields by name}}
//   "children"     [nodes]
//   "template"     "pack:name": the node begins as a copy of that one, and all its other keys come on top
//   "set"          {"path below": {node keys}}: changes objects below, mostly those of the "template"
//
// A link is a path from the component's object (".", "../Close", "Panel/Desc") or a name, which is looked for below the
// object and then further and further up. A component given as null is taken away. Unknown classes and fields, unfit
// values and references that lead nowhere are logged, and the rest stands.
class Template {
public:
    // None when it is absent; text that is no JSON throws.
    static Ref<Template> Read(Pack& pack, std::string_view name);
    static Ref<Template> Resolve(Json address) { return ResolveAsset<Template>(address); }
    // None when it is absent, or broken, which is logged.
    static Ref<Template> ReadScene(Pack& pack, std::string_view name);
    // `source` names it in the log, and its last part is the root's name unless the text has one.
    static Ref<Template> Parse(std::string_view text, std::string_view source);

    explicit Template(std::unique_ptr<SceneObject> root) : root(std::move(root)) {}

    // As the last child of `parent`; none: at the top of the scene.
    Link<SceneObject> Instantiate(Link<SceneObject> parent) const { return root->Copy(parent); }
    // To look at only.
    const SceneObject& Root() const { return *root; }

private:
    std::unique_ptr<SceneObject> root;
};
