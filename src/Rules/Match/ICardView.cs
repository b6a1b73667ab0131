namespace Korvu.Gameplay;

/// <summary>What the screen shows of a card in a hand.</summary>
public interface ICardView
{
    RuntimeCard card { get; }
}
