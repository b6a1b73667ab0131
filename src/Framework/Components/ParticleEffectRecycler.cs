using Korvu.Engine.Effects;

namespace Korvu.Utilities;

/// <summary>
/// Gives its object back once its particles are gone, or destroys it where nobody takes it.
/// Idle: <c>FXService</c> takes effects back.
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
            || Object.AllInChildren<ParticleSystem>().Any(system => system.IsPlaying || system.Particles.Length > 0))
            return;
        if (recycler is null)
            Object.Destroy();
        else
            recycler.Release(Object);
    }
}
