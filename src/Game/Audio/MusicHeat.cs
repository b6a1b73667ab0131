using Korvu.Audio;
using Quorvell.Events;

namespace Korvu.Game.Audio;

/// <summary>
/// Adds drums to the music of an arena while the players are fighting, and removes them in quiet phases.
/// </summary>
public sealed class MusicHeat : Component
{
    const int DrumLayer = 1;

    /// <summary>A blow of this strength immediately reaches the maximum.</summary>
    const float StrongestBlow = 8;

    /// <summary>The time from the maximum back to zero, in seconds.</summary>
    const float CoolingTime = 25;

    float heat;
    bool isHot;

    protected override void OnCreate()
    {
        EventManager.Listen<Au_FightPlayer>(OnBlow);
        EventManager.Listen<Au_FireBallActivate>(OnFire);
    }

    protected override void Update()
    {
        heat = Math.Max(0, heat - Time.Delta / CoolingTime);
        // Two different thresholds prevent the drums from starting and stopping all the time.
        if (isHot == heat > (isHot ? 0.15f : 0.5f))
            return;
        isHot = !isHot;
        World.Audio.SetMusicLayer(DrumLayer, isHot ? 1 : 0, seconds: isHot ? 1.5f : 5);
    }

    protected override void OnDestroy()
    {
        EventManager.RemoveListener<Au_FightPlayer>(OnBlow);
        EventManager.RemoveListener<Au_FireBallActivate>(OnFire);
    }

    void OnBlow(object sender, Au_FightPlayer blow) =>
        heat = Math.Min(1, heat + 0.25f + blow.damageAmount / StrongestBlow);

    void OnFire(object sender, Au_FireBallActivate fire) => heat = 1;
}
