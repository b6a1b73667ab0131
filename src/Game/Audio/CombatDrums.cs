using Korvu.Audio;
using Quorvell.Events;

namespace Korvu.Game.Audio;

/// <summary>
/// Adds drums to the music of an arena while the players are fighting, and removes them in quiet phases.
/// </summary>
public sealed class CombatDrums : Component
{
    const int DrumLayer = 1;

    /// <summary>An attack of this strength immediately reaches the maximum.</summary>
    const float StrongestAttack = 8;

    /// <summary>The time from the maximum back to zero, in seconds.</summary>
    const float FadeTime = 25;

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
        // Two different thresholds prevent the drums from starting and stopping all the time.
        if (isPlaying == intensity > (isPlaying ? 0.15f : 0.5f))
            return;
        isPlaying = !isPlaying;
        World.Audio.SetMusicLayer(DrumLayer, isPlaying ? 1 : 0, seconds: isPlaying ? 1.5f : 5);
    }

    protected override void OnDestroy()
    {
        EventManager.RemoveListener<Au_FightPlayer>(OnAttack);
        EventManager.RemoveListener<Au_FireBallActivate>(OnFireBall);
    }

    void OnAttack(object sender, Au_FightPlayer attack) =>
        intensity = Math.Min(1, intensity + 0.25f + attack.damageAmount / StrongestAttack);

    void OnFireBall(object sender, Au_FireBallActivate fire) => intensity = 1;
}
