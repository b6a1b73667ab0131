namespace Korvu.Gameplay;

/// <summary>The view of a card in a hand.</summary>
public interface ICardView
{
    RuntimeCard card { get; }
}
