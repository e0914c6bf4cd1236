#pragma once

#include "engine/scene/component.h"

class Button;
class Image;
class UnitDetailSkeletonHelper;
struct Sprite;

// One cast of the collection book's first page: the ids of three heroes' and two foes' paintings, and their places.
struct WorldCollectionIntroInfo {
    std::int32_t heroDetailID1 = -1;
    Vec2 heroPos1{};
    std::int32_t heroDetailID2 = -1;
    Vec2 heroPos2{};
    std::int32_t heroDetailID3 = -1;
    Vec2 heroPos3{};
    std::int32_t enemyDetailID1 = -1;
    Vec2 enemyPos1{};
    std::int32_t enemyDetailD2 = -1;
    Vec2 enemyPos2{};

    FIELDS(heroDetailID1, heroPos1, heroDetailID2, heroPos2, heroDetailID3, heroPos3, enemyDetailID1, enemyPos1, enemyDetailD2,
           enemyPos2)
};

// The page that covers the collection book until a category is chosen. Its pictures are drawn by lot.
class WorldCollectionIntroUI : public Component {
public:
    Link<Button> heroBtn, villianBtn, relicBtn;
    Link<UnitDetailSkeletonHelper> unit1, unit2, unit3, enemy1, enemy2;
    Link<Image> enemyBackImg, villanImg;
    std::vector<WorldCollectionIntroInfo> infos;
    std::vector<Ref<Sprite>> enemyBack, relicList; // for the two images, in their order
    FIELDS_OF(Component, heroBtn, villianBtn, relicBtn, unit1, unit2, unit3, enemy1, enemy2, enemyBackImg, villanImg, infos,
              enemyBack, relicList)

protected:
    void Start() override;
};
