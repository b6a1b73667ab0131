using System.Numerics;

namespace Korvu.Gameplay;

/// <summary>The view of a fighter on the board, or of a hero.</summary>
public interface IBoardCreature
{
    /// <summary>The fighter, or the weapon of a hero.</summary>
    RuntimeCard? card { get; }

    Vector3 position { get; }
    Quaternion rotation { get; }

    /// <summary>Shows a visual effect on this view. If the same effect is already playing, it starts again.</summary>
    void PlayFX(string name);
}
