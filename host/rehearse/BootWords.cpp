// The start-up: patches for the server to offer, and what a login has led to.

#include "Files.h"
#include "NetWorker.h"
#include "Picture.h"
#include "Player.h"
#include "Program.h"
#include "Sol.h"
#include "Vocabulary.h"
#include "WriteZip.h"

using namespace engine;

namespace rehearsal {

namespace {

// A missing file ends the rehearsal here, so callers use the bytes without a check.
std::string packageFile(const std::string& name)
{
    if (const auto bytes = Files::read(name))
        return *bytes;
    throw Failure("there is no file " + name);
}

// Changes the first occurrence of `before` only. The rows are decrypted in place, edited as plain
// text and encrypted again, so what goes into the patch has the same form as the file it came
// from.
std::string changedTable(const std::string& name, const std::string& before, const std::string& after)
{
    std::string rows = packageFile(name);
    Sol::Instance()->DecryptData(rows);
    const size_t found = rows.find(before);
    if (found == std::string::npos)
        throw Failure(name + " doesn't hold \"" + before + "\"");
    // `after` may be longer or shorter than `before`.
    rows.replace(found, before.size(), after);
    Sol::Instance()->EncryptData(rows);
    return rows;
}

/// The name and the bytes of one file of a patch.
std::pair<std::string, std::string> readEntry(Words& words)
{
    // Takes three words before it looks at the kind, and a fourth for a table alone. So `table
    // NAME OLD NEW` reads OLD as `first`, and its NAME is both the file to read and the name in
    // the patch.
    const std::string kind = words.word();
    const std::string name = words.word();
    const std::string first = words.word();
    if (kind == "copy")
        return {name, packageFile(first)};
    if (kind == "table")
        return {name, changedTable(name, first, words.word())};
    if (kind == "write")
        return {name, first};
    throw Failure("\"" + kind + "\" is none of: copy table write");
}

void offerPatch(Words& words)
{
    const int number = words.integer();
    std::vector<std::pair<std::string, std::string>> entries;
    // Entries have no separator: each call takes exactly the words of its kind, and the next word
    // must be the kind of another file.
    while (!words.empty())
        entries.push_back(readEntry(words));
    // The number is part of the file name, so patch 3 is written to offered_3.zip and doesn't
    // overwrite patch 2. Offering a number again replaces its earlier entry.
    localServer().options().patches[number] =
        writeZip(fmt::format("{}offered_{}.zip", Files::writableFolder(), number), entries);
}

void replacePatchList(Words& words)
{
    // Each word becomes a line of its own, so a line with blanks in it has to stand in quotes.
    // Without any words the page is still replaced, by an empty one.
    std::string list;
    while (!words.empty())
        list += words.word() + '\n';
    // This changes the options of the running server; `restart-server` hands them on to the next
    // one.
    localServer().options().mischief.replacedPages["/patch_list.txt"] = list;
}

const Command commands[] = {
    {"patch NUMBER FILE...", "the server offers it; FILE: copy NAME SOURCE, table NAME OLD NEW or write NAME WORD",
     offerPatch},
    {"patchlist LINE...", "the server answers with this list of patches", replacePatchList},
};

const Value values[] = {
    {"connected", "to any server", [] { return NetWorker::Instance()->isConnected(); }},
    {"playername", "", [] { return CPlayer::Instance()->getName(); }},
    {"herolevel KIND", "of the player's first hero of that kind; 0 without one",
     [](Words& words) {
         // The first match in the order of the container counts, even if a later hero of that kind
         // has a higher level. `int{}` gives both returns the same type, which the lambda needs.
         const int kind = words.integer();
         for (const auto& [id, hero] : CPlayer::Instance()->getHeroInfos())
             if (hero.baseId == kind)
                 return int{hero.level};
         return 0;
     }},
    {"written NAME", "what that file of the writable folder holds, or none",
     [](Words& words) { return Files::read(Files::writableFolder() + words.word()).value_or("none"); }},
    {"width PICTURE", "of the file that the name leads to now",
     [](Words& words) { return findPicture(words.word()).size.width; }},
};

} // namespace

} // namespace rehearsal
