namespace Korvu.Gameplay;

public sealed class HumanPlayer : Player;
