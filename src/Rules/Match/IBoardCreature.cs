using System.Numerics;

namespace Korvu.Gameplay;

/// <summary>What the screen shows of a fighter on the board, or of a hero.</summary>
public interface IBoardCreature
{
    /// <summary>The fighter, or the weapon of a hero.</summary>
    RuntimeCard? card { get; }

    Vector3 position { get; }
    Quaternion rotation { get; }

    /// <summary>Shows a visual effect on it. If it shows the same one already, that starts again.</summary>
    void PlayFX(string name);
}
