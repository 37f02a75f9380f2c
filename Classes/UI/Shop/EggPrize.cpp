/*
 * Draws one result of an egg, as a hero's figure or as an item with its amount, and animates it.
 * create() settles the kind, the hero and the stars, and the other methods work from these. The
 * bursts of popUp() and the row of showStars() are children of the prize and scale with it,
 * whereas lightStars() puts its stars on a node that the caller chooses.
 */
#include "EggPrize.h"

#include "AudioManager.h"
#include "Fragments.h"
#include "GoodsIcon.h"
#include "HeroRecords.h"
#include "ShopRules.h"
#include "StarRow.h"
#include "StaticDB.h"
#include "Toolkit.h"

namespace {

constexpr int kMostStars = 6;
constexpr float kSecondsPerStar = 0.5f;
/// The spacing at which stars of their own size just touch.
constexpr float kStarWidth = 40;

/// Every particle file here ends by itself.
Placed<ParticleSystem> addBurst(const Page& page, Vec2 at, std::string_view file)
{
    const auto burst = page.particles(at, file);
    burst->setAutoRemove(true);
    return burst;
}

void _callStarArmature(Node& star)
{
    AudioManager::Instance()->PlayAudioEffect(kSoundStar);
    // The sparks are children of the star, one in front and one behind, so they stay with it while
    // it shrinks.
    const Page page(&star);
    addBurst(page, page.middle(), "Particle/StarAppear_0.plist");
    addBurst(page, page.middle(), "Particle/StarAppear_1.plist").z(-1);
}

} // namespace

EggPrize* EggPrize::create(const T_EggInfo& egg)
{
    auto* prize = make<EggPrize>();
    const CStaticDB& tables = *CStaticDB::Instance();
    const Page page(prize);
    prize->m_IsWholeHero = egg.kind == MSG_RESP_RANDOM::kHero;
    prize->m_Name = goodsName(prize->m_IsWholeHero ? Reward::Hero : Reward::Item, egg.id);

    if (prize->m_IsWholeHero) {
        prize->m_Hero = egg.id;
        const auto figure = page.icon({}, Icon::HeroDisplay, egg.id);
        // Brings any figure to a width of 270 points: one that is 540 wide gets the scale 0.5.
        figure.scale(kSize / figure->contentSize().width).run(bob(0.5f));
    } else {
        prize->m_Hero = heroOfFragment(egg.id);
        addGoodsIcon(page, {}, Reward::Item, egg.id).scale(2);
        page.text({94, -68}, 65, std::to_string(egg.count)).scale(1.4f).rightEnd();
    }
    // Capped, so that no row grows beyond six stars.
    prize->m_Stars = std::min<int>(tables.getHeroStarByBaseId(prize->m_Hero), kMostStars);
    return prize;
}

bool EggPrize::isRare() const
{
    // Fragments don't count, however many stars their hero has.
    return m_IsWholeHero && m_Stars >= kRareStars;
}

void EggPrize::popUp(float scale)
{
    // Starts small, overshoots and settles. For a scale of 0.75 that is 0.225, then 0.8625, then
    // 0.75.
    setScale(0.3f * scale);
    run(sequence(easeOut(scaleTo(0.15f, 1.15f * scale), 2), scaleTo(0.12f, scale)));
    if (!isRare())
        return;
    addBurst(Page(this), {}, "Particle/FiveStartHeroPu_0.plist").scale(1.9f).z(-1);
    addBurst(Page(this), {}, "Particle/FiveStartHeroPu_1.plist");
}

void EggPrize::showStars()
{
    Page(this).add({0, -kSize / 2}, StarRow::create(58, 1.5f))->setStars(m_Stars);
}

void EggPrize::lightStars(Node* parent, Vec2 middle, float spacing) const
{
    // A spacing of 60 gives 1.5, so a star appears at 3.3, shrinks to 1.35 and settles at 1.5. The
    // third star waits for one second. All are created at once but stay hidden until their turn.
    // They don't follow the prize, so it should be at rest by then.
    const float scale = spacing / kStarWidth;
    for (int star = 0; star < m_Stars; ++star)
        Page(parent)
            .picture(GetDistributionPos(star, m_Stars % 2, spacing, middle.x, middle.y), "new_ui/icon_star.png")
            .scale(2.2f * scale)
            .hidden()
            .run(sequence(delay(kSecondsPerStar * float(star)), show(), callWithNode(_callStarArmature),
                          scaleTo(0.1f, 0.9f * scale), scaleTo(0.08f, scale)));
}
