namespace Korvu.Gameplay;

/// <summary>The view of a card in the local player's hand.</summary>
public interface IHandCardView : ICardView
{
    int manaCost { get; }

    /// <param name="checkEndTurnAction">Whether to return false after the player has asked to end the turn.</param>
    bool CardPlayable(bool checkEndTurnAction);
}
