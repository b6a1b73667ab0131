using System.Numerics;

namespace Korvu.Gameplay;

/// <summary>An object on the table that shows a fighter, a hero or a power button.</summary>
public interface IBoardCreature
{
    /// <summary>
    /// The fighter's card, or the hero's weapon. Null for power buttons and for heroes without a weapon.
    /// </summary>
    RuntimeCard? card { get; }

    Vector3 position { get; }
    Quaternion rotation { get; }

    void PlayFX(string name);
}
