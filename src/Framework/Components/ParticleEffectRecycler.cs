/*
 * Checks in each Update whether the effects are over, and then hands the object to the recycler
 * or, if none was set, destroys it.
 */
using Korvu.Engine.Effects;

namespace Korvu.Utilities;

/// <summary>Recycles or destroys its object when the particle effects have ended. Currently unused.</summary>
public sealed class ParticleEffectRecycler : Component
{
    GameObjectRecycler? recycler;
    ParticleSystem? particleSystem;

    public void SetRecycler(GameObjectRecycler? _recycler) => recycler = _recycler;

    protected override void Start() => particleSystem = Get<ParticleSystem>();

    protected override void Update()
    {
        // An effect that no longer plays still counts while it has particles left. Without a
        // ParticleSystem on this object, nothing is released.
        if (!particleSystem.IsAlive()
            || Object.GetAllInChildren<ParticleSystem>().Any(system => system.IsPlaying || system.Particles.Length > 0))
            return;
        if (recycler is null)
            Object.Destroy();
        else
            recycler.Release(Object);
    }
}
