// The pages that show all particle files and skeletons of the package.

#include "Actions.h"
#include "Armature.h"
#include "Files.h"
#include "ParticleSystem.h"
#include "ShowcasePages.h"

#include <algorithm>
#include <filesystem>
#include <set>

using namespace engine;

namespace showcase {

namespace {

/// One field of a page.
struct Exhibit {
    std::string caption;
    std::function<void(Node& field, Size room)> build;
};

/// The names, in order, under which the game finds the files with this ending.
std::set<std::string> packageFiles(std::string_view ending)
{
    // A set, so that a name found in several folders is listed once. Cutting off the folder leaves
    // the name relative to it.
    std::set<std::string> names;
    for (const std::string& folder : Files::searchFolders()) {
        // With an error code to fill, the iterator of a folder that can't be opened equals the end
        // instead of throwing, and the loop passes over that folder.
        std::error_code missingFolder;
        for (const auto& entry : std::filesystem::recursive_directory_iterator(folder, missingFolder))
            if (entry.path().extension() == ending)
                names.insert(entry.path().string().substr(folder.size()));
    }
    return names;
}

std::string baseName(const std::string& fileName)
{
    return std::filesystem::path(fileName).stem();
}

std::vector<Showcase::Page> paged(const std::string& title, const std::vector<Exhibit>& exhibits, int columns, int rows)
{
    std::vector<Showcase::Page> pages;
    for (auto first = exhibits.begin(); first != exhibits.end();) {
        // The last page takes what is left: 45 exhibits on pages of 4 x 5 make 20, 20 and 5.
        // Without exhibits there is no page at all.
        const auto end = first + std::min<ptrdiff_t>(columns * rows, exhibits.end() - first);
        // The page keeps its own copy of its exhibits, because it is built anew at each turn, long
        // after the vector they came from is gone.
        pages.push_back({title, [=, shown = std::vector(first, end)](Node& page) {
                             Shelf shelf(page, columns, rows);
                             for (const Exhibit& exhibit : shown)
                                 exhibit.build(shelf.next(exhibit.caption), shelf.fieldSize());
                         }});
        first = end;
    }
    return pages;
}

/// Shrinks the system until its particles about fit, and starts it again whenever it has finished.
void showParticles(const std::string& fileName, Node& field, Size room)
{
    ParticleSystem* system = put(field, {}, ParticleSystem::create(fileName));
    const ParticleRecipe& recipe = system->recipe();
    // An estimate of how far a particle gets from the middle: where it may start, plus the way it
    // flies in its mean life, plus half its size. A start within 25, a speed of 100 for 1 second
    // and a size of 30 give 25 + 100 + 15 = 140; in a field with room for 160 the scale is then 80
    // / 140, about 0.57. Small effects are never enlarged.
    const float reach = std::max(recipe.x.variance, std::abs(recipe.y.mean) + recipe.y.variance) +
                        std::abs(recipe.speed.mean) * recipe.life.mean +
                        std::max(recipe.size.mean, recipe.endSize.mean) / 2;
    field.setScale(std::min(1.f, room.width / 2 / reach));

    if (recipe.isEndless() && recipe.follow == ParticleFollow::Free)
        system->run(forever(sequence(moveTo(0.4f, {45, 0}), moveTo(0.4f, {-45, 0}))));
    // Looks twice a second whether the system is done. The action runs on the very node it
    // captures.
    system->run(forever(sequence(delay(0.5f), call([system] {
                                     if (system->hasFinished())
                                         system->restart();
                                 }))));
}

/// Scaled so that the field stands for the whole screen.
void showAnimation(const std::string& name, const std::string& animation, Node& field, Size room)
{
    Armature* armature = put(field, {}, Armature::create(name));
    field.setScale(room.height / 1000);
    armature->play(animation);
    // Each completion starts a pause of half a second and then the same animation, whose end calls
    // this again, so it repeats for as long as the page stands.
    armature->setCompletionCallback([armature, animation](std::string_view) {
        armature->run(sequence(delay(0.5f), call(armature, &Armature::play, animation)));
    });
}

} // namespace

std::vector<Showcase::Page> particlePages()
{
    std::vector<Exhibit> exhibits;
    // Sprite sheets are .plist files too, so the content decides which ones are particles. A file
    // that can't be read counts as empty and is left out.
    for (const std::string& file : packageFiles(".plist"))
        if (Files::read(file).value_or("").find("<particles") != std::string::npos)
            exhibits.push_back({baseName(file), std::bind_front(showParticles, file)});
    return paged("Particles", exhibits, 4, 5);
}

std::vector<Showcase::Page> skeletonPages()
{
    std::vector<Exhibit> moving, standing;
    for (const std::string& file : packageFiles(".ExportJson")) {
        // Registering comes first, since the lookup by name below is used without a test for null.
        // It relies on the skeleton being known by the file's base name.
        registerSkeleton(file);
        const std::string name = baseName(file);
        const auto skeleton = Skeleton::find(name);
        for (const auto& entry : skeleton->animations)
            moving.push_back({name + " " + entry.first, std::bind_front(showAnimation, name, entry.first)});
        // A skeleton without animations would appear on no page otherwise. These need less room
        // and go 12 to a page instead of 4.
        if (skeleton->animations.empty())
            standing.push_back({name, [name](Node& field, Size) { field.addChild(Armature::create(name)); }});
    }
    std::vector<Showcase::Page> pages = paged("Animations", moving, 2, 2);
    std::ranges::move(paged("Skeletons", standing, 3, 4), std::back_inserter(pages));
    return pages;
}

} // namespace showcase
