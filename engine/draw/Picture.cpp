/*
 * Finds pictures by name and keeps their textures to the end of the program. The free functions go
 * through one `PictureCache`, which looks among the frames of sheets and added pictures first and
 * then among files, decoding a file when it is first asked for. On each access the cache first
 * checks whether the search folders have changed. A `Picture` is a value naming a texture and a
 * part of it, and its methods just compute with those shares.
 */
#include "Picture.h"

#include "Files.h"
#include "Image.h"
#include "Log.h"
#include "Texture.h"
#include "Xml.h"

#include <algorithm>
#include <deque>
#include <map>
#include <set>

namespace engine {

namespace {

/// A single picture that could fill a phone's screen counts as a backdrop.
constexpr int kBackdropPixels = 640 * 960;

// `std::less<>` lets a `string_view` be looked up without making a string of it.
template <class Value>
using ByName = std::map<std::string, Value, std::less<>>;

/// All pictures by their names. When the search folders change it looks at every file again, and decodes those anew
/// whose content is another. It keeps the files' bytes, a small part of their pixels, so that a texture that has left
/// the graphics card comes back as it was, whatever has become of its file.
class PictureCache {
public:
    static PictureCache& instance()
    {
        static auto* cache = new PictureCache; // like the display, it stays to the end
        cache->followSearchFolders();
        return *cache;
    }

    /// Without `company`, the size decides.
    Picture find(std::string_view name, bool expected, std::optional<Company> company = {})
    {
        // A frame or an added picture hides a file of the same name.
        if (const auto frame = m_Frames.find(name); frame != m_Frames.end())
            return frame->second;
        // The answer is remembered even when there is no file, so the log line comes once. A quiet
        // search does not use it up: `expected` is tested before the exchange.
        File& file = fileNamed(name, company);
        if (file.missing && expected && !std::exchange(file.reported, true))
            logProblem("The picture {} is missing", name);
        return file.picture;
    }

    bool loadSheet(std::string_view listFile, Company company)
    {
        // A failure is remembered as well, so a broken list is not read at each call. A known
        // sheet keeps the company it was first loaded with.
        if (const auto known = m_Sheets.find(listFile); known != m_Sheets.end())
            return known->second.loaded;
        return m_Sheets.emplace(listFile, Sheet{readSheet(listFile, company), company}).first->second.loaded;
    }

    Picture add(std::string_view name, std::string_view content)
    {
        const Picture picture = decode(name, content, {});
        if (picture)
            m_Frames[std::string(name)] = picture;
        return picture;
    }

    Picture add(const Image& image, Company company, Texture::MakeImage again)
    {
        return m_Textures.emplace_back(image, company, std::move(again)).whole();
    }

private:
    // An empty `picture` with `missing` false is a file that could be read but not decoded;
    // `Image::decode` has logged that already.
    struct File {
        Picture picture;
        bool missing = false;
        bool reported = false;
    };

    struct Sheet {
        bool loaded;
        Company company;
    };

    void followSearchFolders()
    {
        // `exchange` stores the new generation and hands back the old one, so the work is done
        // once per change.
        if (std::exchange(m_Generation, Files::generation()) == Files::generation())
            return;
        // The textures and `m_ByContent` stay, because pictures already handed out point to the
        // former, and unchanged files find their picture again through the latter.
        m_Files.clear();
        m_Frames.clear();
        // The sheets are moved out before the loop. Otherwise `loadSheet` would find them known
        // and read nothing, and it would add to the map being walked.
        for (const auto& [listFile, sheet] : std::exchange(m_Sheets, {}))
            if (sheet.loaded && Files::exists(listFile))
                loadSheet(listFile, sheet.company);
    }

    File& fileNamed(std::string_view name, std::optional<Company> company)
    {
        if (const auto known = m_Files.find(name); known != m_Files.end())
            return known->second;
        const auto content = Files::read(name);
        return m_Files[std::string(name)] = content ? File{decode(name, *content, company)} : File{.missing = true};
    }

    Picture decode(std::string_view name, std::string_view content, std::optional<Company> company)
    {
        // A new content gets an empty entry, filled below if decoding works. Files of equal
        // content share one texture, and the first to bring it settles the company. The reference
        // stays good, since a map does not move its entries.
        Picture& picture = m_ByContent[{content.size(), std::hash<std::string_view>{}(content)}];
        if (picture)
            return picture;
        if (const auto image = Image::decode(content, name)) {
            // 512 x 512 is 262144 pixels and goes among the small ones; 640 x 960 is exactly the
            // limit and lies apart.
            const Company bySize = image->width * image->height < kBackdropPixels ? Company::Mixed : Company::Apart;
            // The function outlives this call, so it owns copies of the bytes and the name. Should
            // decoding fail then, one transparent pixel takes the place.
            picture = add(*image, company.value_or(bySize), [bytes = std::string(content), name = std::string(name)] {
                return Image::decode(bytes, name).value_or(Image{1, 1, {{0, 0, 0, 0}}});
            });
        }
        return picture;
    }

    bool readSheet(std::string_view listFile, Company company)
    {
        const XmlDocument list = XmlDocument::load(listFile);
        if (!list)
            return false;
        // Goes through `find`, so the sheet's picture is cached like any other file and a missing
        // one is logged.
        const Picture whole =
            find(std::string(Files::folderOf(listFile)).append(list.root().getString("picture")), true, company);
        if (!whole)
            return false;

        const Rect room{{}, whole.size};
        // Catches doubles within this list. A frame of the same name from an earlier sheet is
        // replaced.
        std::set<std::string_view> names;
        for (const XmlElement frame : list.root().children("frame")) {
            const std::string_view name = frame.getString("name");
            const Rect area{{frame.getInt("x"), frame.getInt("y")}, {frame.getInt("w"), frame.getInt("h")}};
            // A frame that sticks out is cut by `overlap` and no longer equals itself: x 100 and w
            // 64 in a picture 128 wide leave a width of 28.
            if (name.empty() || !names.insert(name).second || area.overlap(room) != area)
                logProblem("{}: the frame \"{}\" stands twice, has no name or leaves its picture", listFile, name);
            else
                m_Frames[std::string(name)] = whole.part(area);
        }
        return true;
    }

    // A deque, because adding at its end moves no element, and pictures hold pointers to these.
    std::deque<Texture> m_Textures;
    ByName<Picture> m_Frames;
    ByName<File> m_Files;
    ByName<Sheet> m_Sheets;
    std::map<std::pair<size_t, size_t>, Picture> m_ByContent; ///< by length and hash
    unsigned m_Generation = Files::generation();
};

Picture makeStandIn()
{
    constexpr int kSide = 16;
    std::array<Rgba, kSide * kSide> pixels;
    // Squares of 4 x 4: index 5 is column 5 of row 0, sum 1, the bright colour; index 69 is column
    // 5 of row 4, sum 2, the dark one.
    for (int index = 0; index < kSide * kSide; ++index)
        pixels[index] = (index % kSide / 4 + index / kSide / 4) % 2 ? Rgba{255, 0, 255} : Rgba{40, 0, 40};
    return addPixels(kSide, kSide, pixels);
}

} // namespace

Picture Picture::part(const Rect& area) const
{
    // Shares per point. A picture 64 wide from 0.25 to 0.5 has 1/256, so x 16 and w 32 give 0.3125
    // to 0.4375. In a mirrored picture the value is negative, and its parts come out mirrored too.
    const float across = (right - left) / size.width;
    const float down = (bottom - top) / size.height;
    const Vec2 corner{left + area.origin.x * across, top + area.origin.y * down};
    return {texture,  corner.x, corner.y, corner.x + area.size.width * across, corner.y + area.size.height * down,
            area.size};
}

Picture Picture::mirrored(bool leftToRight, bool upsideDown) const
{
    // Swapped shares make the texture run backwards, while the size stays as it was.
    Picture result = *this;
    if (leftToRight)
        std::swap(result.left, result.right);
    if (upsideDown)
        std::swap(result.top, result.bottom);
    return result;
}

Picture findPicture(std::string_view name)
{
    return name.empty() ? Picture{} : PictureCache::instance().find(name, true);
}

Picture findPictureQuietly(std::string_view name)
{
    return name.empty() ? Picture{} : PictureCache::instance().find(name, false);
}

Picture pictureOrStandIn(std::string_view name)
{
    const Picture picture = findPicture(name);
    return picture ? picture : standInPicture();
}

Picture standInPicture()
{
    static const Picture standIn = makeStandIn();
    return standIn;
}

Picture whitePicture()
{
    // Kept in a static, because `addPixels` does not recognise equal pixels and would add a
    // texture at each call.
    static const Picture white = addPixels(1, 1, std::array{Rgba{}});
    return white;
}

bool loadSheet(std::string_view listFile, Company company)
{
    return PictureCache::instance().loadSheet(listFile, company);
}

Picture addPicture(std::string_view name, std::string_view fileContent)
{
    return PictureCache::instance().add(name, fileContent);
}

Picture addPixels(int width, int height, std::span<const Rgba> pixels)
{
    if (width <= 0 || height <= 0 || pixels.size() < static_cast<size_t>(width) * height)
        return {};
    // The copy frees the caller from keeping the pixels; a second one, in the function, can make
    // the texture again.
    const Image image{width, height, {pixels.begin(), pixels.end()}};
    return PictureCache::instance().add(image, Company::Mixed, [image] { return image; });
}

} // namespace engine
