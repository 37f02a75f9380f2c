/*
 * Fetches a list of patches and installs them one by one. postHttpVersion asks for the list, the
 * reply fills m_Queue, and setUpdate starts on its front entry; each installed patch leaves the
 * queue and starts the next, until the queue is empty. The store remembers the last installed
 * number, which goes out with every request for the list, so a run that broke off continues from
 * there. m_BatchSize has to be set before a download starts, since the progress is measured
 * against it.
 */
#include "CurlResDown.h"

#include "Files.h"
#include "Numbers.h"
#include "PlatformManager.h"
#include "Shell.h"
#include "StaticDB.h"
#include "Store.h"
#include "Toolkit.h"
#include "Utilities.h"
#include "Zip.h"

namespace {

constexpr uint16_t kTextCheckingForUpdates = 40498;
constexpr uint16_t kTextUpdateComplete = 40499;
constexpr uint16_t kTextUpdateFailed = 40768;

// In the store: the number of the last patch that was installed whole, and the build that it belongs to.
constexpr std::string_view kPatchKey = "SmallVersion";
constexpr std::string_view kBuildKey = "LastVersion";

/// Seconds before each repeat of a request for the list. After the last one the player is asked.
constexpr float kListRepeats[] = {1, 2, 4};
// 512 MiB, the size limit of each download.
constexpr uint64_t kLargestArchive = 512 << 20;
constexpr float kSecondsOfSuccess = 1.5f;

std::string patchFolder()
{
    // The version is part of the path, so each build searches only its own patches.
    return Files::writableFolder() + g_strVer + "/";
}

/// Outside the patch folder and of a name of our own, so that a patch list can't choose a file to overwrite.
std::string archivePath()
{
    return Files::writableFolder() + "patch.zip";
}

std::string installedPatch()
{
    return Store::getString(kPatchKey, "0");
}

void noteInstalled(int64_t number)
{
    // Number and build are written together, because forgetPatchesOfOlderBuild judges the one by
    // the other.
    Store::setString(kPatchKey, std::to_string(number));
    Store::setString(kBuildKey, g_strVer);
}

bool unpackArchive()
{
    const std::unique_ptr<Zip> archive = Zip::open(archivePath());
    // An archive without entries counts as a failure, as does one that doesn't open. The Zip is
    // gone when this returns, before the caller removes its file.
    return archive && !archive->entries().empty() && archive->extractTo(patchFolder());
}

} // namespace

void CCurlResDown::usePatchFolder()
{
    Files::makeFolder(patchFolder());
    Files::addSearchFolder(patchFolder());
}

void CCurlResDown::forgetPatchesOfOlderBuild()
{
    // Without a stored build the current one is assumed, so nothing is reset. A reset also stores
    // the new build and therefore happens once.
    if (Version_StrToInt(Store::getString(kBuildKey, g_strVer)) < Version_StrToInt(g_strVer))
        noteInstalled(0);
}

bool CCurlResDown::init()
{
    if (!CZRUpdateLayer::init())
        return false;

    const Page page(this);
    page.picture({320, 60}, "new_02/LoadingBack.png");
    m_Bar = page.bar({320, 60}, "new_02/LoadingBar.png", 0);
    m_Label = page.text({320, 60}, 39, textOf(kTextCheckingForUpdates));
    return true;
}

// The check

void CCurlResDown::postHttpVersion(const std::string& url)
{
    if (!m_CheckEnabled)
        return DownXMLEvents::get().startConnect();
    m_ListUrl = url;
    m_ListFailures = 0;
    m_Queue.clear();
    postHttpUrl();
}

void CCurlResDown::postHttpUrl()
{
    // A new check replaces a repeat that is still waiting and a request that is still running, so
    // that only one reply is handled.
    unschedule(&CCurlResDown::postHttpUrl);
    Http::cancel(m_Request);
    m_Request = Http::send(pageRequest(m_ListUrl, "version=" + installedPatch()), this,
                           std::bind_front(&CCurlResDown::onHttpSmallVersionResUpdateCompleted, this));
}

void CCurlResDown::onHttpSmallVersionResUpdateCompleted(const HttpResponse& response)
{
    if (!response.succeeded || response.body.empty()) {
        logInfo("response failed:SmallVersionResUpdateCompleted");
        logInfo("error buffer: {}", response.error);
        // The index grows with each failure: repeats follow after 1, 2 and 4 seconds, and the
        // fourth failure asks the player.
        if (m_ListFailures < std::ssize(kListRepeats))
            return scheduleOnce(&CCurlResDown::postHttpUrl, kListRepeats[m_ListFailures++]);
        return offerAnotherTry();
    }

    m_Queue = readPatchList(response.body, g_strVer, leadingInteger(installedPatch()));
    setShow(false);
    if (m_Queue.empty())
        DownXMLEvents::get().startConnect();
    else
        openTip(word("需要更新!"), kTipResUpdate);
}

// The download

void CCurlResDown::setUpdate(bool show, unsigned)
{
    if (!show)
        return;
    // Taken anew at every start, so a second try after a failed patch counts only what is left.
    m_BatchSize = m_Queue.size();
    if (!m_Queue.empty())
        return postNextRequest();

    // It was the list that failed.
    m_Bar->setPercentage(0);
    m_Label->setString(textOf(kTextCheckingForUpdates));
    postHttpVersion(m_ListUrl);
}

void CCurlResDown::postNextRequest()
{
    // The entry stays in the queue while it is fetched; HttpUrlCompleted reads its number from
    // there.
    if (!m_Queue.empty())
        return StartDown(m_Queue.begin()->second);
    m_Bar->setPercentage(100);
    m_Label->setString(textOf(kTextUpdateComplete));
    scheduleOnce(&CCurlResDown::onEnterGame, kSecondsOfSuccess);
}

void CCurlResDown::StartDown(const std::string& url)
{
    logInfo("downURL:{}", url);
    showProgress(0);
    const auto onProgress = [this](uint64_t received, uint64_t total) {
        // Without a known total there is no share to show, and the bar stays where it is.
        if (total > 0)
            showProgress(static_cast<float>(received) / static_cast<float>(total));
    };
    m_Request = Http::send(
        {.url = url, .body = "test", .saveAs = archivePath(), .sizeLimit = kLargestArchive, .onProgress = onProgress},
        this, std::bind_front(&CCurlResDown::HttpUrlCompleted, this));
}

void CCurlResDown::showProgress(float shareOfArchive)
{
    const auto finished = static_cast<float>(m_BatchSize - m_Queue.size());
    // With one of four patches done and half of the second received, (1 + 0.5) * 100 / 4 is 37.5
    // and shows as 37.
    const float percent = std::floor((finished + shareOfArchive) * 100 / static_cast<float>(m_BatchSize));
    m_Bar->setPercentage(percent);
    m_Label->setString(formatString("Update... %d%%", static_cast<int>(percent)));
}

void CCurlResDown::HttpUrlCompleted(const HttpResponse& response)
{
    const int64_t number = m_Queue.begin()->first;
    const bool installed = response.succeeded && unpackArchive();
    // Removed after success and failure alike, so that no archive is left behind.
    Files::remove(archivePath());
    if (!installed) {
        logProblem("patch {} is not installed: {}", number,
                   response.succeeded ? "it can't be unpacked" : response.error);
        return offerAnotherTry();
    }

    // Noted before the next download, so a later failure doesn't cost the patches already
    // installed. A patch that failed has returned above and remains first in the queue.
    noteInstalled(number);
    m_Queue.erase(number);
    CStaticDB::Instance()->initMapResume(); // the other tables are read once a start, by the loading screen
    postNextRequest();
}

/// Its OK shows this screen again; its Cancel plays with what is installed.
void CCurlResDown::offerAnotherTry()
{
    setShow(false);
    openTip(kTextUpdateFailed, kTipResUpdateSkip);
}

void CCurlResDown::onEnterGame()
{
    setShow(false);
    DownXMLEvents::get().startConnect();
}
