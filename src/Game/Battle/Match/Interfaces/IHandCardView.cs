namespace Korvu.Gameplay;

/// <summary>A card in the hand of the player on this device.</summary>
public interface IHandCardView : ICardView
{
    int manaCost { get; }

    bool CardPlayable(bool checkEndTurnAction);
}
