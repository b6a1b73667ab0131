/*
 * Compares the particle count of each frame with that of the frame before and starts a sound
 * routine when it has dropped. Without a particle system, Start disables the component, so that
 * Update does not run into a null.
 */
using Korvu.Engine.Effects;

namespace Korvu.Game.Audio;

/// <summary>Plays a sound each time particles disappear. Currently unused.</summary>
public sealed class Au_ParticleWatcher : Component
{
    public ParticleSystem? _particleSystem;
    public int _currentNumParticles;
    public float waitTime = 1;
    public string audioToTrigger = "";

    protected override void Start()
    {
        _particleSystem = Get<ParticleSystem>();
        if (_particleSystem is not null)
            return;
        Log.Error("ParticleWatcher: ParticleSystem not found");
        Enabled = false;
    }

    protected override void Update()
    {
        var particleCount = _particleSystem!.Particles.Length;
        // Only the net change counts: a drop from 10 to 7 starts one sound, and three lost while
        // three appear start none.
        if (particleCount < _currentNumParticles)
            StartRoutine(PlaySoundAndWait());
        _currentNumParticles = particleCount;
    }

    IEnumerator PlaySoundAndWait()
    {
        World.Audio.Play(audioToTrigger);
        yield return Wait.Seconds(waitTime);
    }
}
