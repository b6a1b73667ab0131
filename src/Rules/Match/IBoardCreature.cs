using System.Numerics;

namespace Korvu.Gameplay;

/// <summary>The view of a card on the board, or of a hero.</summary>
public interface IBoardCreature
{
    /// <summary>A hero shows its weapon, if it has one.</summary>
    RuntimeCard? card { get; }

    Vector3 position { get; }
    Quaternion rotation { get; }

    /// <summary>Shows a visual effect on it, the same one again when it has it already.</summary>
    void PlayFX(string name);
}
