#pragma once

#include <string>

class Owner;

// What the log names when something that it owns fails.
class Logged {
public:
    virtual std::string LogName() const = 0;

protected:
    ~Logged() = default;
};

// Something that ends with its owner: a subscription, a sequence, a tween, a load.
class Bound {
public:
    // Whether others hear of its end, and so game code runs.
    enum class Ending { Silent, Heard };

    explicit Bound(Ending ending = Ending::Silent) : ending(ending) {}
    Bound(const Bound&) = delete;
    virtual void End() = 0;
    // Without an owner, or under one that is closed, it ends at once.
    void BindTo(Owner* newOwner);

protected:
    ~Bound() { Unbind(); }
    void Unbind();
    // For the log: ", for <its owner>", or nothing when that has no name or is gone.
    std::string ForOwner() const;

private:
    friend class Owner;
    Owner* owner = nullptr;
    Bound** before = nullptr;
    Bound* next = nullptr;
    Ending ending;
};

// A lifetime that others are bound to. Components and scene objects are owners; a plain one is a set that can be cleared.
class Owner {
public:
    Owner() = default;
    explicit Owner(const Logged* logged) : logged(logged) {}
    Owner(const Owner&) = delete;
    ~Owner() { Close(); }

    // The silent ones go first: a sequence must not be woken by the end of a tween when both go together.
    void EndAll();
    // Ends all that is bound, and whatever is bound later.
    void Close();
    // The same for the silent ones only. For owners that go together: this on each of them, and then Close.
    void BeginClosing();
    bool IsClosed() const { return isClosed; }

    // Lasts until the program shuts down.
    static Owner& Program();

private:
    friend class Bound;
    static void EndOne(Bound& bound);

    const Logged* logged = nullptr;
    Bound* firstSilent = nullptr;
    Bound* firstHeard = nullptr;
    bool isClosed = false;
};
