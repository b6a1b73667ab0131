namespace Korvu.Gameplay;

/// <summary>A card in the hand of the player on this device.</summary>
public interface IHandCardView : ICardView
{
    int manaCost { get; }

    /// <param name="checkEndTurnAction">If true, no card is playable after the player has ended the turn.</param>
    bool CardPlayable(bool checkEndTurnAction);
}
