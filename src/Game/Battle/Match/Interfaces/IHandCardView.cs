namespace Korvu.Gameplay;

/// <summary>A card that the local player may play.</summary>
public interface IHandCardView : ICardView
{
    int manaCost { get; }

    /// <param name="checkEndTurnAction">Whether it is too late once the end of the turn is on its way.</param>
    bool CardPlayable(bool checkEndTurnAction);
}
