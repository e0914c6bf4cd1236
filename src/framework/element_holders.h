/*
 * Plain components that hold two to four links of one kind and have no behaviour. A screen gets
 * the holder from a copied row and reaches the elements through its numbered links, without
 * searching for them by name. What each number means is up to the template and the screen that
 * uses it.
 */
#pragma once

#include "engine/scene/scene_object.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/label.h"
#include "framework/text/bctm_pro.h"

// Let a screen copy a row of its template and reach the row's few elements.

class Pair2SceneObjectUI : public Component {
public:
    Link<SceneObject> obj1, obj2;
    FIELDS_OF(Component, obj1, obj2)
};

class Pair3SceneObjectUI : public Component {
public:
    Link<SceneObject> obj1, obj2, obj3;
    FIELDS_OF(Component, obj1, obj2, obj3)
};

class Pair2ImageUI : public Component {
public:
    Link<Image> image1, image2;
    FIELDS_OF(Component, image1, image2)
};

class Pair3ImageUI : public Component {
public:
    Link<Image> image1, image2, image3;
    FIELDS_OF(Component, image1, image2, image3)
};

class Pair4ImageUI : public Component {
public:
    Link<Image> image1, image2, image3, image4;
    FIELDS_OF(Component, image1, image2, image3, image4)
};

class Pair2TextUI : public Component {
public:
    Link<Label> text1, text2;
    FIELDS_OF(Component, text1, text2)
};

class Pair3TextUI : public Component {
public:
    Link<Label> text1, text2, text3;
    FIELDS_OF(Component, text1, text2, text3)
};

// Has the same link names as Pair2TextUI but holds BCTMPro texts, so a template must carry the one
// that its screen asks for.
class Pair2BCTMUI : public Component {
public:
    Link<BCTMPro> text1, text2;
    FIELDS_OF(Component, text1, text2)
};
