namespace Korvu.Gameplay;

public interface ICardView
{
    RuntimeCard card { get; }
}
