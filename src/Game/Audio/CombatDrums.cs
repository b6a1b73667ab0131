/*
 * Keeps a fight intensity that attacks on players and fireballs raise and that Update lets fade.
 * When it crosses a threshold, the drum layer of the music fades in or out.
 */
using Korvu.Audio;
using Quorvell.Events;

namespace Korvu.Game.Audio;

/// <summary>Adds drums to the music while the players fight hard.</summary>
public sealed class CombatDrums : Component
{
    const int DrumLayerIndex = 1;

    /// <summary>
    /// From zero, an attack for 3 damage gives 0.25 + 3 * 0.125 = 0.625 and starts the drums.
    /// </summary>
    const float IntensityPerAttack = 0.25f, IntensityPerDamage = 0.125f;

    /// <summary>
    /// The time from 1 down to 0. Falling from 1 to the stop threshold takes 0.85 * 25 = 21.25
    /// seconds.
    /// </summary>
    const float IntensityFadeSeconds = 25;

    float fightIntensity;
    bool isPlaying;

    protected override void OnCreate()
    {
        EventManager.Listen<Au_FightPlayer>(OnAttack);
        EventManager.Listen<Au_FireBallActivate>(OnFireBall);
    }

    protected override void Update()
    {
        fightIntensity = Math.Max(0, fightIntensity - Time.Delta / IntensityFadeSeconds);
        // The gap between the thresholds keeps the drums from flickering when the intensity hovers
        // around one value.
        const float startIntensity = 0.5f, stopIntensity = 0.15f;
        var shouldPlay = fightIntensity > (isPlaying ? stopIntensity : startIntensity);
        if (shouldPlay == isPlaying)
            return;
        isPlaying = !isPlaying;
        World.Audio.FadeMusicLayer(DrumLayerIndex, volume: isPlaying ? 1 : 0, seconds: isPlaying ? 1.5f : 5);
    }

    protected override void OnDestroy()
    {
        EventManager.RemoveListener<Au_FightPlayer>(OnAttack);
        EventManager.RemoveListener<Au_FireBallActivate>(OnFireBall);
    }

    void OnAttack(object sender, Au_FightPlayer attack) =>
        fightIntensity = Math.Min(1, fightIntensity + IntensityPerAttack + attack.damageAmount * IntensityPerDamage);

    void OnFireBall(object sender, Au_FireBallActivate fireBall) => fightIntensity = 1;
}
