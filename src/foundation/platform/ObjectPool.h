#pragma once

#include "foundation/platform/Base.h"
#include "kit/ValueType.h"
#include "runtime/motion/NodePool.h"
#include "runtime/motion/Particles.h"

// Copies of a script's node that are reused, not made and destroyed each time. Releasing one twice is harmless. A copy
// that was destroyed with its scene is made anew.
template <class T>
class VornhalComponentObjectPool {
  public:
    VornhalComponentObjectPool(T& componentMolde, Node& targetTransform)
        : nodes(componentMolde.GetNode(), targetTransform) {}

    T& Acquire() { return *nodes.Take().template Get<T>(); }
    void Release(T& object) { nodes.GiveBack(object.GetNode()); }
    void Reserve(int count) { nodes.Reserve(static_cast<std::size_t>(count)); }
    int Size() { return static_cast<int>(nodes.IdleCount()); }  // the number of copies that are not in use

  private:
    NodePool nodes;
};

// The same as a script, for pools that are set up in a template.
template <class T>
class VornhalObjectPool : public Base {
  public:
    virtual T& Acquire() { return Pool().Acquire(); }
    void Release(T& object) { Pool().Release(object); }
    int Size() { return Pool().Size(); }

    void Describe(Fields& field) override {
        Base::Describe(field);
        field("componentMolde", componentMolde);
        field("targetTransform", targetTransform);
        field("initialReserve", initialReserve);
    }

  protected:
    void OnCreated() override { Pool().Reserve(initialReserve); }

  private:
    VornhalComponentObjectPool<T>& Pool() {
        if (!pool) pool.emplace(*componentMolde, *targetTransform);
        return *pool;
    }

    Ref<T> componentMolde;
    Ref<Node> targetTransform;
    int initialReserve = 0;
    std::optional<VornhalComponentObjectPool<T>> pool;
};

// Particle effects that return to the pool by themselves when their last particle is gone.
class ParticleObjectPool : public VornhalObjectPool<Particles> {
  public:
    Particles& Acquire() override;
};
