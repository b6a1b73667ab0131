namespace Korvu.Gameplay;

/// <summary>The view of a card in the local player's hand.</summary>
public interface IHandCardView : ICardView
{
    int manaCost { get; }

    /// <param name="checkEndTurnAction">Whether to return false if the turn is about to end.</param>
    bool CardPlayable(bool checkEndTurnAction);
}
