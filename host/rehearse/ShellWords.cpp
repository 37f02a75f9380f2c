// The shell: screens, pop-ups, tips and overlays.

#include "CommonTip.h"
#include "Shell.h"
#include "Texts.h"
#include "Vocabulary.h"

#include <fmt/format.h>

namespace rehearsal {

namespace {

using Names = std::span<const std::string_view>;

// By the numbers of E_Scene_State, E_Popup, E_Notice_Mode and E_Resume_Kind.
constexpr std::string_view kScreens[] = {"none",       "downxml",  "logo",   "loading", "resdown", "login",
                                         "initselpet", "mainmenu", "battle", "",        "modesel"};
// A name's position is its number, so "sound" gives 5. The empty names at 0 and 13 hold the place
// of numbers that have no name here; taking one out would shift all names after it.
constexpr std::string_view kPopups[] = {"",
                                        "sortmenu",
                                        "selauto",
                                        "battleresult",
                                        "battledefeat",
                                        "sound",
                                        "readmail",
                                        "initname",
                                        "guide",
                                        "changehero",
                                        "friendfunction",
                                        "fusion",
                                        "recharge",
                                        "",
                                        "getgold",
                                        "evolution",
                                        "dropinfo",
                                        "dungeoncheck",
                                        "addfriend",
                                        "storyresume",
                                        "rewards",
                                        "towerrewards",
                                        "towerrank",
                                        "monthcard",
                                        "bossawards",
                                        "eggs",
                                        "plot",
                                        "cartoon",
                                        "vip",
                                        "signin",
                                        "splitshield",
                                        "question"};
// A popup number added at the end without a name stops the build here. Only the count is compared,
// so two names in the wrong order would still pass.
static_assert(std::size(kPopups) == kPopupLast + 1);
// Counted like the pop-ups: "forced" is 3, and the empty first name keeps 0 from being chosen by a
// word.
constexpr std::string_view kNoticeModes[] = {"", "maintenance", "optional", "forced", "announcement"};
constexpr std::string_view kBubbleKinds[] = {"", "item", "hero"};

// Takes the next word and turns its position in the table into the enum's value: "hero" in
// kBubbleKinds is found at 2 and becomes E_Resume_Kind 2. This holds only while the table follows
// the numbers of the enum that the caller asks for.
template <class Enum>
Enum named(Words& words, Names names)
{
    const std::string word = words.word();
    if (const auto found = std::ranges::find(names, word); found != names.end())
        return static_cast<Enum>(found - names.begin());
    // The span looks at a constant table, so the names are copied before the gaps are taken out.
    // The message then lists only words that can be typed.
    std::vector known(names.begin(), names.end());
    std::erase(known, "");
    throw Failure(fmt::format("\"{}\" is none of: {}", word, fmt::join(known, " ")));
}

// The way to the game for nearly all words below. Commands may come before the program has
// started, and then this ends them with a readable failure before any pointer is followed.
CGameManager& game()
{
    if (!ShellLink::exists() || !popups())
        throw Failure("the game is not running");
    return *gameManager();
}

// The text is read in a statement of its own because the order in which a call evaluates its
// arguments isn't fixed. Read within the call, text and title could change places. Without a TITLE
// the title is empty.
void openTip(Words& words)
{
    const auto kind = static_cast<E_Tip_Type>(words.integer());
    const std::string text = words.text();
    game().openCommonTip(text, words.empty() ? "" : words.text(), kind);
}

// The first text stands before the loop so that the notice doesn't begin with a line break; each
// further one adds a break and itself. The texts A, B and C become three lines.
void openNotice(Words& words)
{
    const auto mode = named<E_Notice_Mode>(words, kNoticeModes);
    std::string text = words.text();
    while (!words.empty())
        text += '\n' + words.text();
    game().openNotice(text, mode);
}

// After the title the words are taken in threes until none are left; with no threes the list opens
// empty.
void openRewards(Words& words)
{
    const auto source = static_cast<E_Reward_Type>(words.integer());
    const std::string title = words.text();
    std::vector<T_RewardInfos> rewards;
    // Braces evaluate from left to right, which keeps the reads in the order KIND, COUNT, ID. The
    // same calls in parentheses could come in another order. The casts cut off what doesn't fit: a
    // KIND of 256 would become 0.
    while (!words.empty())
        rewards.push_back(
            {static_cast<uint8_t>(words.integer()), words.integer(), static_cast<uint16_t>(words.integer())});
    game().openRewards(source, title, textOf(40007), rewards);
}

// Kind and id are read before the call, and only the point is read within it, so the words are
// consumed in the order in which they are typed.
void openBubble(Words& words)
{
    const auto kind = named<E_Resume_Kind>(words, kBubbleKinds);
    const auto id = static_cast<uint16_t>(words.integer());
    game().getTipLayerCenter()->openItemResume(kind, id, words.point());
}

// Load does a part of the work with each call and answers true when it is through, so the loop
// needs no body. No frame is played in between, and nothing here looks at the progress.
void loadAtOnce(Words&)
{
    for (float progress = 0; !game().Load(progress);) {
    }
}

// The type is asked for only while the tip is visible, so 0 stands for a hidden one. Random play
// relies on that: it leaves a value of "0" out of what is shown, and waits for "no tip 0" as a
// sign that the game has answered.
int tipKind()
{
    const CCommonTip* tip = game().getTipLayerCenter()->getCommonTip();
    return tip->isVisible() ? tip->getTipType() : 0;
}

const Command load("load", "do the loading screen's work at once, without logging in", loadAtOnce);

// Each of these goes through game() before it reads its words, so without a running game the
// failure says that, and not that a name is wrong.
const Opener openers[] = {
    {"screen NAME", "switch to a screen; see the value \"screen\"",
     [](Words& words) { game().runScene(named<E_Scene_State>(words, kScreens)); }},
    {"popup NAME", "a pop-up as it is; a wrong name lists them all",
     [](Words& words) { game().getTipLayerCenter()->openPopup(named<E_Popup>(words, kPopups)); }},
    {"tip KIND TEXT [TITLE]", "the common tip; KIND is a number of E_Tip_Type", openTip},
    {"notice MODE TEXT...", "maintenance, optional, forced or announcement; a TEXT for each line", openNotice},
    {"rewards SOURCE TITLE [KIND COUNT ID]...", "the reward list", openRewards},
    {"bubble item|hero ID X Y", "what holding an icon shows", openBubble},
    {"floating TEXT", "a screen tip", [](Words& words) { game().setScreenTip(words.text()); }},
    {"busy", "the overlay of a request that is under way", [](Words&) { game().registerWaitControl(); }},
};

// The scene state is an index into kScreens, so a new state needs a name there too. "screen" asks
// ShellLink directly and not game(). Random play compares these names, such as "mainmenu" and
// "battle", so renaming one changes what it does.
const Value values[] = {
    {"screen", "logo modesel downxml resdown loading login initselpet mainmenu battle none",
     [] { return kScreens[ShellLink::get().getSceneState()]; }},
    {"popup NAME", "whether it is shown",
     [](Words& words) { return game().isPopupShown(named<E_Popup>(words, kPopups)); }},
    {"tip", "the kind of the common tip; 0 while it is hidden", tipKind},
    {"busy", "whether the busy overlay is up", [] { return game().getStateCenter()->isWaitShown(); }},
};

} // namespace

} // namespace rehearsal
