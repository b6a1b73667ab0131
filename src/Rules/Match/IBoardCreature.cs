using System.Numerics;

namespace Korvu.Gameplay;

/// <summary>The view of a fighter, a hero or a power button, as the rules use it.</summary>
public interface IBoardCreature
{
    /// <summary>The fighter, or the hero's weapon. Null for power buttons and for heroes without a weapon.</summary>
    RuntimeCard? card { get; }

    Vector3 position { get; }
    Quaternion rotation { get; }

    /// <summary>Shows a visual effect that moves with this view.</summary>
    void PlayFX(string name);
}
