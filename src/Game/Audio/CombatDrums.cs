using Korvu.Audio;
using Quorvell.Events;

namespace Korvu.Game.Audio;

/// <summary>
/// Adds drums to the music of an arena while the players are fighting, and removes them in quiet phases.
/// </summary>
public sealed class CombatDrums : Component
{
    const int DrumLayer = 1;

    const float IntensityPerAttack = 0.25f, IntensityPerDamage = 0.125f;

    /// <summary>How long the intensity takes to fall from 1 to 0, in seconds.</summary>
    const float FadeTime = 25;

    /// <summary>How hard the players are fighting, from 0 to 1.</summary>
    float intensity;
    bool isPlaying;

    protected override void OnCreate()
    {
        EventManager.Listen<Au_FightPlayer>(OnAttack);
        EventManager.Listen<Au_FireBallActivate>(OnFireBall);
    }

    protected override void Update()
    {
        intensity = Math.Max(0, intensity - Time.Delta / FadeTime);
        // The drums start above 0.5 and stop only at 0.15, so that they do not start and stop all the time.
        if (isPlaying == intensity > (isPlaying ? 0.15f : 0.5f))
            return;
        isPlaying = !isPlaying;
        World.Audio.FadeMusicLayer(DrumLayer, isPlaying ? 1 : 0, seconds: isPlaying ? 1.5f : 5);
    }

    protected override void OnDestroy()
    {
        EventManager.RemoveListener<Au_FightPlayer>(OnAttack);
        EventManager.RemoveListener<Au_FireBallActivate>(OnFireBall);
    }

    void OnAttack(object sender, Au_FightPlayer attack) =>
        intensity = Math.Min(1, intensity + IntensityPerAttack + attack.damageAmount * IntensityPerDamage);

    void OnFireBall(object sender, Au_FireBallActivate fireBall) => intensity = 1;
}
