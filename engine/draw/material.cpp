/*
 * Reads materials from JSON and reaches their properties by name. Two tables tie the names to
 * members of Material, and Parse, the getters and the setters look them up there through Find, so
 * one new row makes a member known to them all. An unknown property throws while a material is
 * being read, but is only logged when code asks for it or sets it.
 */
#include "engine/draw/material.h"

#include "engine/core/log.h"
#include "engine/scene/pack.h"

namespace {

template<class Value> struct Property {
    std::string_view name;
    // A pointer to a member belongs to no object, so one table serves all materials, to read and
    // to write.
    Value Material::* member;
};

// The tables are apart by type, so GetFloat does not know "_Color", nor GetColor "_Size".
constexpr Property<float> Floats[] = {
    {"_ColorStrength", &Material::colorStrength},
    {"_FillPhase", &Material::fillPhase},
    {"_OutlineWidth", &Material::outlineWidth},
    {"_ShadowX", &Material::shadowX},
    {"_ShadowY", &Material::shadowY},
    {"_Size", &Material::size},
};

constexpr Property<Color> Colors[] = {
    {"_Color", &Material::color},
    {"_FaceColor", &Material::faceColor},
    {"_FillColor", &Material::fillColor},
    {"_OutlineColor", &Material::outlineColor},
    {"_ShadowColor", &Material::shadowColor},
};

// Null when there is none of that name.
template<class Value, std::size_t count> Value Material::* Find(const Property<Value> (&properties)[count], std::string_view name)
{
    const auto found = std::ranges::find(properties, name, &Property<Value>::name);
    return found == std::end(properties) ? nullptr : found->member;
}

void LogUnknown(const Material& material, std::string_view property)
{
    Log::WarningOnce(fmt::format("material \"{}\" has no property {} of that kind", material.name, property));
}

// Throws JsonError.
Ref<Material> Parse(std::string_view name, Json source)
{
    auto material = Ref<Material>::Make();
    material->name = name;
    // What the source leaves out keeps the default of Material. `maskLayout` is not among the
    // keys, so it has to be set in code.
    for (const auto& [key, value] : source.Members()) {
        if (key == "shader")
            material->shader = FromJson<Shader>(value);
        else if (key == "additive")
            material->additive = value.AsBool();
        else if (key == "mask")
            material->mask = FromJson<Ref<Sprite>>(value);
        else if (const auto number = Find(Floats, key))
            (*material).*number = value.AsFloat();
        else if (const auto color = Find(Colors, key))
            (*material).*color = Color::FromJson(value);
        else
            throw JsonError(fmt::format("a material has no property {}", key));
    }
    return material;
}

} // namespace

Ref<Material> Material::Read(Pack& pack, std::string_view name)
{
    // The first entry that has the material wins. One that is absent or lacks the name passes the
    // search on to the next.
    for (const std::string_view entry : {"materials.json", "fonts.json"}) {
        const auto text = pack.Read(entry);
        if (!text)
            continue;
        const JsonDocument document(*text);
        if (const Json source = document.Root()["materials"][name])
            return Parse(name, source);
    }
    return nullptr;
}

Ref<Material> Material::Resolve(Json source)
{
    // A material written in place has no name, so warnings about it show an empty one.
    return source.IsObject() ? Parse("", source) : ResolveAsset<Material>(source);
}

float Material::GetFloat(std::string_view property) const
{
    if (const auto member = Find(Floats, property))
        return this->*member;
    LogUnknown(*this, property);
    return 0;
}

Color Material::GetColor(std::string_view property) const
{
    if (const auto member = Find(Colors, property))
        return this->*member;
    LogUnknown(*this, property);
    return Color::Clear();
}

void Material::SetFloat(std::string_view property, float value)
{
    if (const auto member = Find(Floats, property))
        this->*member = value;
    else
        LogUnknown(*this, property);
}

void Material::SetColor(std::string_view property, const Color& value)
{
    if (const auto member = Find(Colors, property))
        this->*member = value;
    else
        LogUnknown(*this, property);
}

Material& Material::Own(Ref<Material>& held)
{
    // None also counts as not the only holder, which leads to the plain material. The answer to
    // Own holds only while `held` keeps its record; once `held` has been copied, ask Own again
    // before writing.
    if (!held.IsOnlyHolder())
        held = held ? held.Clone() : Ref<Material>::Make();
    return *held;
}
