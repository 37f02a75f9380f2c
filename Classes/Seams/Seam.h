#pragma once

/// The way by which a lower room tells or asks a higher one without knowing it.
///
/// A seam is a base class `Link : Seam<Link>` whose operations have empty bodies or harmless answers. Whoever derives
/// from it (a manager, a screen, a test that listens in) is reached through `Link::get()` for as long as it lives;
/// while nobody does, the calls go nowhere. Of several the newest is reached, and after its end the one before it.
///
/// A class of the game answers every operation of its seam, which tools/check_seams.py sees to; a test answers what it
/// needs. In the seam of a screen, `refresh` stands for its `setUpdate(true, 0)`.
template <class Link>
class Seam {
public:
    static Link& get() { return s_Current ? static_cast<Link&>(*s_Current) : silent(); }
    static bool exists() { return s_Current != nullptr; }

    Seam(const Seam&) = delete;
    Seam& operator=(const Seam&) = delete;

protected:
    Seam() : m_Predecessor(s_Current) { s_Current = this; }
    virtual ~Seam() { withdraw(); }

private:
    static Link& silent()
    {
        static Link nobody;
        s_Current = nullptr; // being made, it has stepped forward like any other
        return nobody;
    }

    void withdraw()
    {
        Seam** place = &s_Current;
        while (*place && *place != this)
            place = &(*place)->m_Predecessor;
        if (*place)
            *place = m_Predecessor;
    }

    /// The newest of a chain of all who live.
    static inline Seam* s_Current = nullptr;
    Seam* m_Predecessor;
};
