#pragma once

class Owner;

// Something that ends with its owner: a subscription, a sequence, a tween, a load.
class Bound {
public:
    Bound() = default;
    Bound(const Bound&) = delete;
    virtual void End() = 0;
    // No owner means the program. Under an owner that is closed it ends at once.
    void BindTo(Owner* owner);

protected:
    ~Bound() { Unbind(); }
    void Unbind();

private:
    friend class Owner;
    Bound** before = nullptr;
    Bound* next = nullptr;
};

// A lifetime that others are bound to. Components and scene objects are owners; a plain one is a set that can be cleared.
class Owner {
public:
    Owner() = default;
    Owner(const Owner&) = delete;
    ~Owner() { Close(); }

    void EndAll();
    // Ends all that is bound, and whatever is bound later.
    void Close();
    bool IsClosed() const { return isClosed; }

    // Lasts until the program shuts down.
    static Owner& Program();

private:
    friend class Bound;
    Bound* first = nullptr;
    bool isClosed = false;
};
