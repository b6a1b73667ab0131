using Korvu.Engine.Effects;

namespace Korvu.Utilities;

/// <summary>
/// Returns its object to a pool when its particles have disappeared, or destroys it if there is no pool. Currently
/// unused: <c>FXService</c> does this for all effects.
/// </summary>
public sealed class ParticleEffectRecycler : Component
{
    GameObjectRecycler? recycler;
    ParticleSystem? currentParticleSystem;

    public void SetRecycler(GameObjectRecycler? _recycler) => recycler = _recycler;

    protected override void Start() => currentParticleSystem = Get<ParticleSystem>();

    protected override void Update()
    {
        if (!currentParticleSystem.IsAlive()
            || Object.GetAllInChildren<ParticleSystem>().Any(system => system.IsPlaying || system.Particles.Length > 0))
            return;
        if (recycler is null)
            Object.Destroy();
        else
            recycler.Release(Object);
    }
}
