/*
 * Finds pictures by name and puts them on sprites, deciphering protected files on the way.
 * `decryptedName` adds a deciphered picture to the engine under a name of its own, which the other
 * functions then use like any other. A failure travels on as an empty name.
 */
#include "SpriteFrames.h"

#include "Director.h"
#include "Files.h"
#include "Log.h"
#include "Utilities.h"

using namespace engine;

std::string decryptedName(std::string_view file)
{
    if (file.empty())
        return {};
    std::string name = fmt::format("{}_decrypt", file);
    // "a.png" is kept as "a.png_decrypt"; finding it here saves another reading. A miss is normal
    // on first use, hence the quiet lookup.
    if (findPictureQuietly(name))
        return name;

    const auto bytes = readEncryptedImage(file);
    if (bytes && addPicture(name, *bytes))
        return name;
    logProblem("Invalid GetSpriteFrameWithTexName texName: {}", file);
    return {};
}

Picture DecryptImg(std::string_view file)
{
    return GetSpriteFrame(decryptedName(file));
}

Picture GetSpriteFrame(std::string_view name)
{
    return name.empty() ? Picture() : findPicture(name);
}

void SetSpriteDisplayFrame(Sprite* sprite, std::string_view name)
{
    if (sprite && !name.empty())
        sprite->setPicture(name);
}

void SetSpriteDisplayFrameWithEncryptTexName(Sprite* sprite, std::string_view file)
{
    SetSpriteDisplayFrame(sprite, decryptedName(file));
}

bool SaveScreen(std::string_view name)
{
    return director().takePicture().savePng(Files::writableFolder() + std::string(name));
}
