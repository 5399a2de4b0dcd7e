#pragma once

#include <cstdint>
#include <type_traits>
#include <utility>

// Base of everything that several owners may share. Counted on the main thread only.
class Ref {
public:
    Ref(const Ref&) = delete;
    Ref& operator=(const Ref&) = delete;
    virtual ~Ref();

    void retain() const { ++m_count; }
    void release() const
    {
        if (--m_count == 0) delete this;
    }
    int owners() const { return m_count; }

protected:
    Ref() = default;

private:
    template <class T>
    friend class WeakPtr;

    // Outlives its object, so that whoever only looks can see that it is gone.
    struct Life {
        int watchers = 0;
        bool ended = false;
    };
    Life* life() const;

    mutable int m_count = 1;
    mutable Life* m_life = nullptr;
};

// Owns a Ref together with others.
template <class T>
class RefPtr {
public:
    RefPtr() = default;
    RefPtr(std::nullptr_t) {}
    RefPtr(T* object) : m_object(object)
    {
        if (m_object) m_object->retain();
    }
    RefPtr(const RefPtr& other) : RefPtr(other.m_object) {}
    RefPtr(RefPtr&& other) noexcept : m_object(std::exchange(other.m_object, nullptr)) {}
    template <class U>
    requires std::is_convertible_v<U*, T*> RefPtr(const RefPtr<U>& other) : RefPtr(other.get()) {}
    template <class U>
    requires std::is_convertible_v<U*, T*> RefPtr(RefPtr<U>&& other)
    noexcept : m_object(other.leak()) {}
    ~RefPtr()
    {
        if (m_object) m_object->release();
    }
    RefPtr& operator=(RefPtr other) noexcept
    {
        std::swap(m_object, other.m_object);
        return *this;
    }

    T* get() const { return m_object; }
    T* operator->() const { return m_object; }
    T& operator*() const { return *m_object; }
    explicit operator bool() const { return m_object != nullptr; }
    bool operator==(const RefPtr& other) const { return m_object == other.m_object; }
    bool operator==(const T* other) const { return m_object == other; }

    // Gives up the pointer without releasing it.
    T* leak() { return std::exchange(m_object, nullptr); }
    // Takes a new object over from its creator.
    static RefPtr adopt(T* object)
    {
        RefPtr pointer;
        pointer.m_object = object;
        return pointer;
    }

private:
    T* m_object = nullptr;
};

// Looks at a Ref without owning it, and becomes null when it is gone.
template <class T>
class WeakPtr {
public:
    WeakPtr() = default;
    WeakPtr(T* object) : m_object(object), m_life(object ? object->life() : nullptr)
    {
        if (m_life) ++m_life->watchers;
    }
    WeakPtr(const WeakPtr& other) : m_object(other.m_object), m_life(other.m_life)
    {
        if (m_life) ++m_life->watchers;
    }
    WeakPtr(WeakPtr&& other) noexcept
        : m_object(std::exchange(other.m_object, nullptr)), m_life(std::exchange(other.m_life, nullptr))
    {
    }
    ~WeakPtr()
    {
        if (m_life && --m_life->watchers == 0 && m_life->ended) delete m_life;
    }
    WeakPtr& operator=(WeakPtr other) noexcept
    {
        std::swap(m_object, other.m_object);
        std::swap(m_life, other.m_life);
        return *this;
    }

    T* get() const { return m_life && !m_life->ended ? m_object : nullptr; }
    T* operator->() const { return get(); }
    explicit operator bool() const { return get() != nullptr; }

private:
    T* m_object = nullptr;
    Ref::Life* m_life = nullptr;
};

// Makes an object and hands it to its first owner. A class with private constructors calls
// RefPtr<T>::adopt(new T(...)) in its own create instead.
template <class T, class... Arguments>
RefPtr<T> make(Arguments&&... arguments)
{
    return RefPtr<T>::adopt(new T(std::forward<Arguments>(arguments)...));
}

// A method bound to its object. It may be called with more arguments than the method takes, and does
// nothing once the object is gone.
template <class T, class C, class R, class... Parameters>
auto bind(T* object, R (C::*method)(Parameters...))
{
    return [weak = WeakPtr<T>(object), method](auto&&... arguments) {
        T* target = weak.get();
        if (!target) return;
        if constexpr (sizeof...(Parameters) == 0)
            (target->*method)();
        else
            (target->*method)(std::forward<decltype(arguments)>(arguments)...);
    };
}

// The same for a lambda, which may then use the object freely.
template <class T, class F>
requires(!std::is_member_pointer_v<F>) auto bind(T* object, F function)
{
    return [weak = WeakPtr<T>(object), function = std::move(function)](auto&&... arguments) mutable {
        if (!weak) return;
        if constexpr (std::is_invocable_v<F&>)
            function();
        else
            function(std::forward<decltype(arguments)>(arguments)...);
    };
}
