/*
 * Fetches the shared interface materials by resource name: masks, grey scale, popup blur, and the
 * looks for grades and unit classes. Each method is static and asks TakeAsset anew on every call,
 * so no reference is stored in BRLocalData and Clear has no effect on them. The names are plain
 * strings that the compiler can't check, so renaming an asset means changing its string here too.
 */
#include "data/player/br_local_data.h"
#include "engine/core/ref.h"
#include "engine/draw/material.h"
#include "engine/scene/pack.h"

Ref<Material> BRLocalData::mask2DMaterial()
{
    return TakeAsset<Material>("res:mask2D");
}
Ref<Material> BRLocalData::mask3DMaterial()
{
    return TakeAsset<Material>("res:mask3D");
}
Ref<Material> BRLocalData::goldSceneCardMaterial()
{
    return TakeAsset<Material>("res:goldSceneCard");
}
Ref<Material> BRLocalData::grayScale()
{
    return TakeAsset<Material>("res:grayScale");
}
Ref<Material> BRLocalData::BlurCanvas()
{
    // The asset's name differs from the method's, so search for popupBlur when looking for its
    // uses.
    return TakeAsset<Material>("res:popupBlur");
}
Ref<Material> BRLocalData::GradeD()
{
    return TakeAsset<Material>("res:GradeD");
}
Ref<Material> BRLocalData::GradeC()
{
    return TakeAsset<Material>("res:GradeC");
}
Ref<Material> BRLocalData::GradeB()
{
    return TakeAsset<Material>("res:GradeB");
}
Ref<Material> BRLocalData::GradeA()
{
    return TakeAsset<Material>("res:GradeA");
}
Ref<Material> BRLocalData::GradeS()
{
    return TakeAsset<Material>("res:GradeS");
}
Ref<Material> BRLocalData::GradeSS()
{
    return TakeAsset<Material>("res:GradeSS");
}
Ref<Material> BRLocalData::GradeSSS()
{
    return TakeAsset<Material>("res:GradeSSS");
}
Ref<Material> BRLocalData::UnitClassA()
{
    return TakeAsset<Material>("res:UnitClassA");
}
Ref<Material> BRLocalData::UnitClassS()
{
    return TakeAsset<Material>("res:UnitClassS");
}
Ref<Material> BRLocalData::UnitClassSS()
{
    return TakeAsset<Material>("res:UnitClassSS");
}
Ref<Material> BRLocalData::UnitClassSSS()
{
    return TakeAsset<Material>("res:UnitClassSSS");
}
