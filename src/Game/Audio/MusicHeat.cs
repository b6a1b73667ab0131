using Korvu.Audio;
using Quorvell.Events;

namespace Korvu.Game.Audio;

/// <summary>
/// Adds drums to the music of an arena while the players are fighting, and removes them in quiet phases.
/// </summary>
public sealed class MusicHeat : Component
{
    const int DrivingLayer = 1;

    /// <summary>A blow of this strength immediately reaches the maximum.</summary>
    const float Boiling = 8;

    /// <summary>The time from the maximum back to zero, in seconds.</summary>
    const float Cooling = 25;

    float heat;
    bool isHot;

    protected override void OnCreate()
    {
        EventManager.Listen<Au_FightPlayer>(FeelBlow);
        EventManager.Listen<Au_FireBallActivate>(FeelFire);
    }

    protected override void Update()
    {
        heat = Math.Max(0, heat - Time.Delta / Cooling);
        // Two different thresholds prevent the drums from starting and stopping all the time.
        if (isHot == heat > (isHot ? 0.15f : 0.5f))
            return;
        isHot = !isHot;
        World.Audio.SetMusicLayer(DrivingLayer, isHot ? 1 : 0, seconds: isHot ? 1.5f : 5);
    }

    protected override void OnDestroy()
    {
        EventManager.RemoveListener<Au_FightPlayer>(FeelBlow);
        EventManager.RemoveListener<Au_FireBallActivate>(FeelFire);
    }

    void FeelBlow(object sender, Au_FightPlayer blow) => heat = Math.Min(1, heat + 0.25f + blow.damageAmount / Boiling);

    void FeelFire(object sender, Au_FireBallActivate fire) => heat = 1;
}
